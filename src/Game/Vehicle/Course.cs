using Engine;

namespace BobbleRally;

/// <summary>
/// Where vehicles drive, and all that they have to know of it. Where there is none, as on a turntable, they neither race nor end a run.
/// </summary>
public abstract class Course : Component
{
    public abstract EnvironmentType Environment { get; }

    /// <summary>None before there is any.</summary>
    public abstract IGroundLine Line { get; }

    /// <summary>The ground, sunk where vehicles may fall: what the camera stays above.</summary>
    public abstract Curve HillCurveCombined { get; }

    /// <summary>Debris that falls far below it is gone for good.</summary>
    public abstract float LowestPointInLevel { get; }

    /// <summary>Points before the start line are given in its space.</summary>
    public abstract SceneObject? StartPlatform { get; }

    public abstract bool HasRaceStarted { get; }

    /// <summary>How far the player is.</summary>
    public abstract float PlayerPosition { get; }

    /// <summary>What depends on both is tuned to the vehicle.</summary>
    public abstract void Welcome(Truck truck);
}
