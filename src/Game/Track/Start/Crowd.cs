using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Toys that watch beside the start and the finish. They jump for joy when the player comes near.</summary>
internal sealed class Crowd : Component
{
    private const float k_near = 34, k_waking = 1.2f;           // units; and seconds until all of them jump, or none
    private const float k_jump = 0.75f, k_jumpsPerSecond = 1.7f, k_squash = 0.12f;

    private const float k_firstRow = 6.3f, k_secondRow = 7.3f, k_bench = 0.55f, k_seat = 1.2f, k_size = 1.25f;
    private const int k_inRow = 7;

    private static readonly string[] s_kinds = ["fan_bear", "fan_chick", "fan_frog", "fan_pig"];

    private readonly List<(SceneObject Fan, Pose Usual)> m_fans = [];
    private float m_joy;

    /// <summary>Adds two rows behind the far lane. The second one stands on a bench.</summary>
    public static void AddTo(SceneObject part, float middle)
    {
        var crowd = part.Add<Crowd>();
        TrackTheme.AddPlainModel(part, "fan_bench", Pose.At(middle, 0.05f, k_secondRow));
        for (int seat = 0; seat < k_inRow; seat++)
        {
            float x = middle + (seat - (k_inRow - 1) / 2f) * k_seat;
            crowd.Add(seat * 3, new Vector3(x, 0.05f, k_firstRow));
            crowd.Add(seat * 3 + 2, new Vector3(x + k_seat / 2, k_bench, k_secondRow));
        }
    }

    protected override void OnFrame()
    {
        if (!World.Screen.HasWindow) return;
        bool isNear = Game.Course is { } course && MathF.Abs(course.PlayerPosition - Owner.Position.X) < k_near;
        float before = m_joy;
        m_joy = Math.Clamp(m_joy + (isNear ? 1 : -1) * Time.Delta / k_waking, 0, 1);
        if (m_joy == 0 && before == 0) return;
        for (int i = 0; i < m_fans.Count; i++) Jump(i);
    }

    private void Add(int kind, Vector3 place)
    {
        var fan = TrackTheme.AddPlainModel(Owner, s_kinds[kind % s_kinds.Length], Pose.At(place) with { Scale = new Vector3(k_size) }).Owner;
        m_fans.Add((fan, fan.LocalPose));
    }

    // Each toy jumps at its own height and pace.
    private void Jump(int number)
    {
        var (fan, usual) = m_fans[number];
        float own = number * 0.618f % 1, turn = (float)(Time.Now * k_jumpsPerSecond * (0.85f + 0.3f * own) + own * 7) % 1;
        float height = 4 * turn * (1 - turn) * m_joy * (0.6f + 0.4f * own);         // the curve of a thrown ball
        float tall = 1 + k_squash * m_joy * (2 * height - 0.7f);
        fan.LocalPosition = usual.Position + new Vector3(0, height * k_jump, 0);
        fan.LocalScale = usual.Scale * new Vector3(2 - tall, tall, 2 - tall);
    }
}
