using System.Numerics;
using Engine;

namespace BobbleRally;

// Explosive props have a fuse. Their blast lasts for a moment, and pushes only the vehicle and the props of its own lane.
public sealed partial class PropObject
{
    private const float k_deepness = 1.4f, k_nearest = 3;       // the blast comes from below, and is never stronger than at this distance
    private const float k_smoke = 1.2f;                         // seconds until the smoke can be removed

    internal bool m_explodes;

    /// <summary>Set only for the player's copy.</summary>
    internal bool m_explosionKillsPlayer;
    internal float m_killRange = 1;

    internal float m_fuseTimer = 2;
    internal float m_blastRadius = 10, m_blastForce = 1200, m_blastDuration = 0.1f;

    /// <summary>The template of the explosion's particles.</summary>
    internal string m_explosionEffect = "";

    /// <summary>The models before and after the fuse has been lit.</summary>
    internal SceneObject? m_cold, m_lit;

    private CollisionDetector? m_collisionDetector;
    private RadialForce? m_pointEffector;
    private SceneObject? m_deathTrigger, m_explosionEffectInstance;
    private bool m_triggered, m_exploded;
    private float m_fuseTime = -1, m_explodeTime = -1;

    private void SetUpBlast(Body master)
    {
        m_collisionDetector = master.Owner.Add<CollisionDetector>();
        var layers = World.Physics.Layers;
        m_pointEffector = AddZone("PointEffector", m_blastRadius).Add<RadialForce>();
        m_pointEffector.Layers = layers[CollisionLayers.Only(Side)] | layers[CollisionLayers.Near(Side)] | layers[CollisionLayers.Far(Side)];
        m_pointEffector.IsByMass = true;
        m_pointEffector.Nearest = k_nearest;
        m_pointEffector.Centre = new Vector2(0, -k_deepness);
        if (m_explosionKillsPlayer && PlayerType == Truck.PlayerType.Player)
        {
            m_deathTrigger = AddZone("DeathTrigger", m_killRange);
            m_deathTrigger.Tag = Tags.k_explosionDeathTrigger;
        }
        if (World.Templates.Find(m_explosionEffect) is { } effect) m_explosionEffectInstance = World.Create(effect, Owner.Parent);
        ResetFuse();
    }

    private SceneObject AddZone(string name, float radius)
    {
        var zone = World.Create(name, zone =>
        {
            zone.Layer = CollisionLayers.Only(Side);
            var area = zone.Add<CircleCollider>();
            area.Radius = radius;
            area.IsTrigger = true;
        }, Owner);
        zone.SetActive(false);
        return zone;
    }

    internal bool IsLit => m_triggered;

    internal bool HasBurst => m_exploded;

    /// <summary>Seconds until the explosion, or null while the fuse isn't burning.</summary>
    internal float? FuseLeft => m_triggered && !m_exploded ? m_fuseTime : null;

    /// <summary>Makes the prop explode at once, or after this many seconds.</summary>
    internal void Burst(float wait = 0)
    {
        LightFuse();
        m_fuseTime = MathF.Min(m_fuseTime, wait);
    }

    internal void LightFuse()
    {
        if (m_triggered) return;
        m_triggered = true;
        m_fuseTime = m_fuseTimer;
        if (m_explodes && m_powder == null) m_showEnd = Time.Now + m_fuseTimer + k_smoke;
        ShowFuse();
    }

    private void BurnFuse(float seconds)
    {
        if (m_collisionDetector is { Contact: true }) LightFuse();
        if (!m_triggered) return;
        if (!m_exploded)
        {
            if (m_fuseTime > 0) m_fuseTime -= seconds;
            if (m_fuseTime <= 0) Explode(m_master!);
        }
        else if (m_explodeTime > 0)
        {
            m_explodeTime -= seconds;
            ShowBlast(m_explodeTime > 0);
        }
    }

    private void Explode(Body master)
    {
        var place = master.Owner.Position;
        if (m_explosionEffectInstance.IsAlive())
        {
            m_explosionEffectInstance.Position = place;
            m_explosionEffectInstance.Get<ParticleSystem>()?.Play();
        }
        m_audio?.Play();
        master.Owner.SetActive(false);
        m_pointEffector!.Owner.Position = place;
        if (m_deathTrigger != null) m_deathTrigger.Position = place;
        m_exploded = true;
        m_explodeTime = m_blastDuration;
        m_powder?.LightNext();
    }

    private void ResetFuse()
    {
        m_triggered = false;
        m_exploded = false;
        m_fuseTime = -1;
        m_explodeTime = -1;
        m_master!.Owner.SetActive(true);
        if (!m_explodes) return;
        ShowBlast(false);
        ShowFuse();
        if (!m_explosionEffectInstance.IsAlive()) return;
        m_explosionEffectInstance.Get<ParticleSystem>()?.Stop();
        m_explosionEffectInstance.Get<ParticleSystem>()?.Clear();
    }

    private void ShowBlast(bool isOn)
    {
        m_pointEffector?.Owner.SetActive(isOn);
        m_deathTrigger?.SetActive(isOn);
    }

    private void ShowFuse()
    {
        m_cold?.SetActive(!m_triggered);
        m_lit?.SetActive(m_triggered);
    }
}
