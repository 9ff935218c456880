// Recommends what the player should do next, and where. The results use it for their yellow button, and home screen and map for the next stage.
//   Guide.Memory    what the player has tried, and how it went
//   Guide.Stages    new stages, second tries, and returns to old ones
//   Guide.Stars     which of the missing stars are within reach, and in which vehicle
//   Guide.Garage    parts that would help, and vehicles that have gone well
//   Guide.Vehicles  new vehicles, what makes them cheaper, and who doesn't want them
//   Guide.Gems      what gems can open, and when they should be kept
//   Guide.Chest     what the coins in a stunt chest are good for
//   Guide.Honours   what is left when all stars have been won
using Engine;

namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>After this many races on one stage, another is recommended.</summary>
    private const int k_patience = 3;

    public static Guide Here => World.Current.Own<Guide>();

    /// <summary>The player has followed a recommendation there: to buy something, or to choose another vehicle.</summary>
    public bool LeadsToGarage { get; set; }

    /// <summary>Something that has just been unlocked comes first, then what can be bought, and then what the next race can bring.</summary>
    /// <param name="cause">How the run ended. The recommendation should help against that.</param>
    public Way Find(RunResult run, CauseOfDeath cause, StageInfo here, Truck truck)
    {
        Want(null);
        ReadyForPrestige = VehicleAfterParts = m_offeredVehicle = null;
        if (Game.SetLibrary.FindNewSet() is { } world) return new Way(Game.k_mapScreenName, world.Stages[0], RunStory.Opened(world.LocalisedName));
        var opened = FindOpened(run, here);
        var toWin = opened ?? FindStage(here);
        var next = toWin ?? FindStageForRecord(here);
        bool isFinale = IsFinale(run);
        if (!isFinale && (FindNewDay(next) ?? (run.HasFinished ? FindPurchase(here, next, truck) : FindSureWin(here))) is { } way) return way;
        if (opened != null) return LeadTo(FindReturn(here) ?? opened);
        if (toWin != null && toWin != here) return FindChange(toWin) ?? FindPartsBeforeStar(cause, here, toWin, truck) ?? LeadTo(toWin);
        if (!isFinale && FindParts(cause, next, truck) is { } parts) return parts;
        return toWin == null ? FindHonour(here, next, truck) : FindFamiliarVehicle(here, truck) ?? new Way(Game.k_hudScreenName, here);
    }

    /// <summary>The player has just finished the last stage of the game.</summary>
    public static bool IsLastOfAll(RunResult run) => run.IsFirstCompletion && Game.SetLibrary.AreAllStagesCompleted;

    /// <summary>The same, or the last star has been won. This is no moment to recommend parts.</summary>
    private static bool IsFinale(RunResult run) =>
        IsLastOfAll(run) || run.StarsWon > 0 && Game.SetLibrary.PlayerStarCount == Game.SetLibrary.TotalStarCount;

    private Way LeadTo(StageInfo stage) =>
        new(Game.k_mapScreenName, stage, DescribeFromAfar(stage)) { Vehicle = stage.IsCompleted ? FindVehicleForStar(stage) : FindVehicleLeft(stage) };
}
