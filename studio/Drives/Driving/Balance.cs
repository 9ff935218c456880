#pragma warning disable
namespace BobbleRally.Studio;

/// <summary>How it lies in the air, from the slope on which it will land.</summary>
/// <param name="FromGround">The pedal that has been held since it left the ground, if any.</param>
internal record struct Attitude(float Angle, float Spin, Pedal FromGround);

/// <summary>What the pedals will make of a vehicle's attitude in the air.</summary>
internal sealed class Balance(TruckController truck, Power power, float reaction)
{
    private static readonly float k_fair = X("X1", 20), k_dead = X("X2", 8), k_steps = 0.05f;
    static float X(string n, float d) => float.Parse(Environment.GetEnvironmentVariable(n) ?? d.ToString());

    public Pedal Choose(in Attitude now, Pedal held, Queue<(float When, Pedal Pedal)> hands, float time0, float seconds)
    {
        var later = now;
        float until = time0 + MathF.Min(reaction, seconds), t = time0;
        foreach (var (when, pedal) in hands)
        {
            if (when >= until) break;
            if (when > t) { Turn(ref later, held, when - t); t = when; }
            held = pedal;
        }
        Turn(ref later, held, until - t);
        float left = MathF.Max(seconds - reaction, 0);
        var (best, least) = (held, float.MaxValue);
        foreach (var first in (ReadOnlySpan<Pedal>)[Pedal.Gas, Pedal.None, Pedal.Brake])
            for (float time = 0.1f; ; time = MathF.Min(time * 1.6f, left))
            {
                foreach (var then in (ReadOnlySpan<Pedal>)[Pedal.Gas, Pedal.None, Pedal.Brake])
                {
                    var attitude = later;
                    Turn(ref attitude, first, MathF.Min(time, left));
                    Turn(ref attitude, then, left - time);
                    var last = time < left ? then : first;
                    float cost = MathF.Max(MathF.Abs(MathF.IEEERemainder(attitude.Angle, 360)) - k_fair, 0) + MathF.Abs(attitude.Spin) * 0.05f
                        + (last == Pedal.Gas ? 0 : k_dead) + (first == Pedal.Gas ? 0 : 0.5f);
                    if (cost < least) (best, least) = (first, cost);
                }
                if (time >= left) break;
            }
        return best;
    }

    private void Turn(ref Attitude attitude, Pedal pedal, float seconds)
    {
        if (pedal != attitude.FromGround) attitude.FromGround = Pedal.None;
        int turn = pedal == Pedal.Gas ? 1 : pedal == Pedal.Brake ? -1 : 0;
        float damping = turn == 0 ? 7 : pedal == attitude.FromGround ? truck.m_calm * truck.m_midAirTorque : 0.4f;
        for (; seconds > 0; seconds -= k_steps)
        {
            float step = MathF.Min(seconds, k_steps);
            if (turn * attitude.Spin < truck.m_midAirMaxRotate) attitude.Spin += turn * power.Turn * step;
            attitude.Spin /= 1 + damping * step;
            attitude.Angle += attitude.Spin * step;
        }
    }
}
