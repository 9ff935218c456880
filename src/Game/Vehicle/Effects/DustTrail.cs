using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The rear wheels of a fast vehicle draw thick puffs out of the ground. They are taken along a little, and stay behind. After a leap, the tyres lose
/// in the air what still clings to them.
/// </summary>
internal sealed class DustTrail(World world, List<TruckController.Axle> axles)
{
    private const float k_slowest = 3, k_fullSpeed = 14;        // m/s
    private const float k_takenAlong = 0.45f;                   // of the vehicle's speed
    private const float k_backwards = 0.8f;                     // of the way up
    private const float k_shedding = 0.8f;                      // seconds in the air
    private const float k_plain = 0.4f;                         // of the puffs, where the processor draws them
    private const float k_aboveRoad = 0.3f;                     // or half of each would lie in it

    private ParticleSystem[] m_kinds = [];
    private float[] m_rates = [];
    private float m_inAir;

    public void Load(string environment)
    {
        Unload();
        m_kinds = [.. world.AddVehicleEffect(environment + "Trail")?.Owner.FindAllBelow<ParticleSystem>() ?? []];
        m_rates = Array.ConvertAll(m_kinds, static kind => kind.Rate);
    }

    public void Unload()
    {
        if (m_kinds.Length > 0 && m_kinds[0].IsAlive()) m_kinds[0].Owner.Destroy();
        m_kinds = [];
    }

    /// <summary>To be called in each step.</summary>
    /// <param name="mayThrow">A ghost's would hide the road from the player behind it.</param>
    public void Show(Vector2 velocity, bool mayThrow, float seconds)
    {
        if (m_kinds.Length == 0 || !m_kinds[0].IsAlive()) return;
        // The very last wheels of a tank hang above the ground.
        var rear = axles.FindLast(static axle => axle.IsGrounded && axle.Mount < 0);
        m_inAir = rear == null ? m_inAir + seconds : 0;
        rear ??= axles[^1];
        float share = mayThrow ? Math.Clamp((velocity.Length() - k_slowest) / (k_fullSpeed - k_slowest), 0, 1) * MathF.Max(1 - m_inAir / k_shedding, 0) : 0;
        for (int i = 0; i < m_kinds.Length; i++)
        {
            m_kinds[i].IsEmitting = share > 0;
            if (share == 0) continue;       // and its rate says how much room it needs
            m_kinds[i].Rate = m_rates[i] * share * (world.Quality == 0 ? k_plain : 1);
            m_kinds[i].Drift = new Vector3(velocity, 0) * k_takenAlong;
        }
        if (share == 0) return;
        // Up from the road, which is the ceiling in a loop, and backwards.
        var up = m_inAir == 0 ? (rear.m_right.IsGrounded ? rear.m_right : rear.m_left).m_groundDetector!.GroundNormal : Vector3.UnitY;
        var middle = (rear.m_left.m_wheelCollider.Position + rear.m_right.m_wheelCollider.Position) / 2;
        m_kinds[0].Owner.Pose = Pose.At(axles.Behind(middle + up * (k_aboveRoad - rear.m_wheelRadius))) with
        {
            Rotation = Pose.Facing(up - new Vector3(Vector2.Normalize(velocity), 0) * k_backwards, Vector3.UnitZ),
        };
    }
}
