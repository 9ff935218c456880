/*
 * Joins the game's social layer to the services passed in, whose Player decides whether anyone
 * counts as signed in. A sign-in ends in OnAuthenticationSucceeded or OnAuthenticationFailed,
 * which save the outcome and tell Social; success then syncs achievements, requests scores and
 * opens the screen that was waiting, if any. Scores arrive through a chain of callbacks, in which
 * LoadNext calls itself board by board, and they reach Social only once the last board has
 * answered.
 */
using Engine;
using ESocialProvider = BobbleRally.BraskSocial.ESocialProvider;

namespace BobbleRally;

/// <summary>
/// Sends achievements and scores to the platform's game services, and fetches players' pictures from there. What the player reached
/// while signed out is sent at the next sign-in.
/// </summary>
internal sealed class GameServicesProvider(BraskSocial social, IGameServices services) : SocialProvider(social)
{
    private const string k_authenticatedKey = "AuthenticatedGPGS";

    private readonly List<(string Board, GameServicesScore Score)> m_loadedScores = [];
    private Action? m_authenticationTask;
    /// <summary>
    /// Number of the newest walk over the boards. Each walk carries its own, so answers to an older
    /// one can be told apart and dropped.
    /// </summary>
    private int m_walk;

    public override ESocialProvider Kind => ESocialProvider.k_eGooglePlayGameServices;

    public override bool IsLoggedIn => services.Player != null;

    public IReadOnlyList<GameServicesAchievement>? Achievements => IsLoggedIn ? services.Achievements : null;

    public override void LogIn(bool bSilentLogInOnly)
    {
        BraskCore.Log($"BraskSocial[GPGS] - Logging in {(bSilentLogInOnly ? "(silently)" : "")}...");
        // A player who is already signed in goes through the whole welcome again, without a second
        // sign-in.
        if (IsLoggedIn) OnAuthenticationSucceeded();
        else services.SignIn(bSilentLogInOnly, OnSignedIn);
    }

    public override void LogOut()
    {
        BraskCore.Log("BraskSocial[GPGS] - Logging out...");
        services.SignOut();
        Social.Leave(this);
    }

    public override void FetchPicture(string sUserId, Action<byte[]?> action) => services.FetchPicture(sUserId, action);

    public override void ReportAchievement(string sAchievementName, float fPercentComplete)
    {
        // Ends here for a signed-out player, a list not yet loaded, an unknown name and an
        // achievement already unlocked.
        if (Achievements?.FirstOrDefault(known => known.Name == sAchievementName) is not { IsUnlocked: false } achievement) return;
        // Only the difference is sent, in whole steps: 40.5 reported over a progress of 25 gives
        // 15, while 25.9 gives 0 and sends nothing.
        int steps = (int)(fPercentComplete - achievement.Progress);
        if (achievement.IsIncremental && steps >= 1) services.Increment(sAchievementName, steps);
        // Incremental achievements get steps alone, never Unlock; the others wait for the full
        // 100.
        if (achievement.IsIncremental || fPercentComplete < 100) return;
        BraskCore.Log($"BraskSocial[GPGS] - [NEW] Achievement({sAchievementName}) reached, telling the services.");
        services.Unlock(sAchievementName);
    }

    public override void ShowAchievements() => WhenLoggedIn(services.ShowAchievements);

    public override bool TakesBoard(string sLeaderboardName) => services.HasBoard(sLeaderboardName);

    public override void PostScore(string sLeaderboardName, long nScore)
    {
        if (IsLoggedIn && Social.GetLeaderboard(sLeaderboardName) is { } board) services.PostScore(sLeaderboardName, board.ToServices(nScore));
    }

    public override void ShowBoard(string sLeaderboardName) => WhenLoggedIn(() => services.ShowBoards(sLeaderboardName));

    /// <summary>Requests one board after the other; all are shown together at the end. A new request in between starts over.</summary>
    public override void RequestScores()
    {
        m_loadedScores.Clear();
        if (IsLoggedIn) LoadNext([.. Social.Leaderboards.Where(board => (board.Provider & Kind) != 0)], next: 0, ++m_walk);
    }

    private void LoadNext(BraskSocial.Leaderboard[] boards, int next, int walk)
    {
        if (next == boards.Length) MergeScores();
        else services.LoadScores(boards[next].Name, scores =>
        {
            // An answer to an overtaken walk, or one that comes after signing out, ends its chain
            // here, and nothing of it is merged.
            if (walk != m_walk || !IsLoggedIn) return;
            // A failed request counts as a board without scores, so the boards after it still
            // load.
            m_loadedScores.AddRange((scores ?? []).Select(score => (boards[next].Name, score)));
            LoadNext(boards, next + 1, walk);
        });
    }

    private void MergeScores()
    {
        foreach (var (name, score) in m_loadedScores)
        {
            var user = Social.GetAddUser(Kind, score.Player.Id, score.Player.Name);
            Social.MergeScore(name, Social.GetLeaderboard(name)!.FromServices(score.Value), user, Kind);
        }
        Social.TellOfScores(Kind);
        FetchMissingPictures();
    }

    /// <summary>Signs the player in first if necessary. Of several requests only the last one is shown.</summary>
    private void WhenLoggedIn(Action show)
    {
        if (IsLoggedIn)
        {
            show();
            return;
        }
        // Has to be stored before LogIn, because the outcome of the sign-in takes it out again.
        m_authenticationTask = show;
        LogIn(bSilentLogInOnly: false);
    }

    private void OnSignedIn(string? error)
    {
        if (error == null && IsLoggedIn) OnAuthenticationSucceeded();
        else OnAuthenticationFailed(error ?? "");
    }

    private void OnAuthenticationSucceeded()
    {
        // Both callers have checked IsLoggedIn, so there is a player.
        var player = services.Player!;
        var show = TakeTask();
        BraskCore.Log("BraskSocial[GPGS] - User logged in successfully.");
        World.Current.Preferences.SetInt(k_authenticatedKey, 1);
        Social.Welcome(this, player.Id, player.Name);
        Social.SyncAchievements();
        Social.RequestScores(Kind);
        show?.Invoke();
    }

    private void OnAuthenticationFailed(string sMessage)
    {
        BraskCore.Log($"BraskSocial[GPGS] - Authentication failed due to the following reason, '{sMessage}'.");
        World.Current.Preferences.SetInt(k_authenticatedKey, -1);
        // Drops the waiting screen, or a later sign-in would open it unasked.
        TakeTask();
        Social.Refuse(this, sMessage);
    }

    private Action? TakeTask()
    {
        var task = m_authenticationTask;
        m_authenticationTask = null;
        return task;
    }
}
