// Recommends what the player should do next, and where. The results use it for their yellow button, and home screen and map for the next stage.
//   Guide.Stages    unfinished stages and missing stars
//   Guide.Garage    parts and vehicles that would help
//   Guide.Gems      stages and worlds that can be unlocked with gems
//   Guide.Chest     what the coins in a stunt chest are good for
//   Guide.Honours   what is left when all stars have been won
using Engine;

namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>After this many races without a success, something else is recommended.</summary>
    private const int k_patience = 3;

    /// <summary>The number of races before something that costs gems is recommended again.</summary>
    private const int k_pause = 5;

    private readonly Dictionary<StageInfo, int> m_inVain = [];

    /// <summary>For each thing that costs gems, the number of the race after which it was first recommended.</summary>
    private readonly Dictionary<string, int> m_offered = [];

    private int m_races, m_crashesInRow;

    public static Guide Here => World.Current.Own<Guide>();

    /// <summary>To be called after each race. After a success, all stages count as worth another try.</summary>
    public void Note(RunResult run, StageInfo stage)
    {
        m_races++;
        m_crashesInRow = run.HasFinished ? 0 : m_crashesInRow + 1;
        if (run.StarsWon > 0 || run.IsFirstCompletion) m_inVain.Clear();
        else m_inVain[stage] = InVainOn(stage) + 1;
    }

    /// <summary>Something that has just been unlocked comes first, then what can be bought, and then what the next race can bring.</summary>
    /// <param name="cause">How the run ended. The recommendation should help against that.</param>
    public Way Find(RunResult run, CauseOfDeath cause, StageInfo here, Truck truck)
    {
        if (Game.SetLibrary.FindNewSet() is { } set) return new Way(Game.k_mapScreenName, set.Stages[0], RunStory.Opened(set.LocalisedName));
        var opened = FindOpened(run, here);
        var next = opened ?? FindStage(here);
        if (run.HasFinished && FindVehicle(next ?? here) is { } vehicle) return vehicle;
        if (opened != null) return new Way(Game.k_mapScreenName, opened, RunStory.Opened(opened.DisplayName));
        if (!IsLastOfAll(run) && FindParts(cause, next ?? here, truck) is { } parts) return parts;
        if (next == null) return FindHonour(here, truck);
        if (FindFamiliarVehicle(here, truck) is { } familiar) return familiar;
        if (FindRoadForGems() is { } road) return road;
        if (IsTimeForChange && FindRaceOfTheDay(here) is { } race) return race;
        return next == here ? new Way(Game.k_hudScreenName, here) : new Way(Game.k_mapScreenName, next, DescribeFromAfar(next));
    }

    /// <summary>The player has just finished the last stage of the game. This is no moment to recommend parts.</summary>
    public static bool IsLastOfAll(RunResult run) => run.IsFirstCompletion && Game.SetLibrary.AreAllStagesCompleted;

    private int AllInVain => m_inVain.Values.Sum();

    private bool IsTimeForChange => AllInVain >= 2 * k_patience && AllInVain % k_patience == 0;

    private int InVainOn(StageInfo stage) => m_inVain.GetValueOrDefault(stage);

    /// <summary>Recommends something when the player first has the gems for it, and again after some races.</summary>
    private bool MayOffer(string name)
    {
        m_offered.TryAdd(name, m_races);
        return (m_races - m_offered[name]) % k_pause == 0;
    }
}
