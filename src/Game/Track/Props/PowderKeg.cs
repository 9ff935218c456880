using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// It catches fire two seconds before a vehicle would be there, however fast that is, and burns for longer than that. So whoever brakes sees
/// it burst before him, and whoever drives on sets it off himself.
/// </summary>
internal sealed class PowderKeg : Component
{
    private const float k_seconds = 2.4f, k_least = 16, k_sight = 75;
    private const float k_height = 500;
    private const float k_reach = 2.2f, k_killed = 2;       // who has stopped outside of the one is safe from the other
    private const float k_fuse = 3.4f;
    private const float k_near = 5, k_spark = 0.05f;

    private PropObject m_keg = null!;
    private CircleCollider m_reach = null!;

    /// <summary>From it to the first keg of its row: they all burn and burst together.</summary>
    internal float m_first;

    public static void Build(SceneObject prop)
    {
        var keg = PropTemplates.BuildBomb(prop, "bombfire", PropEffects.k_fire, "bomb-fire");
        (keg.m_static, keg.m_explosionKillsPlayer, keg.m_killRange) = (true, true, k_killed);
        (keg.m_fuseTimer, keg.m_blastRadius) = (k_fuse, k_killed);
        prop.World.Create("Sight", sight =>
        {
            sight.Layer = prop.Layer;
            sight.Add<Body>().Motion = BodyMotion.Static;
            var (road, reach) = (sight.Add<BoxCollider>(), sight.Add<CircleCollider>());
            (road.Size, road.Offset, road.IsTrigger) = (new Vector2(k_sight, k_height), new Vector2(-k_sight / 2, 0), true);
            (reach.Radius, reach.IsTrigger) = (k_reach, true);
            var powder = sight.Add<PowderKeg>();
            (powder.m_keg, powder.m_reach) = (keg, reach);
            keg.m_powder = powder;
        }, prop);
    }

    /// <summary>A keg that bursts sets off the next ones, faster than any vehicle drives.</summary>
    public void LightNext()
    {
        foreach (var other in World.FindAll<PowderKeg>().Cast<PowderKeg>())
            if (other != this && other.m_keg.PlayerType == m_keg.PlayerType && MathF.Abs(other.Owner.Position.X - Owner.Position.X) < k_near) other.m_keg.Burst(k_spark);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        var vehicle = overlap.Other.Body;
        float way = Owner.Position.X + m_first - vehicle.Position.X;
        if (overlap.Own == m_reach) m_keg.Burst();
        else if (way < MathF.Max(k_seconds * vehicle.Velocity.X, k_least)) m_keg.LightFuse();
    }
}
