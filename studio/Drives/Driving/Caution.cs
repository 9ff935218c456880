using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Balls that swing, powder that burns and bridges that are up: the driver stops out of their reach, and goes when the way is free. Who has been here
/// before comes just in time instead. Behind a red sign, the driver can always stop within half of what the picture shows.
/// </summary>
internal sealed class Caution
{
    private const float k_sight = 45, k_sightOfBridges = 70, k_braking = 8, k_beforeBridge = 8, k_flat = 5, k_height = 4, k_warned = 120;
    private const float k_beforePowder = 7, k_careful = 12, k_blast = 0.15f, k_nose = 2.5f, k_walk = 1;
    private const float k_hands = 0.2f, k_slowHands = 0.3f;         // seconds
    private const float k_step = 0.05f, k_horizon = 3;
    private const float k_rope = 8, k_hinge = 9.9f, k_gravity = 9.81f;
    private const float k_high = 5.6f, k_near = 4;          // of the ball's middle: above the road, and from the vehicle's

    private readonly List<WreckingBallSection> m_balls;
    private readonly List<DrawBridgeSection> m_bridges;
    private readonly List<PropObject> m_kegs;
    private readonly List<StopLamps> m_stops;
    private readonly Eyes m_eyes;
    private readonly Power m_power;
    private readonly float m_clumsiness;

    public Caution(Level level, bool isPlayer, Power power, float clumsiness, Eyes eyes)
    {
        m_eyes = eyes;
        string side = CollisionLayers.Only(isPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent);
        m_power = power;
        m_clumsiness = clumsiness;
        m_balls = [.. level.Track.FindAssets<WreckingBallSection>().Where(ball => ball.m_wreckingBall.Owner.Layer == side)];
        m_bridges = [.. level.Track.FindAssets<DrawBridgeSection>().Where(bridge => bridge.m_section.IsGate && DeckOf(bridge).Layer == side)];
        m_kegs = [.. level.Track.FindAssets<PropObject>().Where(keg => keg.m_powder != null && (keg.PlayerType == Truck.PlayerType.Player) == isPlayer)];
        m_stops = [.. level.Track.FindAssets<StopLamps>()];
    }

    /// <summary>From now on, only balls count.</summary>
    public void OverlookStops()
    {
        m_bridges.Clear();
        m_kegs.Clear();
        m_stops.Clear();
    }

    /// <summary>None when nothing is in the way.</summary>
    public Pedal? Choose(float x, float speed)
    {
        foreach (var bridge in m_bridges)
            if (bridge.Owner.Position.X is var bank && bank > x)
            {
                if (bridge.SecondsToClose > 0 && bank - x < BridgeKeeper.k_sight && m_eyes.Remembers(bank)) return TimeBridge(bridge, x, speed);
                if (bank - x < k_sightOfBridges && MathF.Abs(DeckOf(bridge).LocalPose.Angle) > k_flat && m_eyes.Knows(bridge, bank, PlacesOf(bridge)))
                    return StopWithin(bank - x - k_beforeBridge, speed);
            }
        foreach (var ball in m_balls)
            if (ball.m_wreckingBall.Motion == Engine.BodyMotion.Dynamic && ball.m_wreckingBall.Position.X - x is > -k_rope and < k_sight
                && m_eyes.Knows(ball, ball.Owner.Position.X, new Vector3(ball.m_wreckingBall.Position, -Course.k_lane)))
                return Pass(ball, x, speed);
        foreach (var keg in m_kegs)
            if (keg.PositionX > x && keg.FuseLeft is { } left && m_eyes.Knows(keg, keg.PositionX, keg.Owner.Position))
                return WaitFor(keg.PositionX - k_beforePowder - k_careful * m_clumsiness, left + k_blast, x, speed);
        foreach (var stop in m_stops)
            if (stop.Owner.IsActive && stop.Owner.Position.X - x is > -k_sightOfBridges and < k_sightOfBridges && ReasonOf(stop) is { } reason && reason > x
                && m_eyes.Knows(stop, stop.Owner.Position.X, stop.Owner.Position + k_height * Vector3.UnitY)
                && StopWithin((MathF.Min(m_eyes.RoadEnd, reason) - x) / 2, speed) is not Pedal.Gas and var careful)
                return careful;
        return null;
    }

    /// <summary>Where it is what the red sign stands for, as long as that is a danger.</summary>
    private float? ReasonOf(StopLamps stop)
    {
        float sign = stop.Owner.Position.X;
        foreach (var bridge in m_bridges)
            if (bridge.Owner.Position.X - sign is > 0 and < k_warned) return bridge.IsInTheWay ? bridge.Owner.Position.X : null;
        foreach (var keg in m_kegs)
            if (keg.PositionX - sign is > 0 and < k_warned) return keg.HasBurst ? null : keg.PositionX;
        return null;
    }

    private static Vector3[] PlacesOf(DrawBridgeSection bridge)
    {
        var hinge = bridge.Owner.Position + new Vector3(DrawBridgeSection.DeckLength(bridge.m_section.m_drawbridgeLength), 0, 0);
        var (y, x) = Exact.SinCos(float.DegreesToRadians(MathF.Abs(DeckOf(bridge).LocalPose.Angle)));
        return [bridge.Owner.Position + Vector3.UnitX, .. Enumerable.Range(1, 5).Select(i => hinge + new Vector3(-x, y, 0) * 5 * i)];
    }

    /// <summary>Rolls on as fast as possible without being there too early. The worse the driver, the more room is left.</summary>
    private Pedal? WaitFor(float place, float seconds, float x, float speed)
    {
        if (!WillReach(place, seconds, x, speed, Pedal.Gas)) return null;
        return WillReach(place, seconds, x, speed, Pedal.None) ? Pedal.Brake : Pedal.None;
    }

    /// <summary>
    /// Who knows a bridge that is up brakes as early as the keeper sees it, and then comes with as much speed as possible when it is down. For that, it is
    /// better to brake first than to roll. The hands need a moment to change the pedal.
    /// </summary>
    private Pedal? TimeBridge(DrawBridgeSection bridge, float x, float speed)
    {
        if (!bridge.IsTriggered) return Pedal.Brake;
        float place = bridge.Owner.Position.X - k_nose - k_careful * m_clumsiness, hands = k_hands + k_slowHands * m_clumsiness;
        Roll(ref x, ref speed, Pedal.Brake, hands);
        return !WillReach(place, bridge.SecondsToClose - hands, x, speed, Pedal.Gas) ? null : speed > k_walk ? Pedal.Brake : Pedal.None;
    }

    private void Roll(ref float x, ref float speed, Pedal pedal, float seconds)
    {
        for (; seconds > 0; seconds -= k_step)
        {
            speed = MathF.Max(speed + m_power.Gain(pedal, speed) * k_step, 0);
            x += speed * k_step;
        }
    }

    private bool WillReach(float place, float seconds, float x, float speed, Pedal pedal)
    {
        Roll(ref x, ref speed, pedal, seconds);
        return x > place;
    }

    private static Engine.SceneObject DeckOf(DrawBridgeSection bridge) => bridge.m_decks[(int)bridge.m_section.m_drawbridgeLength];

    private static Pedal StopWithin(float way, float speed)
    {
        float bearable = MathF.Sqrt(2 * k_braking * MathF.Max(way, 0));
        return speed > bearable + 0.5f ? Pedal.Brake : speed < bearable - 1 ? Pedal.Gas : Pedal.None;
    }

    private Pedal? Pass(WreckingBallSection ball, float x, float speed)
    {
        foreach (var pedal in (ReadOnlySpan<Pedal>)[Pedal.Gas, Pedal.None, Pedal.Brake])
            if (!Meets(ball, x, speed, pedal)) return pedal == Pedal.Gas ? null : pedal;
        return null;        // too late: on, and quickly
    }

    private bool Meets(WreckingBallSection ball, float x, float speed, Pedal pedal)
    {
        float hinge = ball.m_wreckingBall.Position.X;
        float angle = float.DegreesToRadians(ball.m_wreckingBall.Angle), spin = float.DegreesToRadians(ball.m_wreckingBall.AngularVelocity);
        for (float time = 0; time < k_horizon; time += k_step)
        {
            speed = MathF.Max(speed + m_power.Gain(pedal, speed) * k_step, 0);
            x += speed * k_step;
            spin -= k_gravity / k_rope * Exact.Sin(angle) * k_step;
            angle += spin * k_step;
            var place = new Vector2(hinge + k_rope * Exact.Sin(angle), k_hinge - k_rope * Exact.Cos(angle));
            if (place.Y < k_high && MathF.Abs(place.X - x) < k_near) return true;
        }
        return false;
    }
}
