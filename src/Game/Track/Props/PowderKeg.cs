using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A keg that catches fire when the vehicle is about two seconds away, or when a near vehicle brakes. The fuse burns for longer than that: if the
/// player brakes, the keg explodes ahead of the vehicle; if not, the vehicle drives into it and sets it off.
/// </summary>
internal sealed class PowderKeg : Component
{
    private const float k_seconds = 2.4f, k_least = 16, k_sight = 75;

    // A vehicle that was faster than k_pace has braked once its speed falls below the share k_braked. Its speed is first measured within the
    // stretch k_entry, where it comes into sight.
    private const float k_pace = 8, k_braked = 0.35f, k_entry = 8;
    private const float k_height = 500;

    // A vehicle within k_reach sets the keg off, and within k_killed the explosion is deadly. So a vehicle that has stopped outside is safe.
    private const float k_reach = 2.2f, k_killed = 2;
    private const float k_fuse = 3.4f;
    private const float k_near = 5, k_spark = 0.05f;
    private const float k_size = 1.7f;

    // The sign stands as far before the powder as other signs before their obstacles, but always on the level road that leads to it, and so near that
    // it is still in the picture when the powder comes in: who sees nothing behind the sign presses the gas again.
    private const float k_nearestSign = 45;
    internal const float k_furthestSign = 54;

    private const float k_volume = 0.4f;                    // soft, as many explode at once, and only the player's own crash should be louder

    private PropObject m_keg = null!;
    private CircleCollider m_reach = null!;
    private SceneObject m_sign = null!;
    private AudioSource m_hiss = null!;
    private float m_fastest;

    /// <summary>The distance to the first keg of its row, with which it catches fire. Only the first keg has a warning sign.</summary>
    public float First
    {
        get;
        set
        {
            field = value;
            m_sign.SetActive(value == 0);
        }
    }

    public static void Build(SceneObject prop)
    {
        var keg = PropTemplates.BuildBomb(prop, "bombfire", PropEffects.k_fire, "bomb-fire");
        prop.Require<AudioSource>().Volume = k_volume;
        keg.m_static = true;
        keg.m_explosionKillsPlayer = true;
        keg.m_killRange = k_killed;
        keg.m_fuseTimer = k_fuse;
        keg.m_blastRadius = k_killed;
        keg.m_extendActivateRange = k_sight / 2;
        prop.World.Create("Sight", sight =>
        {
            sight.Layer = prop.Layer;
            sight.Add<Body>().Motion = BodyMotion.Static;
            var road = sight.Add<BoxCollider>();
            var reach = sight.Add<CircleCollider>();
            road.Size = new Vector2(k_sight, k_height);
            road.Offset = new Vector2(-k_sight / 2, 0);
            road.IsTrigger = true;
            reach.Radius = k_reach;
            reach.IsTrigger = true;
            var powder = sight.Add<PowderKeg>();
            powder.m_keg = keg;
            powder.m_reach = reach;
            (powder.m_hiss = sight.AddNearSound("fuse")).Loops = true;
            powder.m_sign = WorldLook.AddTo(sight, StopLamps.k_sign, Pose.At(-k_nearestSign, 0, Course.k_lane));
            powder.m_sign.Require<ModelView>().Look = Look.Reflecting;
            StopLamps.AddTo(powder.m_sign);
            keg.m_powder = powder;
        }, prop);
        foreach (var look in new[] { keg.m_cold!, keg.m_lit! }) look.LocalPose = Pose.At(0, 0.6f) with { Scale = new Vector3(k_size) };
        PropEffects.AddSparks(keg.m_lit!, new Vector3(0.4f, 0.9f, 0));
    }

    /// <param name="speed">Of the player's vehicle.</param>
    public void PlaceSign(float speed) => m_sign.LocalPose = Pose.At(-WayFromSign(speed), 0, Course.k_lane);

    /// <summary>To the first keg of a row.</summary>
    internal static float WayFromSign(float speed) => Math.Clamp(WarningSign.k_seconds * speed, k_nearestSign, k_furthestSign);

    /// <summary>Makes the neighbours explode, too. This runs along the row faster than any vehicle.</summary>
    public void LightNext()
    {
        m_hiss.Stop();
        foreach (var other in World.FindAll<PowderKeg>().Cast<PowderKeg>())
            if (other != this && MathF.Abs(other.Owner.Position.X - Owner.Position.X) < k_near) other.m_keg.Burst(k_spark);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        var vehicle = overlap.Other.Body;
        float way = Owner.Position.X + First - vehicle.Position.X;
        if (overlap.Own == m_reach) m_keg.Burst();
        else if (!m_keg.IsLit && (way < MathF.Max(k_seconds * vehicle.Velocity.X, k_least) || HasBraked(vehicle.Velocity.X, way))) Light();
    }

    private bool HasBraked(float speed, float way)
    {
        m_fastest = way > k_sight - k_entry ? speed : MathF.Max(m_fastest, speed);
        return m_fastest > k_pace && speed < k_braked * m_fastest;
    }

    private void Light()
    {
        m_keg.LightFuse();
        if (First == 0) m_hiss.Play();
    }
}
