using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Slow puffs while the engine idles, quick and dense ones under load, none without fuel. The wind of a fast drive thins them.</summary>
internal sealed class ExhaustSmoke : Component
{
    private const float k_idlePuffs = 5, k_loadPuffs = 24;      // a second
    private const float k_drawnAlong = 0.85f, k_thinSpeed = 9;

    private static readonly Color s_thin = Color.Rgb(0xb4b2be, 0.12f);

    private ParticleSystem m_smoke = null!;
    private Color m_thick;
    private TruckController m_truck = null!;

    protected override void OnCreated()
    {
        m_smoke = Owner.Require<ParticleSystem>();
        m_thick = m_smoke.StartColor;
        m_truck = Owner.FindAbove<TruckController>()!;
    }

    protected override void OnFrame()
    {
        bool hasGas = m_truck.RightInput || m_truck.LeftInput;
        m_smoke.IsEmitting = !m_truck.IsDead && m_truck.FuelLevel > 0;
        m_smoke.Rate = hasGas ? k_loadPuffs : k_idlePuffs;
        m_smoke.Drift = new Vector3(m_truck.RigidBodyNear.Velocity, 0) * k_drawnAlong;
        m_smoke.StartColor = Color.Blend(m_thick, s_thin, MathF.Min(MathF.Abs(m_truck.RigidBodyNear.Velocity.X) / k_thinSpeed, 1));
        (m_smoke.Data.Speed, m_smoke.Data.Size) = hasGas ? (2.4f, 0.42f) : (0.7f, 0.3f);
    }
}
