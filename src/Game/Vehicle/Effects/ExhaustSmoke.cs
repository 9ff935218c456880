using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Slow puffs while the engine idles, quick and dense ones under load, none without fuel.</summary>
internal sealed class ExhaustSmoke : Component
{
    private const float k_idlePuffs = 3, k_loadPuffs = 16;      // a second
    private const float k_drawnAlong = 0.75f;

    private ParticleSystem m_smoke = null!;
    private TruckController m_truck = null!;

    protected override void OnCreated() => (m_smoke, m_truck) = (Owner.Require<ParticleSystem>(), Owner.FindAbove<TruckController>()!);

    protected override void OnFrame()
    {
        bool hasGas = m_truck.RightInput || m_truck.LeftInput;
        m_smoke.IsEmitting = !m_truck.IsDead && m_truck.FuelLevel > 0;
        m_smoke.Rate = hasGas ? k_loadPuffs : k_idlePuffs;
        m_smoke.Drift = new Vector3(m_truck.RigidBodyNear.Velocity, 0) * k_drawnAlong;
        (m_smoke.StartSpeed, m_smoke.StartSize) = hasGas ? (2.2f, 0.26f) : (0.8f, 0.17f);
    }
}
