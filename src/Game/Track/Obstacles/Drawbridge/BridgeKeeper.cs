using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Sleeps beside a drawbridge, and looks up while it swings. If it is up, the keeper lets it down as soon as somebody in sight brakes: who does so early
/// hardly has to wait.
/// </summary>
internal sealed class BridgeKeeper : Component
{
    /// <summary>So far before the bridge, the keeper sees vehicles.</summary>
    public const float k_sight = Track.k_stopSight;

    private const float k_height = 500;

    private SceneObject m_asleep = null!, m_awake = null!;

    public bool HasSeenBraking { get; private set; }

    public static BridgeKeeper AddTo(SceneObject half, TrackTheme theme)
    {
        var keeper = half.World.Create("Keeper", half);
        keeper.Layer = half.Layer;
        keeper.Add<Body>().Motion = BodyMotion.Static;
        var sight = keeper.Add<BoxCollider>();
        sight.Size = new Vector2(k_sight, k_height);
        sight.Offset = new Vector2(-k_sight / 2, 0);
        sight.IsTrigger = true;
        var beside = Pose.At(0, 0, 2.6f);
        var it = keeper.Add<BridgeKeeper>();
        it.m_asleep = theme.AddModel(keeper, "keeperasleep", beside).Owner;
        it.m_awake = theme.AddModel(keeper, "keeperawake", beside).Owner;
        return it;
    }

    /// <summary>On the bank before the bridge, or behind the far half of one.</summary>
    /// <param name="x">From the beginning of the bridge.</param>
    public void StandAt(float x)
    {
        foreach (var look in (ReadOnlySpan<SceneObject>)[m_asleep, m_awake]) look.LocalPosition = look.LocalPosition with { X = x };
    }

    public void Wake(bool isAwake)
    {
        m_asleep.SetActive(!isAwake);
        m_awake.SetActive(isAwake);
    }

    protected override void OnEnabled() => HasSeenBraking = false;

    protected override void OnTrigger(in Overlap overlap) =>
        HasSeenBraking = HasSeenBraking || overlap.Other.Owner.FindAbove<TruckController>() is { IsBraking: true };
}
