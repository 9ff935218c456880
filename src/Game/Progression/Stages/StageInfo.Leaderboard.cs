namespace BobbleRally;

public sealed partial class StageInfo
{
    private const string k_starCount = "Rank";

    private readonly string m_starKey;
    private Leaderboard? m_leaderboard;

    [ForPhones] public bool HasLeaderboard => m_leaderboard != null;

    /// <summary>0 to 3. Once won they stay, whatever the leaderboard says later.</summary>
    public int NumStars
    {
        get => Math.Max(SavedStars, GetLeaderboard().NumStars);
        set
        {
            BraskPlayerPrefs.SetInt(m_starKey, value);
            Game.SetLibrary.ForgetStars();
        }
    }

    private int SavedStars => Math.Clamp(BraskPlayerPrefs.GetInt(m_starKey, 0), 0, Leaderboard.k_mostStars);

    public Leaderboard GetLeaderboard() => m_leaderboard ?? CreateLeaderboard();

    /// <summary>The saved results have become others. The next look at the board makes it anew.</summary>
    public void ForgetLeaderboard() => m_leaderboard = null;

    /// <summary>Puts the saved best into it.</summary>
    public void UpdatePlayerLeaderboardEntry() => GetLeaderboard().UpdatePlayerEntry(PlayerEntry(), shouldFlagOvertaken: false);

    /// <summary>Where the saved best would stand.</summary>
    [ForPhones] public int GetIndexForPlayerEntry() => GetLeaderboard().GetIndexForEntry(PlayerEntry());

    public void ClearPlayerLeaderboardEntry()
    {
        BestDistance = 0;
        BestTime = k_noBestTimeValue;
        GetLeaderboard().ClearPlayerEntry();
    }

    private Leaderboard CreateLeaderboard()
    {
        m_leaderboard = new Leaderboard(Name);
        if (!m_leaderboard.Load() || !m_leaderboard.Holds(Data.Ghosts)) m_leaderboard = FirstLeaderboard();
        else m_leaderboard.UpdatePlayerEntry(PlayerEntry(), shouldFlagOvertaken: false);        // it may come from a copy that is older than the saved best
        m_leaderboard.StarsChanged += KeepStars;
        KeepStars();
        return m_leaderboard;
    }

    /// <summary>The board may show fewer later, when its ghosts have been recorded anew.</summary>
    private void KeepStars()
    {
        int earned = GetLeaderboard().NumStars;
        if (earned > SavedStars) NumStars = earned;
        else Game.SetLibrary.ForgetStars();
    }

    private Leaderboard FirstLeaderboard()
    {
        var leaderboard = new Leaderboard(Name);
        for (int i = Data.Ghosts.Length - 1; i >= 0; i--)
            leaderboard.AddEntry(new Leaderboard.LeaderboardEntry(Data.Ghosts.Length - i, Data.Ghosts[i], i, wasOvertaken: false));
        leaderboard.UpdatePlayerEntry(PlayerEntry(), shouldFlagOvertaken: false);
        return leaderboard;
    }

    private Leaderboard.LeaderboardEntry PlayerEntry() => new()
    {
        Name = BraskCore.Localise("LEADERBOARD_YOU"),
        TimeInSeconds = BestTime,
        Distance = BestDistance,
        IsPlayer = true,
        IsFinished = IsCompleted && BestDistance >= Data.Distance,
        Item = Game.SetLibrary.GetBestTruckForStage(this),
        PrestigeLevel = BestVehiclePresitge,
    };
}
