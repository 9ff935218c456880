using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The air draws lines behind the player's vehicle when it is very fast, or faster than its motor alone could ever be.</summary>
internal sealed class SpeedStreaks : Component
{
    private const float k_fast = 22, k_fastest = 28;                // m/s
    private const float k_pushed = 1.25f, k_farPushed = 1.7f;       // of its own top speed
    private const float k_least = 0.2f, k_most = 0.55f;             // how much they cover

    private readonly List<Trail> m_lines = [];
    private TruckController m_truck = null!;

    /// <param name="outline">Of the vehicle, seen from its side.</param>
    public static void AddTo(SceneObject shell, Vector2[] outline)
    {
        const float Flank = 0.9f;
        var streaks = shell.Add<SpeedStreaks>();
        Vector2 roof = outline.MaxBy(static corner => corner.Y - corner.X / 100), tail = outline.MinBy(static corner => corner.X);
        streaks.AddLine(new Vector3(roof, 0));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) streaks.AddLine(new Vector3(tail.X, (tail.Y + roof.Y) / 2, side * Flank));
    }

    protected override void OnCreated() => m_truck = Owner.FindAbove<TruckController>()!;

    protected override void OnFrame()
    {
        float strength = m_truck is { IsPlayer: true, IsDead: false } ? StrengthAt(m_truck.RigidBodyNear.Velocity.Length(), m_truck.TopSpeed) : 0;
        foreach (var line in m_lines)
        {
            line.IsEmitting = strength > 0;
            if (line.IsEmitting) line.Color = Color.White with { A = float.Lerp(k_least, k_most, strength) };
        }
    }

    private static float StrengthAt(float speed, float topSpeed) =>
        Math.Clamp(MathF.Max((speed - k_fast) / (k_fastest - k_fast), (speed / topSpeed - k_pushed) / (k_farPushed - k_pushed)), 0, 1);

    private void AddLine(Vector3 place)
    {
        var line = World.Create("Streak", Owner).Add<Trail>();
        line.Owner.LocalPosition = place;
        line.Life = 0.3f;
        line.Width = 0.08f;
        line.Hardness = 0.5f;
        line.IsEmitting = false;
        m_lines.Add(line);
    }
}
