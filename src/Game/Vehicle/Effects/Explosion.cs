using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The fire of a vehicle's end, and the blast that throws its pieces about.</summary>
internal sealed class Explosion(World world)
{
    private const string k_template = "ExplosionDeath";
    private const float k_blastSeconds = 0.1f, k_drift = 0.8f;

    private ParticleSystem? m_fire;

    public bool IsLoaded => m_fire.IsAlive();

    public void Load()
    {
        m_fire = world.AddVehicleEffect(k_template);
        if (m_fire == null) world.Log(LogKind.Warning, $"No death effect found with name {k_template}");
    }

    public void Unload()
    {
        m_fire?.Owner.Destroy();
        m_fire = null;
    }

    /// <param name="side">Only its own parts feel the blast.</param>
    public void Play(Vector3 place, Vector2 velocity, string side)
    {
        var fire = m_fire!.Owner;
        fire.Position = place;
        foreach (var particles in fire.FindAllBelow<ParticleSystem>()) particles.Drift = new Vector3(velocity, 0) * k_drift;
        m_fire.Play();
        var layers = world.Physics.Layers;
        fire.Get<ExplosionController>()?.TriggerExplosionForce(
            layers[CollisionLayers.Only(side)] | layers[CollisionLayers.Near(side)] | layers[CollisionLayers.Far(side)], k_blastSeconds);
    }
}
