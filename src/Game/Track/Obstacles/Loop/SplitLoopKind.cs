/*
 * Describes a drop along a quarter circle, from the section's start to level ground 8 units lower.
 * MakeLine is the one source of the shape: LineOf returns it, and AddTemplates takes the collision
 * floor and the ground's start from its keys, so they agree.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A quarter of a loop that leads down a wall.</summary>
internal sealed class SplitLoopKind() : SectionKind(LevelSection.LevelSectionType.Loop, "loop")
{
    private const float k_radius = 8, k_length = 15;

    public override string Suffix => "LoopSplit";

    public override Obstacle? AsObstacle => Obstacle.LoopSplit;

    public override bool IsWall => true;

    public override bool IsStill => true;

    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_loopType == LevelSection.LoopType.Split;

    public override Curve LineOf(LevelSection section) => MakeLine();

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, drop =>
    {
        var line = MakeLine().Keys;
        drop.AddFloor([.. line.Select(key => new Vector2(key.Time, key.Value))]);
        theme.AddGround(drop, from: 0, line[^1].Time, line[^1].Value);
        Cliff.AddLook(drop, theme);
        WarningSign.AddTo(drop, theme, "signdrop");
        foreach (float depth in (ReadOnlySpan<float>)[-Course.k_lane, Course.k_lane]) theme.AddModel(drop, "quarterloop", Pose.At(0, 0, depth));
    });

    /// <summary>A quarter of a circle downwards, in straight pieces, followed by level ground.</summary>
    private static Curve MakeLine()
    {
        var points = new (float, float)[10];
        for (int i = 0; i < 9; i++)
        {
            // The angle runs from -180 to -92 degrees: i = 0 gives (0, 0), and i = 8 gives about
            // (7.72, -7.995).
            var (y, x) = Exact.SinCos(-float.DegreesToRadians(180 - 11 * i));
            points[i] = (k_radius * (x + 1), k_radius * y);
        }
        points[9] = (k_length, -k_radius);
        var curve = Curve.Straight(points);
        // The last piece still falls by about 0.005, so its incoming slope is set to zero to end
        // the line level.
        curve[9] = curve[9] with { In = 0 };
        return curve;
    }
}
