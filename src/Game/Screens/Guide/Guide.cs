// Knows at any time what is the nearest thing worth having, and where it is. Results ask it for the yellow button, home and map for the stage.
//   Guide.Stages    stages that aren't finished, and stars that are missing
//   Guide.Garage    parts and vehicles, as far as they help
//   Guide.Gems      roads that gems open
//   Guide.Honours   what is left when everything is won
using Engine;

namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>So many races without anything won, and another way is named.</summary>
    private const int k_patience = 3;

    /// <summary>Races until something for gems is named again.</summary>
    private const int k_pause = 5;

    private readonly Dictionary<StageInfo, int> m_inVain = [];

    /// <summary>After which race each was offered first.</summary>
    private readonly Dictionary<string, int> m_offered = [];

    private int m_races, m_crashesInRow;

    public static Guide Here => World.Current.Own<Guide>();

    /// <summary>A race is over. Who has won something is ready for another try everywhere.</summary>
    public void Note(RunResult run, StageInfo stage)
    {
        m_races++;
        m_crashesInRow = run.HasFinished ? 0 : m_crashesInRow + 1;
        if (run.StarsWon > 0 || run.IsFirstCompletion) m_inVain.Clear();
        else m_inVain[stage] = InVainOn(stage) + 1;
    }

    /// <summary>What has just opened, what can be bought now, or else what driving brings.</summary>
    /// <param name="cause">How the run ended: whatever is recommended must help against it.</param>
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

    /// <summary>With this run the player has finished every stage there is. That is no moment to speak of parts.</summary>
    public static bool IsLastOfAll(RunResult run) => run.IsFirstCompletion && Game.SetLibrary.AreAllStagesCompleted;

    private int AllInVain => m_inVain.Values.Sum();

    private bool IsTimeForChange => AllInVain >= 2 * k_patience && AllInVain % k_patience == 0;

    private int InVainOn(StageInfo stage) => m_inVain.GetValueOrDefault(stage);

    /// <summary>As soon as there are gems for it, and again later: nobody has to buy at once.</summary>
    private bool MayOffer(string name)
    {
        m_offered.TryAdd(name, m_races);
        return (m_races - m_offered[name]) % k_pause == 0;
    }
}
