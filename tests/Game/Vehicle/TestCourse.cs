/*
 * Gives the tests a course that needs no level data: flat ground at height 0 from 0 to 1000,
 * without ravines. It is its own ground line, so Line returns the course itself. Tests steer it
 * through the settable properties, of which IsRacing both starts the race and lets fuel burn.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>A course with nothing but level ground and a start.</summary>
internal sealed class TestCourse : Course, IGroundLine
{
    public SceneObject? Platform { get; set; }
    public bool IsRacing { get; set; }

    /// <summary>Its height, if all of the ground is a gap.</summary>
    public float? Water { get; set; }

    /// <summary>
    /// This curve stays empty until a test adds to it, and HeightAt returns 0 whatever it holds.
    /// </summary>
    public Curve Ground { get; } = new();

    public override EnvironmentType Environment => EnvironmentType.Forest;
    public override IGroundLine Line => this;
    public override Curve HillCurveCombined => Ground;
    public override int Version => 0;
    public override float GetLevelDistance() => End;
    public override float LowestPointInLevel => -100;
    public override SceneObject? StartPlatform => Platform;
    public override bool HasRaceStarted => IsRacing;
    public override float? WaterAt(float x) => Water;
    public override bool BurnsFuel => IsRacing;
    public override float PlayerPosition => 0;

    public float Start => 0;
    public float End => 1000;
    public IReadOnlyList<(float From, float To)> Ravines => [];
    public float HeightAt(float x) => 0;

    public override void Welcome(Truck truck) { }
    public override bool IsSupercharged(Truck truck, bool isPlayer) => false;
    public override bool EndRun(TruckController truck, CauseOfDeath cause) => true;
}
