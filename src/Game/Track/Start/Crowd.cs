using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Toys that watch beside the start and the finish, in small groups. They jump for joy when the player comes near. At home they are beside the vehicle; for
/// the race they hurry to the meadow beyond the light, or they would stand right behind both.
/// </summary>
internal sealed class Crowd : Component
{
    private const float k_near = 34, k_jump = 0.6f;
    private const float k_ground = 0.05f, k_bench = 0.55f, k_row = 7.3f;
    private const float k_meadow = 5.9f, k_end = 9, k_level = 0.35f;        // how far away it is, and as far as it must be level

    /// <summary>The x and the depth of each, counted from the middle of the bench, and its size and turn. Those in the second row stand on the bench.</summary>
    private static readonly (string Model, float X, float Depth, float Size, float Turn)[] s_fans =
    [
        ("fan_bear", -2.7f, 0, 1.2f, 4),
        ("fan_chick", 0.2f, 0, 0.95f, 12), ("fan_frog", 1.15f, 0, 1.15f, -6), ("fan_pig", 2.15f, 0, 1.05f, -16),
        ("fan_chick_waves", 1.5f, -1.1f, 0.95f, 6), ("fan_bear_carries", -1.5f, -0.9f, 1.1f, 10), ("fan_frog_cheers", -0.7f, -1.2f, 0.9f, -12),
        ("fan_bear_claps", 3.4f, -0.8f, 1.1f, -8), ("fan_pig_waves", 4.2f, -1.2f, 0.95f, -20),
    ];

    private readonly List<(SceneObject Fan, Pose Usual)> m_fans = [];
    private readonly Cheer m_cheer = new();
    private HomeView? m_home;

    /// <summary>Adds two rows behind the far lane.</summary>
    public static Crowd AddTo(SceneObject part, float middle)
    {
        var crowd = part.World.Create("Crowd", part).Add<Crowd>();
        TrackTheme.AddPlainModel(crowd.Owner, "fan_bench", Pose.At(middle, k_ground, k_row));
        foreach (var (model, x, depth, size, turn) in s_fans)
        {
            var place = new Vector3(middle + x, depth == 0 ? k_bench : k_ground, k_row + depth);
            var fan = TrackTheme.AddPlainModel(crowd.Owner, model, new Pose(place, Pose.Turn(0, turn), new Vector3(size)));
            fan.Look = fan.Look with { Lift = 0.4f, Glow = 0.35f };
            crowd.m_fans.Add((fan.Owner, fan.Owner.LocalPose));
        }
        return crowd;
    }

    /// <summary>Only those at the start.</summary>
    public bool MakesRoom { get; set; }

    protected override void OnFrame()
    {
        if (!World.Screen.HasWindow) return;
        bool isNear = Game.Course is { } course && MathF.Abs(course.PlayerPosition - Owner.Position.X) < k_near;
        if (MakesRoom && isNear && (m_home ??= World.Find<HomeView>()) is { } home && MathF.Abs(Game.Course!.Line.HeightAt(k_end)) < k_level)
            Owner.LocalPosition = new Vector3(k_meadow * (1 - home.Nearness), 0, 0);
        if (!m_cheer.GoOn(isNear, Time)) return;
        for (int i = 0; i < m_fans.Count; i++) m_fans[i].Fan.LocalPose = m_cheer.Move(m_fans[i].Usual, i, k_jump);
    }
}
