using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets the mascot on the player's vehicle talk to a new player: it looks at the player, or at what the player is doing. It moves in real time, as
/// the game is paused until the player has answered.
/// </summary>
internal sealed class Onlooker : Component
{
    // Degrees from the vehicle's direction, in which the wheel of years is, too.
    private const float k_toPlayer = 72, k_toWheel = 18, k_glide = 0.22f;
    private const float k_shake = 26, k_shakeSeconds = 0.7f, k_shakes = 3;
    private const float k_hop = 3.4f, k_gravity = 17, k_stretch = 0.045f;

    private AntennaBend? m_antenna;     // turns the mascot, too
    private Pose m_rest;
    private float m_turn, m_turnSpeed, m_shakeLeft, m_height, m_rise;

    public bool LooksAtWheel { get; set; }

    /// <summary>The point from which the speech bubble comes.</summary>
    public Vector3 Head => Owner.Position + new Vector3(0, 0.35f, 0);

    /// <summary>Null if there is no vehicle.</summary>
    public static Onlooker? Find() =>
        Game.Player.Truck?.TruckController is { } truck && truck.IsAlive() && truck.Owner.FindAllBelow<MascotToy>().FirstOrDefault() is { } mascot
            ? mascot.Owner.Child("Toy")!.Add<Onlooker>() : null;

    public void Hop() => m_rise = k_hop;

    /// <summary>Shakes the head, to say no.</summary>
    public void ShakeHead() => m_shakeLeft = k_shakeSeconds;

    protected override void OnCreated()
    {
        m_antenna = Owner.FindAbove<AntennaBend>();
        m_rest = Owner.LocalPose;
    }

    protected override void OnDestroyed()
    {
        if (Owner.IsAlive()) Owner.LocalPose = m_rest;
    }

    protected override void OnFrame()
    {
        m_turn = Damping.Step(m_turn, LooksAtWheel ? k_toWheel : k_toPlayer, ref m_turnSpeed, k_glide, Time.RealDelta);
        m_shakeLeft = MathF.Max(m_shakeLeft - Time.RealDelta, 0);
        float share = m_shakeLeft / k_shakeSeconds, shake = k_shake * share * MathF.Sin(share * k_shakes * MathF.Tau);
        m_height += m_rise * Time.RealDelta;
        m_rise -= k_gravity * Time.RealDelta;
        if (m_height <= 0) m_height = m_rise = 0;
        float tall = 1 + (m_height > 0 ? k_stretch * m_rise : 0);
        Owner.LocalPose = new Pose(
            m_rest.Position + new Vector3(0, m_height, 0),
            Quaternion.Conjugate(m_antenna?.Glance ?? Quaternion.Identity) * Pose.Turn(0, m_turn + shake) * m_rest.Rotation,
            m_rest.Scale * new Vector3(2 - tall, tall, 2 - tall));
    }
}
