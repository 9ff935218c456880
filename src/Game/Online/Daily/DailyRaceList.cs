using RaceInfo = BobbleRally.DailyChallengeManager.RaceInfo;

namespace BobbleRally;

/// <summary>Today's races in their order, and which of them is next.</summary>
internal sealed class DailyRaceList
{
    private readonly RaceInfo[] m_challenges = [.. Enumerable.Range(0, DailyChallengeManager.k_maxChallengesPerSet).Select(static _ => new RaceInfo())];

    /// <summary>Filled anew with each sync, and never replaced. Those without data are left over.</summary>
    public IReadOnlyList<RaceInfo> Slots => m_challenges;

    public List<RaceInfo> Active => [.. m_challenges.Where(static race => race.HasData)];
    public int Count => m_challenges.Count(static race => race.HasData);

    /// <summary>The one to win next. None: the player has left the races of the day, or they aren't known.</summary>
    public RaceInfo? Current { get; private set; }

    /// <summary>All vehicles of the day have the parts of the current race.</summary>
    public int LevelOf(string truckType, UpgradeLibrary.UpgradePart part) =>
        Current != null && Array.Exists(m_challenges, race => race.m_truckType == truckType) ? Current.LevelOf(part) : 1;

    public void Reset()
    {
        foreach (var race in m_challenges) race.Reset();
        Current = null;
    }

    public void Leave()
    {
        Current?.Reset();
        Current = null;
    }

    public void Take(List<ResponseHelper> races)
    {
        Reset();
        for (int i = 0; i < Math.Min(races.Count, m_challenges.Length); i++)
        {
            var race = races[i];
            var parts = race.GetPart(DailyField.k_upgrades) ?? new ResponseHelper(null);
            string truckType = Game.SetLibrary.GetTruckById(race.GetInt(RunField.k_vehicleId, 0))?.Name ?? "";
            m_challenges[i].SetInfo(Game.SetLibrary.FindStageByName(race.GetString(RunField.k_track, "")), truckType, false, false);
            m_challenges[i].SetUpgradeInfo(
                parts.GetInt(DailyField.k_speed, 0), parts.GetInt(DailyField.k_grip, 0),
                parts.GetInt(DailyField.k_stability, 0), parts.GetInt(DailyField.k_tilt, 0));
        }
    }

    public void ChooseCurrent(int racesWon)
    {
        var races = Active;
        Current = null;
        for (int i = 0; i < races.Count; i++)
        {
            races[i].m_isCompleted = i < racesWon;
            races[i].m_isCurrentChallenge = i == racesWon || racesWon > races.Count && i == races.Count - 1;
            if (races[i].m_isCurrentChallenge) Current = races[i];
        }
    }
}
