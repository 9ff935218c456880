namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>A star is tried for so often in a row. It is no wall that bars the way.</summary>
    private const int k_triesForStar = 2;

    /// <summary>
    /// By which share of the time players get faster, going by the diaries of "careers": on a good day, with each level of a part, and in a better
    /// vehicle. Who has tried in vain needs more than a good day, and who seldom arrives in a vehicle an easier star.
    /// </summary>
    private const float k_goodDay = 0.01f, k_perLevel = 0.002f, k_betterVehicle = 0.08f, k_tryInVain = 0.005f, k_accident = 0.04f;

    /// <summary>So many races on other stages follow after the last try in vain.</summary>
    private const int k_rest = 10;

    /// <summary>In a vehicle that arrives less often, the player should go back to another one.</summary>
    private const float k_evenChance = 0.5f;

    /// <summary>With so many more levels, a vehicle is as fast as the next one.</summary>
    private const int k_headStart = 12;

    /// <summary>Left in the garage for the sake of a star that the one before it can win. The next new stage is for this one again.</summary>
    private Truck? m_leftVehicle;

    private static IEnumerable<StageInfo> StagesWithStars => OpenStages.Where(stage => stage.IsCompleted && HasMore(stage));

    /// <summary>The star that is most likely to be won now. Not where it has just been tried in vain.</summary>
    private StageInfo? FindStar(StageInfo here) => StagesWithStars.Where(stage => stage != here || m_stay < k_triesForStar).MaxBy(Outlook);

    private bool IsWithinReach(StageInfo stage) => Outlook(stage) > 0;

    /// <summary>
    /// How much faster than the ghost the player can hope to be, as a share of the time. What counts is what has got better since the last finish there, and
    /// what can be bought on the way.
    /// </summary>
    private float Outlook(StageInfo stage)
    {
        if (NextGhost(stage) is not { } ghost || FindVehicleFor(stage) is not { } truck) return float.MinValue;
        float progress = Game.SetLibrary.GetTruck(stage.LastVehicle) is { } last && last.Id < truck.Id
            ? k_betterVehicle
            : k_perLevel * (truck.NumUpgrades + truck.NumPartsToImprove - stage.LastLevels);
        float doubt = k_tryInVain * InVainOn(stage) + (NeedsRest(stage) ? k_betterVehicle : 0) + (TrustIn(truck) < k_evenChance ? k_accident : 0);
        return k_goodDay + progress - doubt - (1 - ghost.Time / stage.BestTime);
    }

    private bool NeedsRest(StageInfo stage) => InVainOn(stage) >= k_triesForStar && m_races - m_visits[stage] < k_rest;

    private Truck? FindVehicleForStar(StageInfo stage)
    {
        var vehicle = FindVehicleFor(stage);
        if (Game.SetLibrary.FindSetForStage(stage)?.TruckToDrive is { } last && vehicle?.Id < last.Id) m_leftVehicle = last;
        return vehicle;
    }

    private Truck? FindVehicleLeft(StageInfo stage) =>
        m_leftVehicle != null && Game.SetLibrary.FindSetForStage(stage)?.Trucks.Contains(m_leftVehicle) == true ? m_leftVehicle : null;

    /// <summary>
    /// The last one that was driven in this world, unless the best time is that of a better one: then it takes at least that. Of several, it is the one
    /// that arrives most often.
    /// </summary>
    private Truck? FindVehicleFor(StageInfo stage)
    {
        if (Game.SetLibrary.FindSetForStage(stage) is not { TruckToDrive: { } last } set) return null;
        if (!stage.IsCompleted || !HasMore(stage)) return last;
        if (Game.SetLibrary.GetTruck(stage.BestVehicle) is not { IsUnlocked: true } best || !set.Trucks.Contains(best)) return last;
        var better = set.Trucks.FindAll(truck => truck.IsUnlocked && truck.Id > best.Id);
        if (better is [var next] && best.NumUpgrades >= next.NumUpgrades + k_headStart) return best;
        return better.Contains(last) && TrustIn(last) >= k_evenChance ? last : better.MaxBy(TrustIn) ?? best;
    }

    private static bool HasMore(StageInfo stage) => !stage.IsCompleted || NextGhost(stage) != null;

    /// <summary>The ghost that the player has to beat for the next star. Stars can't be lost, so this isn't always the next ghost on the board.</summary>
    private static StageInfo.Ghost? NextGhost(StageInfo stage) => stage.Data.Ghosts.ElementAtOrDefault(stage.NumStars);

    /// <summary>1 if the player is as fast as the ghost, and less if slower.</summary>
    private static float Nearness(StageInfo stage) => NextGhost(stage) is { } ghost ? ghost.Time / stage.BestTime : 0;
}
