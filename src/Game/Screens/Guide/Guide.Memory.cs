namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>The number of races before something that costs gems is recommended again. There are many parts, and each is worth a word.</summary>
    private const int k_pause = 5, k_pauseForParts = 3;

    /// <summary>Races on a stage since the last success there.</summary>
    private readonly Dictionary<StageInfo, int> m_inVain = [];

    /// <summary>The number of the last race on each stage.</summary>
    private readonly Dictionary<StageInfo, int> m_visits = [];

    /// <summary>How often each vehicle has been driven, and to the finish.</summary>
    private readonly Dictionary<Truck, (int Finishes, int Races)> m_drives = [];

    /// <summary>For each thing that costs gems, the number of the race after which it was recommended last.</summary>
    private readonly Dictionary<string, int> m_offered = [];

    private StageInfo? m_last;
    private int m_races, m_lostInRow, m_sinceSuccess;

    /// <summary>Races in a row on the last stage.</summary>
    private int m_stay;

    /// <summary>Races in a row on stages that weren't finished before.</summary>
    private int m_newInRow;

    /// <summary>To be called after each race. A success makes only its own stage worth another try.</summary>
    public void Note(RunResult run, StageInfo stage, Truck truck)
    {
        if (m_offeredVehicle is { IsUnlocked: false } refused) CountHalfNo(refused);
        m_offeredVehicle = null;
        m_races++;
        m_stay = stage == m_last ? m_stay + 1 : 1;
        m_last = stage;
        m_newInRow = run.IsFirstCompletion || !stage.IsCompleted ? m_newInRow + 1 : 0;
        m_lostInRow = run.HasFinished ? 0 : m_lostInRow + 1;
        bool isSuccess = run.StarsWon > 0 || run.IsFirstCompletion;
        m_sinceSuccess = isSuccess ? 0 : m_sinceSuccess + 1;
        m_inVain[stage] = isSuccess ? 0 : InVainOn(stage) + 1;
        m_visits[stage] = m_races;
        if (run.HasFinished) (stage.LastVehicle, stage.LastLevels) = (truck.Name, truck.NumUpgrades);
        var (finishes, races) = m_drives.GetValueOrDefault(truck);
        m_drives[truck] = (finishes + (run.HasFinished ? 1 : 0), races + 1);
        if (truck == m_leftVehicle) m_leftVehicle = null;
    }

    private int InVainOn(StageInfo stage) => m_inVain.GetValueOrDefault(stage);

    /// <summary>How likely this player is to finish in the vehicle: an even chance as long as nothing is known.</summary>
    private float TrustIn(Truck truck)
    {
        var (finishes, races) = m_drives.GetValueOrDefault(truck);
        return (finishes + 1f) / (races + 2);
    }

    /// <summary>Who goes home hasn't said no to what costs gems, and hears of it again after the next race.</summary>
    public void OnGoneHome()
    {
        m_offeredVehicle = null;
        foreach (string name in m_offered.Keys.Where(name => m_offered[name] == m_races).ToList()) m_offered.Remove(name);
    }

    /// <summary>Recommends something when the player first has the gems for it, and again after some races.</summary>
    private bool MayOffer(string name, int pause = k_pause)
    {
        if (m_offered.TryGetValue(name, out int last) && m_races > last && m_races < last + pause) return false;
        m_offered[name] = m_races;
        return true;
    }
}
