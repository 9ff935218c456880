using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TouchLook
{
    // The followed point stays on the track, so that the player doesn't see where the world ends.
    private const float k_first = -5, k_beforeEnd = 8;

    /// <summary>The camera doesn't sink with a vehicle that falls into a river: below there are only walls.</summary>
    private const float k_overWater = 1.5f;

    /// <summary>How far the followed point may sink below the ground.</summary>
    internal float m_maxHillPenetration = 2;

    private TruckController? m_truckController;
    private SceneObject? m_target;

    /// <summary>Each vehicle registers itself on its first frame.</summary>
    internal void Register(TruckController truck)
    {
        if (truck.IsPlayer) m_truckControllerPlayer = truck;
        else m_truckControllerOpponent = truck;
        truck.m_touchLook = this;
    }

    /// <summary>With both vehicles dead, the last choice stays.</summary>
    public void UpdateTrackingTarget()
    {
        bool hasPlayer = m_truckControllerPlayer.IsAlive(), hasOpponent = m_truckControllerOpponent.IsAlive();
        if (!hasPlayer && !hasOpponent) return;
        if (hasPlayer && hasOpponent)
        {
            if (!m_truckControllerPlayer!.IsDead || !m_truckControllerOpponent!.IsDead) SetTrackingTarget(WantsOpponent());
        }
        else SetTrackingTarget(hasOpponent);
    }

    public void SetTrackingTarget(bool trackOpponent)
    {
        m_truckController = trackOpponent ? m_truckControllerOpponent : m_truckControllerPlayer;
        m_target = m_truckController?.m_artShell;
    }

    private bool WantsOpponent()
    {
        var player = m_truckControllerPlayer!;
        var opponent = m_truckControllerOpponent!;
        bool isAhead = opponent.PlayerPosition > player.PlayerPosition;
        return m_trackingMode switch
        {
            TrackingMode.TrackOpponent => true,
            TrackingMode.TrackLeader => isAhead,
            TrackingMode.TrackLeaderUnlessDead => isAhead && !opponent.IsDead,
            TrackingMode.TrackPlayerUnlessDead => player.IsDead,
            _ => false,
        };
    }

    /// <summary>The place where the last physics step left it.</summary>
    private Vector3 FindFixedPoint(TruckController truck) =>
        Complete(truck, FindWreck(truck, inFrame: false) ?? (truck.RigidBodyNear.Position + truck.RigidBodyFar.Position) / 2);

    /// <summary>The place where this frame shows it.</summary>
    private Vector3 FindPoint(TruckController truck) =>
        Complete(truck, FindWreck(truck, inFrame: true) ?? new Vector2(m_target!.Position.X, m_target.Position.Y));

    private Vector3 Complete(TruckController truck, Vector2 place)
    {
        float depth = (truck.TransformNear!.Position.Z + truck.TransformFar!.Position.Z) / 2;
        return new Vector3(KeepOnTrack(place), depth) + TurnedOffset;
    }

    private Vector3 TurnedOffset => m_target.IsAlive() ? Vector3.Transform(m_targetOffset, m_target.Pose.Rotation) : Vector3.Zero;

    /// <summary>The middle between the pieces of a dead vehicle. What fell into a ravine counts where it fell.</summary>
    private static Vector2? FindWreck(TruckController truck, bool inFrame)
    {
        if (!truck.IsDead || truck.DebrisGroundDetectors.Count == 0) return null;
        var sum = Vector2.Zero;
        foreach (var piece in truck.DebrisGroundDetectors)
        {
            bool hasFallen = piece.HasTouchedRavineDeathTrigger && piece.RavineDeathTriggeredPosition != Vector2.Zero;
            var shown = piece.Owner.Position;
            sum += hasFallen ? piece.RavineDeathTriggeredPosition : inFrame ? new Vector2(shown.X, shown.Y) : piece.Rbody!.Position;
        }
        return sum / truck.DebrisGroundDetectors.Count;
    }

    private Vector2 KeepOnTrack(Vector2 place)
    {
        if (Game.Course is not { HillCurveCombined: { Keys.Count: > 0 } ground } course) return place;
        return new Vector2(
            Math.Clamp(place.X, k_first, MathF.Max(ground.Keys[^1].Time - k_beforeEnd, k_first)),
            MathF.Max(place.Y, MathF.Max(ground.At(place.X) - m_maxHillPenetration, course.WaterAt(place.X) + k_overWater ?? float.NegativeInfinity)));
    }
}
