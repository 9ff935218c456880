using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Short strokes of wind fly off the player's vehicle when it is fast, or faster than its motor alone could ever be.</summary>
internal sealed class SpeedStreaks : Component
{
    private const float k_fast = 18, k_fastest = 28;                // m/s
    private const float k_pushed = 1.2f, k_farPushed = 1.7f;        // of its own top speed
    private const float k_least = 0.25f, k_most = 0.6f;             // how much they cover
    private const float k_turn = 0.24f, k_blowing = 0.1f;           // seconds from one stroke to the next at the same place, and that each grows

    // Where they leave the tail: the height, as a share of the vehicle's, and the side. Most are near the ground, where the air is squeezed.
    private static readonly (float Height, float Side)[] s_places =
    [
        (0.05f, -1.25f), (0.7f, 1), (0.15f, 1.3f), (1.05f, 0), (0.35f, -1.2f), (-0.1f, 0.3f), (0.5f, 0), (0.25f, 1.1f),
    ];

    private readonly List<Trail> m_strokes = [];
    private TruckController m_truck = null!;

    /// <param name="outline">Of the vehicle, seen from its side.</param>
    public static void AddTo(SceneObject shell, Vector2[] outline)
    {
        var streaks = shell.Add<SpeedStreaks>();
        float tail = outline.Min(static corner => corner.X), foot = outline.Min(static corner => corner.Y), roof = outline.Max(static corner => corner.Y);
        foreach (var (height, side) in s_places) streaks.AddStroke(new Vector3(tail, float.Lerp(foot, roof, height), side));
    }

    protected override void OnCreated() => m_truck = Owner.FindAbove<TruckController>()!;

    protected override void OnFrame()
    {
        float strength = m_truck is { IsPlayer: true, IsDead: false } ? StrengthAt(m_truck.RigidBodyNear.Velocity.Length(), m_truck.TopSpeed) : 0;
        for (int i = 0; i < m_strokes.Count; i++) Blow(m_strokes[i], strength, (float)(Time.Now / k_turn + (float)i / m_strokes.Count) % 1 * k_turn);
    }

    /// <param name="time">Since the last stroke here began.</param>
    private static void Blow(Trail stroke, float strength, float time)
    {
        bool isBlowing = strength > 0 && time < k_blowing;
        if (isBlowing && !stroke.IsEmitting)
        {
            stroke.Clear();
            stroke.Color = Color.White with { A = float.Lerp(k_least, k_most, strength) };
        }
        stroke.IsEmitting = isBlowing;
    }

    private static float StrengthAt(float speed, float topSpeed) =>
        Math.Clamp(MathF.Max((speed - k_fast) / (k_fastest - k_fast), (speed / topSpeed - k_pushed) / (k_farPushed - k_pushed)), 0, 1);

    private void AddStroke(Vector3 place)
    {
        var stroke = World.Create("Streak", Owner).Add<Trail>();
        stroke.Owner.LocalPosition = place;
        stroke.Life = 0.3f;
        stroke.Width = 0.24f;
        stroke.Hardness = 0.25f;
        stroke.IsTapered = true;
        stroke.IsEmitting = false;
        m_strokes.Add(stroke);
    }
}
