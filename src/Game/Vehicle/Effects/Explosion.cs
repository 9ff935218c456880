using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The fire of a vehicle's end, and the blast that throws its pieces about.</summary>
internal sealed class Explosion(World world)
{
    private const string k_template = "ExplosionDeath";
    private const float k_blastSeconds = 0.1f, k_drift = 0.8f;

    private SceneObject? m_deathEffect;

    public bool IsLoaded => m_deathEffect.IsAlive();

    public void Load()
    {
        if (world.Templates.Find(k_template) is not { } template)
        {
            world.Log(LogKind.Warning, $"No death effect found with name {k_template}");
            return;
        }
        m_deathEffect = world.Create(template);
        m_deathEffect.Tag = Tags.k_truckAsset;
        m_deathEffect.IsKept = true;
    }

    public void Unload()
    {
        m_deathEffect?.Destroy();
        m_deathEffect = null;
    }

    /// <param name="side">Only its own parts feel the blast.</param>
    public void Play(Vector3 place, Vector2 velocity, string side)
    {
        m_deathEffect!.Position = place;
        foreach (var particles in m_deathEffect.FindAllBelow<ParticleSystem>()) particles.Drift = new Vector3(velocity, 0) * k_drift;
        m_deathEffect.Get<ParticleSystem>()?.Play();
        var layers = world.Physics.Layers;
        m_deathEffect.Get<ExplosionController>()?.TriggerExplosionForce(
            layers[CollisionLayers.Only(side)] | layers[CollisionLayers.Near(side)] | layers[CollisionLayers.Far(side)], k_blastSeconds);
    }
}
