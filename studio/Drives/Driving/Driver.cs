using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Looks ahead, holds back before a crest that would throw the vehicle too hard, and brings it down on its wheels. A beginner looks
/// no further than the bonnet, judges speed badly, and reacts late: a pedal that is pressed stays pressed into the air.
/// Now and then a beginner only watches, and the hands let go or go on with what they do.
/// </summary>
internal sealed class Driver
{
    private const float k_action = 0.3f, k_pause = 0.1f;        // seconds
    private const float k_lapses = 0.5f;                        // a second
    private const float k_beginner = 0.7f;                      // a clumsier driver doesn't know what pedals do in the air
    private const float k_sinking = -0.6f, k_rising = 1.5f;     // on a lift the driver waits
    private const float k_charging = 1.2f, k_braking = 4;       // seconds on a catapult's plate, and how hard the driver brakes there
    private const float k_patience = 3.5f, k_backing = 1.4f, k_runUp = 3;

    private readonly TruckController m_truck;
    private readonly Eyes m_eyes;
    private readonly Survey m_survey;
    private readonly Outlook m_outlook;
    private readonly Balance m_balance;
    private readonly Caution m_caution;
    private readonly SeededRandom m_moods;
    private readonly Queue<(float When, Pedal Pedal)> m_hands = [];
    private readonly float m_clumsiness, m_bearable, m_mostLift, m_mostDip, m_horizon;
    private readonly AirHabit m_habit;

    private float m_time, m_looksAgain, m_furthest, m_sinceProgress, m_misjudged, m_charged;
    private float m_letsGoAt;       // in this flight
    private Pedal m_meant;          // which the hands may not have done yet

    /// <param name="skill">From 0 to 1.</param>
    /// <param name="nerve">From 0 to 1: how hard a landing the driver risks for speed.</param>
    /// <param name="known">How far the driver has been on this track before.</param>
    public Driver(
        Level level, TruckController truck, Power power, float skill = 1, float nerve = 0.5f, ulong seed = 1, AirHabit habit = AirHabit.Balances,
        float known = Eyes.k_everything)
    {
        m_habit = skill <= 1 - k_beginner ? AirHabit.ChangesNothing : habit;
        m_truck = truck;
        m_eyes = new Eyes(level, truck, known);
        m_survey = new Survey(level, truck.IsPlayer, m_eyes);
        m_clumsiness = 1 - skill;
        m_moods = new SeededRandom(seed);
        m_balance = new Balance(truck, power, m_clumsiness);
        m_caution = new Caution(level, truck.IsPlayer, power, m_clumsiness, m_eyes);
        m_outlook = new Outlook(m_survey, power);
        // A good driver knows that a hard landing on the wheels costs less than a slow jump.
        m_bearable = Exact.Lerp(2, 12, nerve) * (1 + 2 * skill);
        m_mostLift = 28 + 22 * m_clumsiness;
        m_mostDip = 10 + 8 * m_clumsiness;
        m_horizon = Exact.Lerp(3.5f, 0.3f, m_clumsiness);
    }

    /// <summary>Brakes for no red sign, nor for what it stands for.</summary>
    public void OverlookStops() => m_caution.OverlookStops();

    public void Drive()
    {
        m_time += World.FrameSeconds;
        if (m_truck.AreWheelsGrounded) m_letsGoAt = 0;
        if (m_time >= m_looksAgain) Look();
        while (m_hands.TryPeek(out var next) && next.When <= m_time)
        {
            m_hands.Dequeue();
            m_truck.Press(next.Pedal);
        }
    }

    /// <summary>What the driver decides now, the hands do a little later.</summary>
    private void Look()
    {
        m_eyes.Look();
        bool isLost = m_moods.Share() < k_lapses * m_clumsiness * m_clumsiness * k_pause;
        m_looksAgain = m_time + (isLost ? m_moods.Between(0.5f, 1.5f) : k_pause);
        m_misjudged = Exact.Lerp(m_misjudged, m_moods.Between(-1, 1) * m_clumsiness, 0.1f);
        var pedal = isLost && m_moods.Share() < 0.5f ? Pedal.None : Choose();
        m_meant = pedal;
        m_hands.Enqueue((m_time + m_moods.Between(0.1f, 0.2f) + 0.3f * m_clumsiness, pedal));
    }

    private Pedal Choose()
    {
        var body = m_truck.RigidBodyNear;
        if (m_survey.IsLoop(body.Position.X)) return Pedal.Gas;
        if (m_survey.IsLift(body.Position.X)) return body.Velocity.Y < k_sinking ? Pedal.None : Pedal.Gas;
        if (m_survey.TopOfSwitchback(body.Position.X) is { } top) return GoDown(top - body.Position.Y, body.Velocity.X);
        if (m_survey.IsLadle(body.Position.X) && m_truck.AreWheelsGrounded) return body.Velocity.Y > k_rising ? Pedal.None : Pedal.Gas;
        if (m_survey.WayToPlate(body.Position.X) is not { } way) m_charged = 0;
        else if (m_charged < k_charging && m_clumsiness < k_beginner) return StandOnPlate(way, body.Velocity.X);
        if (!m_truck.AreWheelsGrounded) return Fly(body);
        var (height, slope) = m_survey.StandAt(body.Position.X);
        float lift = MathF.IEEERemainder(body.Angle + body.AngularVelocity * 0.2f - float.RadiansToDegrees(Exact.Atan(slope)), 360);
        if (m_caution.Choose(body.Position.X, body.Velocity.X) is { } careful) return careful == Pedal.Brake && lift < -m_mostDip ? Pedal.None : careful;
        if (lift > m_mostLift && !m_truck.StandsInFront) return Pedal.None;
        return TakeRunUp(body) ?? Decide(new Ride(body.Position with { Y = height }, body.Velocity * (1 + m_misjudged), IsFlying: false));
    }

    /// <summary>Forwards, backwards off the middle ramp, and forwards again. Nobody speeds up towards the wall.</summary>
    private Pedal GoDown(float below, float speed)
    {
        const float Middle = 3, Lower = 11, Careful = -4, Brisk = 10;
        if (!m_truck.AreWheelsGrounded || below < Middle && speed > Brisk) return Pedal.None;
        return below is < Middle or > Lower ? Pedal.Gas : speed > Careful ? Pedal.Brake : Pedal.None;
    }

    private Pedal StandOnPlate(float way, float speed)
    {
        const float Near = 1.5f, Slow = 2.5f;
        if (way < Near && speed < Slow) m_charged += k_pause;
        float bearable = way < Near ? 0 : MathF.Sqrt(2 * k_braking * way);
        return speed > bearable + 0.5f ? Pedal.Brake : speed < bearable - 1 ? Pedal.Gas : Pedal.None;
    }

    /// <summary>The fastest way that ends well, or else the least painful.</summary>
    private Pedal Decide(in Ride ride)
    {
        var best = Pedal.Gas;
        float least = float.MaxValue;
        foreach (var pedal in (ReadOnlySpan<Pedal>)[Pedal.Gas, Pedal.None, Pedal.Brake])
        {
            float risk = m_outlook.RiskOf(ride, pedal, k_action, m_horizon);
            if (risk < m_bearable) return pedal;
            if (risk < least)
            {
                best = pedal;
                least = risk;
            }
        }
        return best;
    }

    private Pedal Held => m_truck.FindPressed();
    private Pedal FromGround => m_truck.AirControl.Pedals.HeldFromGround switch { > 0 => Pedal.Gas, < 0 => Pedal.Brake, _ => Pedal.None };

    private Pedal Fly(Body body) => m_habit switch
    {
        AirHabit.Balances => Balance(body),
        AirHabit.LetsGo => Pedal.None,
        AirHabit.LetsGoLate => LetGoLate(),
        _ => m_meant,
    };

    private Pedal LetGoLate()
    {
        if (m_letsGoAt == 0) m_letsGoAt = m_time + m_moods.Between(0.6f, 1.4f);
        return m_time < m_letsGoAt ? m_meant : Pedal.None;
    }

    /// <summary>Of all that the pedals could do until the vehicle lands, the first step of what brings it down best.</summary>
    private Pedal Balance(Body body)
    {
        var flight = new Ride(body.Position - new Vector2(0, m_truck.m_spawnHeight), body.Velocity, IsFlying: true);
        var (slope, seconds) = m_outlook.LandingOf(flight);
        float steepness = float.RadiansToDegrees(Exact.Atan(slope));
        float airTime = m_truck.AirControl.Pedals.HasChanged ? float.MaxValue : m_truck.AirControl.Pedals.AirTime;
        var attitude = new Attitude(body.Angle - steepness, steepness, body.AngularVelocity, FromGround, airTime);
        return m_balance.Choose(attitude, Held, m_hands, m_time, seconds);
    }

    /// <summary>Where it gets no further, it backs off and comes again with all it has.</summary>
    private Pedal? TakeRunUp(Body body)
    {
        m_sinceProgress += World.FrameSeconds;
        if (body.Position.X > m_furthest + 1)
        {
            m_furthest = body.Position.X;
            m_sinceProgress = MathF.Min(m_sinceProgress, 0);
        }
        if (m_sinceProgress > k_patience + k_backing) m_sinceProgress = -k_runUp;
        return m_sinceProgress > k_patience ? Pedal.Brake : m_sinceProgress < 0 ? Pedal.Gas : null;
    }
}
