namespace BobbleRally.Studio;

/// <summary>How a vehicle lies in the air.</summary>
/// <param name="Angle">Against the slope on which it will land.</param>
/// <param name="FromGround">The pedal that has been held since it left the ground, if any: it turns the vehicle gently.</param>
/// <param name="Slope">On which it will land.</param>
/// <param name="AirTime">Since it left the ground; beyond any flight when the driver has changed the pedal since.</param>
internal record struct Attitude(float Angle, float Slope, float Spin, Pedal FromGround, float AirTime);

/// <summary>
/// Finds out which pedals bring a flying vehicle down on its wheels, with the gas on when they touch the ground. For an ordinary driver that is enough; the
/// better the driver, the more exactly the wheels have to meet the ground, and the less the gas matters.
/// </summary>
internal sealed class Balance(TruckController truck, Power power, float clumsiness)
{
    private const float k_reaction = 0.15f, k_step = 0.05f, k_shortest = 0.1f, k_longer = 1.6f;

    // All in degrees of a bad landing.
    private const float k_fair = 20, k_withoutGas = 8, k_letGo = 0.5f, k_spin = 0.05f;
    private const float k_ordinary = 0.35f;     // a driver who is clumsier than that doesn't notice more

    private static readonly Pedal[] s_pedals = [Pedal.Gas, Pedal.None, Pedal.Brake];

    private readonly bool m_isSwapped = truck.World.Find<GameSettings>() is { InvertedControls: true };
    private readonly float m_leniency = MathF.Min(clumsiness / k_ordinary, 1);

    /// <summary>The first step of the best way down, which has at most two.</summary>
    /// <param name="hands">What they will do until this decision reaches them.</param>
    public Pedal Choose(Attitude now, Pedal held, Queue<(float When, Pedal Pedal)> hands, float time, float seconds)
    {
        float reaction = MathF.Min(k_reaction, seconds), left = seconds - reaction;
        WaitForHands(ref now, held, hands, time, time + reaction);
        var best = Pedal.Gas;
        float least = float.MaxValue;
        foreach (var first in s_pedals)
            for (float change = MathF.Min(k_shortest, left); ; change = MathF.Min(change * k_longer, left))
            {
                foreach (var then in s_pedals)
                    if (CostOf(now, first, change, then, left) is var cost && cost < least)
                    {
                        best = first;
                        least = cost;
                    }
                if (change >= left) break;
            }
        return best;
    }

    private void WaitForHands(ref Attitude attitude, Pedal held, Queue<(float When, Pedal Pedal)> hands, float time, float until)
    {
        foreach (var (when, pedal) in hands)
        {
            if (when >= until) break;
            Turn(ref attitude, held, when - time);
            held = pedal;
            time = MathF.Max(when, time);
        }
        Turn(ref attitude, held, until - time);
    }

    private float CostOf(Attitude attitude, Pedal first, float change, Pedal then, float seconds)
    {
        Turn(ref attitude, first, change);
        Turn(ref attitude, then, seconds - change);
        bool landsWithGas = (change < seconds ? then : first) == Pedal.Gas;
        return MathF.Max(MathF.Abs(MathF.IEEERemainder(attitude.Angle, 360)) - k_fair * m_leniency, 0) + MathF.Abs(attitude.Spin) * k_spin
            + (landsWithGas ? 0 : k_withoutGas * m_leniency) + (first == Pedal.Gas ? 0 : k_letGo);
    }

    private void Turn(ref Attitude attitude, Pedal pedal, float seconds)
    {
        if (pedal != attitude.FromGround)
        {
            attitude.FromGround = attitude.FromGround == Pedal.None && attitude.AirTime < AirPedals.k_leaving ? pedal : Pedal.None;
            attitude.AirTime = float.MaxValue;
        }
        int pressed = pedal == Pedal.Gas ? 1 : pedal == Pedal.Brake ? -1 : 0, held = pedal == attitude.FromGround ? pressed : 0;
        int turn = m_isSwapped ? -pressed : pressed;
        float damping = truck.AirControl.DampingOf(turn, held, truck.RigidBodyNear.Velocity.Length(), attitude.AirTime);
        float settling = truck.m_settling / truck.m_midAirTorque * power.Turn;
        attitude.AirTime += seconds;
        for (; seconds > 0; seconds -= k_step)
        {
            float step = MathF.Min(seconds, k_step);
            if (turn == 0) attitude.Spin -= settling * AirControl.LeanOf(attitude.Angle + attitude.Slope) * step;
            else if (turn * attitude.Spin < truck.m_midAirMaxRotate) attitude.Spin += turn * power.Turn * step;
            attitude.Spin /= 1 + damping * step;
            attitude.Angle += attitude.Spin * step;
        }
    }
}
