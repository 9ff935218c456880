using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Where vehicles drive, and all that they have to know of it. Where there is none, as on a turntable, they neither race nor end a run.
/// </summary>
public abstract class Course : Component
{
    /// <summary>How far the middle of each lane is from that of the track. The player's is the near one.</summary>
    public const float k_lane = 3.9f;

    /// <summary>Where vehicles wait for the race, before the start line.</summary>
    public const float k_startX = -5;

    public abstract EnvironmentType Environment { get; }

    /// <summary>None before the track is there.</summary>
    public abstract IGroundLine Line { get; }

    /// <summary>The ground, sunk where vehicles may fall: what the camera stays above.</summary>
    public abstract Curve HillCurveCombined { get; }

    /// <summary>What happens behind a vehicle at x is worth seeing.</summary>
    public virtual bool HasShowBehind(float x) => false;

    /// <summary>Near x, something hangs over the road that will fall, or falls.</summary>
    public virtual bool HasLoadOverhead(float x) => false;

    /// <summary>How a vehicle at this place is seen because it drives through something as high as a house. Null elsewhere.</summary>
    public virtual Spectacle? SpectacleAt(Vector2 place, bool isPlayer) => null;

    /// <summary>The next thing beyond x for which the player has to brake. Null while there is none in sight.</summary>
    public virtual Stop? StopAfter(float x) => null;

    /// <summary>From the start to the finish, in x.</summary>
    public abstract float GetLevelDistance();

    /// <summary>Changes with the track: older recordings don't fit it any more.</summary>
    public abstract int Version { get; }

    /// <summary>Debris that falls far below it is gone for good.</summary>
    public abstract float LowestPointInLevel { get; }

    /// <summary>The surface of the river below a ravine; none beside it.</summary>
    public virtual float? WaterAt(float x) => null;

    /// <summary>Points before the start line are given in its space.</summary>
    public abstract SceneObject? StartPlatform { get; }

    public abstract bool HasRaceStarted { get; }

    /// <summary>A recording drives the player's vehicle. What it does there has been paid for.</summary>
    public virtual bool IsFilm => false;

    /// <summary>The player's tank empties.</summary>
    public abstract bool BurnsFuel { get; }

    /// <summary>How far the player is.</summary>
    public abstract float PlayerPosition { get; }

    /// <summary>How high the player's vehicle is.</summary>
    public virtual float PlayerHeight => 0;

    /// <summary>The player drives through something where the way itself has to be found. One thing speaks at a time there, and the ghost steps back.</summary>
    public bool IsPlayerPuzzled => SpectacleAt(new Vector2(PlayerPosition, PlayerHeight), isPlayer: true) is { IsPuzzle: true };

    /// <summary>A hint tells the player which pedal to press, so that signs needn't.</summary>
    public bool IsPlayerAdvised { get; set; }

    /// <summary>Tunes what depends on both, the course and the vehicle.</summary>
    public abstract void Welcome(Truck truck);

    /// <summary>Whether a vehicle drives supercharged here, whatever it is in the garage.</summary>
    public abstract bool IsSupercharged(Truck truck, bool isPlayer);

    /// <summary>The player's vehicle is lost. False when its run had ended before.</summary>
    public abstract bool EndRun(TruckController truck, CauseOfDeath cause);

    /// <summary>What a vehicle drives through up, down or back. The camera doesn't go every way with it, so that the picture stays calm.</summary>
    /// <param name="Calm">The point that the camera goes along with, near the vehicle.</param>
    /// <param name="Left">How far left of the picture's middle this point is, in shares of half the width.</param>
    /// <param name="Above">How far the camera is above it.</param>
    /// <param name="Distance">How far the camera is away from it.</param>
    public readonly record struct Spectacle(Vector2 Calm, float Left, float Above, float Distance)
    {
        /// <summary>As in <see cref="IsPlayerPuzzled"/>.</summary>
        public bool IsPuzzle { get; init; }
    }

    /// <summary>Something for which players have to brake.</summary>
    /// <param name="Way">How far it is.</param>
    /// <param name="Seconds">So long it will be in the way once the player has braked.</param>
    /// <param name="IsClearing">These seconds pass already: it is enough to wait.</param>
    public readonly record struct Stop(float Way, float Seconds, bool IsClearing);
}
