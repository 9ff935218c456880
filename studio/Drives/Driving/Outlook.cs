using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>What will come of it if the driver does this or that: the vehicle as a point that rolls and flies.</summary>
internal sealed class Outlook(Survey survey, Power power)
{
    /// <summary>Worse than the hardest landing.</summary>
    public const float Death = 1000;

    private const float k_step = 0.05f, k_lift = 0.03f;
    private const float k_booster = 45, k_walk = 2, k_nose = 2, k_margin = 0.3f;
    private const float k_brisk = 6, k_shame = 0.8f;

    /// <summary>
    /// The hardest blow on the way, as a speed against the ground: when this pedal is held for so long, and then the wisest one. To
    /// creep is a risk too, or the driver would stop before every river and never dare.
    /// </summary>
    public float RiskOf(Ride ride, Pedal pedal, float seconds, float horizon)
    {
        float wanted = ride.Place.X + k_brisk * (seconds + horizon);
        Go(ref ride, pedal, seconds);
        if (ride.Risk >= Death) return Death;
        float least = Death;
        for (var then = Pedal.None; then <= Pedal.Brake; then++)
        {
            var rest = ride;
            Go(ref rest, then, horizon);
            least = MathF.Min(least, MathF.Max(rest.Risk, (wanted - rest.Place.X) * k_shame));
        }
        return least;
    }

    /// <summary>When a flying vehicle comes down, and how steep the ground is there.</summary>
    public (float Slope, float Seconds) LandingOf(Ride ride)
    {
        const float Longest = 5;
        float time = 0;
        for (; ride.IsFlying && ride.Risk < Death && time < Longest; time += k_step) Fly(ref ride);
        return (survey.StandAt(ride.Place.X).Slope, time);
    }

    private void Go(ref Ride ride, Pedal pedal, float seconds)
    {
        for (float time = 0; time < seconds && ride.Risk < Death; time += k_step)
        {
            if (ride.IsFlying) Fly(ref ride);
            else Roll(ref ride, pedal);
        }
    }

    private void Roll(ref Ride ride, Pedal pedal)
    {
        var along = Vector2.Normalize(new Vector2(1, survey.StandAt(ride.Place.X).Slope));
        float speed = Vector2.Dot(ride.Speed, along);
        speed += (power.Gain(pedal, speed) - power.Weight * along.Y + (survey.IsBooster(ride.Place.X) ? k_booster : 0)) * k_step;
        ride.Speed = along * MathF.Max(speed, pedal == Pedal.None ? 0 : k_walk);
        ride.Risk = MathF.Max(ride.Risk, speed * survey.KinkAt(ride.Place.X));
        ride.Place += ride.Speed * k_step - new Vector2(0, power.Weight * k_step * k_step / 2);
        // It leaves the ground where the ground falls faster than it would.
        float ground = survey.StandAt(ride.Place.X).Height;
        ride.IsFlying = survey.IsGap(ride.Place.X) || ride.Place.Y > ground + k_lift;
        if (!ride.IsFlying) ride.Place.Y = ground;
    }

    private void Fly(ref Ride ride)
    {
        ride.Speed.Y -= power.Fall(ride.Speed.Y) * k_step;
        ride.Place += ride.Speed * k_step;
        float nose = ride.Place.X + k_nose;
        bool hitsWall = survey.IsGap(ride.Place.X) && !survey.IsGap(nose) && ride.Place.Y < survey.HeightAt(nose) + k_margin;
        var (ground, slope) = survey.StandAt(ride.Place.X);
        if (hitsWall || ride.Place.Y < ground && survey.IsGap(ride.Place.X)) ride.Risk = Death;
        if (ride.Place.Y > ground || ride.Risk >= Death) return;
        var along = Vector2.Normalize(new Vector2(1, slope));
        float blow = along.Y * ride.Speed.X - along.X * ride.Speed.Y;
        ride = new Ride(ride.Place with { Y = ground }, along * Vector2.Dot(ride.Speed, along), IsFlying: false) { Risk = MathF.Max(ride.Risk, blow) };
    }
}

/// <summary>Where a vehicle is and how it moves.</summary>
internal record struct Ride(Vector2 Place, Vector2 Speed, bool IsFlying)
{
    public Vector2 Place = Place, Speed = Speed;

    /// <summary>The hardest blow so far.</summary>
    public float Risk;
}
