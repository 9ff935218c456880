using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Three ramps, one below the other. The middle one leads back, so it can only be taken in reverse: a player who
/// just keeps accelerating stays at the wall.
/// </summary>
internal sealed class SwitchbackKind() : SectionKind(LevelSection.LevelSectionType.Switchback, "switchback")
{
    private const float k_length = 25, k_depth = 20;

    // The signs: one before the lower ramp, so far along it; and the one that is read from the wall.
    private const float k_arrowDepth = -5.6f, k_arrowAlong = 0.35f;
    private static readonly Vector3 s_pedalFoot = new(15, -9.6f, -0.1f);

    // The middle ramp is slippery, so a vehicle at the wall slides back as soon as the player releases the gas.
    private const float k_slippery = 0.12f, k_lowerFriction = 0.6f;

    // Taken from studio/models/switchback.py. The upper wall leans over, as wheels would climb an upright one.
    private static readonly Vector2[] s_upper = [new(0, 0), new(2, 0), new(11, -3)];
    private static readonly Vector2[] s_middle = [new(12, -9.5f), new(k_length, -7)], s_upperWall = [new(k_length, -8), new(23.5f, 5)];
    private static readonly Vector2[] s_lower = [new(0.4f, -12.2f), new(0.6f, -13), new(1.1f, -13.7f), new(1.9f, -14.1f), new(k_length, -k_depth)];
    private static readonly Vector2[] s_lowerWall = [new(0.4f, -4), new(0.4f, -13)];

    private static readonly (string, Color)[] s_faded = [("red", Color.Rgb(0xa8865c)), ("teal", Color.Rgb(0xa8865c)), ("white", Color.Rgb(0xb8976a))];

    // On the upper ramps, the camera goes only a part of the way to and fro, so that the next ramp is in the picture. It slows down gently.
    private const float k_before = 8, k_seenAbove = -12.5f, k_share = 0.3f, k_ease = 8;

    // Who rolls back comes to the middle of the picture, as he has to see where to. The second is the height of the upper ramp's end.
    private const float k_left = 0.4f, k_upperEnd = -4, k_wall = 20;

    public override bool IsWall => true;

    public override bool IsStill => true;

    public override Curve LineOf(LevelSection section) => Drop(k_depth, k_length);

    public override Course.Spectacle? SpectacleAt(Vector2 place)
    {
        if (place.X < -k_before || place.X > k_length || place.Y < k_seenAbove) return null;
        float inside = MathF.Max(place.X, 0), held = inside < k_ease ? inside * inside / (2 * k_ease) : inside - k_ease / 2;
        float left = place.Y > k_upperEnd ? k_left : k_left * MathF.Min(inside / k_wall, 1);
        return new(place - new Vector2(held * k_share, 0), left, Above: 2.5f, Distance: 12) { IsPuzzle = true };
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, section =>
    {
        theme.AddGround(section, from: 0, k_length, -k_depth);
        Cliff.AddLook(section, theme);
        WarningSign.AddTo(section, theme, "signback");
        theme.AddModel(section, "switchtower");
        AddSigns(section, theme);
        foreach (var lane in Lane.Both) lane.AddTo(section, half => lane.TakePaint(theme.AddModel(half, "switchback"), s_faded));
        AddWay(section, s_upper, TrackFloor.k_friction);
        AddWay(section, s_middle, k_slippery);
        AddWay(section, s_lower, k_lowerFriction);
        AddWay(section, s_upperWall, friction: 0);
        AddWay(section, s_lowerWall, friction: 0);
    });

    /// <summary>The upper ramp needs none: whoever comes to it drives on by himself.</summary>
    private static void AddSigns(SceneObject section, TrackTheme theme)
    {
        (Vector2 From, Vector2 To) upper = (s_upper[^2], s_upper[^1]), middle = (s_middle[^1], s_middle[0]), lower = (s_lower[^2], s_lower[^1]);
        var signs = RampSigns.AddTo(section, upper, middle, lower);
        signs.Add(1, theme.AddModel(section, "switchpedal", new Pose(s_pedalFoot, Quaternion.Identity, Vector3.One)));
        var way = lower.To - lower.From;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        signs.Add(2, TrackTheme.AddPlainModel(section, "switcharrow", new Pose(new Vector3(lower.From + k_arrowAlong * way, k_arrowDepth), turn, Vector3.One)));
    }

    private static void AddWay(SceneObject section, Vector2[] points, float friction) => section.World.Create("Way", way =>
    {
        var line = way.Add<EdgeCollider>();
        line.SetPoints(points);
        line.Friction = friction;
    }, section);
}
