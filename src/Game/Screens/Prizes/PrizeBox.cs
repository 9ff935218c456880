using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Base for boxes with a prize. The box falls onto its stand and bounces like rubber. Each kind has its own way to open.</summary>
public abstract class PrizeBox : Component
{
    private const float k_dropHeight = 6, k_gravity = 190, k_bounce = 0.3f, k_least = 1.5f;
    private const float k_rockStiffness = 900, k_rockLoss = 9, k_squashStiffness = 700, k_squashLoss = 13;
    private const int k_steps = 8;
    private const float k_widestGap = 0.045f, k_strain = 0.041f;

    private float m_height, m_speed, m_rock, m_rockSpeed, m_squash, m_squashSpeed;
    private float m_openSeconds = -1, m_gap, m_gapSpeed, m_strain;
    private InnerLight m_light = null!;

    /// <summary>Seconds until the lid has come to rest.</summary>
    protected abstract float OpeningSeconds { get; }

    protected SceneObject Lid { get; private set; } = null!;

    public void Drop()
    {
        m_height = k_dropHeight;
        m_speed = 0;
    }

    /// <summary>Shakes the box, as if something inside wanted to get out.</summary>
    /// <param name="strength">From 0 to 1.</param>
    public void Shake(float strength)
    {
        m_speed = 4 + 9 * strength;
        m_rockSpeed += 2 + 3.5f * strength;
        m_gapSpeed = 0.4f + 1.1f * strength;
        m_strain = k_strain;
    }

    public void Open()
    {
        if (m_openSeconds >= 0) return;
        m_openSeconds = 0;
        m_squashSpeed = -7;
    }

    /// <summary>The pose of the lid, relative to the box.</summary>
    /// <param name="share">0 when the box is closed, and 1 when the lid has come to rest.</param>
    /// <param name="gap">So far something inside pushes it up before.</param>
    protected abstract Pose LidAt(float share, float gap);

    /// <param name="lid">The model of the lid, or null for a box that is always open.</param>
    /// <param name="mouth">Where the light of its treasure comes from.</param>
    /// <param name="behind">And so far behind it, its rays.</param>
    protected void Build(string body, string? lid, Vector3 mouth, float behind = 0)
    {
        VehicleModel.AddPart(Owner, "Body", body, Vector3.Zero, 1);
        Lid = lid == null ? World.Create("Lid", Owner) : VehicleModel.AddPart(Owner, "Lid", lid, Vector3.Zero, 1);
        foreach (var part in Owner.FindAllBelow<ModelView>()) (part.Look, part.Tint) = (Loot.Bright, Loot.Warm);
        m_light = InnerLight.AddTo(Owner, mouth, behind);
        Place();
    }

    protected override void OnFrame()
    {
        for (int i = 0; i < k_steps; i++) Move(Time.RealDelta / k_steps);
        if (m_openSeconds >= 0) m_openSeconds += Time.RealDelta;
        Place();
    }

    private void Move(float seconds)
    {
        if (m_height > 0 || m_speed > 0) Fall(seconds);
        m_rockSpeed -= (m_rock * k_rockStiffness + m_rockSpeed * k_rockLoss) * seconds;
        m_rock += m_rockSpeed * seconds;
        m_squashSpeed -= (m_squash * k_squashStiffness + m_squashSpeed * k_squashLoss) * seconds;
        m_squash += m_squashSpeed * seconds;
        m_gapSpeed -= (m_gap * k_squashStiffness + m_gapSpeed * k_squashLoss) * seconds;
        m_gap = MathF.Max(0, m_gap + m_gapSpeed * seconds);
    }

    private void Fall(float seconds)
    {
        m_speed -= k_gravity * seconds;
        m_height += m_speed * seconds;
        if (m_height > 0) return;
        m_squashSpeed += m_speed * 0.16f;
        m_height = 0;
        m_speed = m_speed < -k_least / k_bounce ? -m_speed * k_bounce : 0;
    }

    private void Place()
    {
        float tall = Math.Clamp(1 + m_squash, 0.7f, 1.3f);
        var scale = Size * new Vector3(2 - tall, tall, 2 - tall);
        Owner.LocalPose = new Pose(new Vector3(0, m_height, 0), Pose.Turn(0, Heading, float.RadiansToDegrees(m_rock)), scale);
        float share = m_openSeconds < 0 ? 0 : MathF.Min(m_openSeconds / OpeningSeconds, 1);
        // Once something has moved inside, the lid doesn't quite close any more, and light comes out.
        float gap = m_openSeconds < 0 ? MathF.Max(m_gap, m_strain) : 0;
        Lid.LocalPose = LidAt(share, gap);
        m_light.Strength = m_openSeconds < 0 ? MathF.Min(gap / k_widestGap, 1) : MathF.Min(6 * share, 1);
    }

    protected abstract float Heading { get; }
    protected abstract float Size { get; }
}
