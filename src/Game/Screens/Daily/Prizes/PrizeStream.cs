/*
 * Lets models fly from the cup's mouth to a goal, each along its own curve, and destroys them on
 * arrival. Pour creates the models and a Flight for each; OnFrame then advances the flights, and
 * Place works out each pose from the elapsed time alone. OnCreated must have run before Pour,
 * which needs the random numbers.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins, gems and tokens that burst out of the cup like a fountain, each on its own way, and find together at their counter.</summary>
internal sealed class PrizeStream : Component
{
    private const float k_seconds = 0.78f, k_burst = 0.24f, k_slower = 0.2f, k_spin = 460;

    private static readonly Vector3 s_mouth = new(0, 3.3f, 0);

    private readonly List<Flight> m_flights = [];

    private SeededRandom m_random = null!;      // separate from the game's, as it affects only the picture

    /// <param name="Peak">Towards it the thing flies at first.</param>
    private record struct Flight(SceneObject Thing, Func<Vector3> Goal, Vector3 Peak, float Size, float Seconds, float Turn, float Elapsed);

    /// <param name="goal">In world space.</param>
    public void Pour(string model, float size, int count, CoinColours? colours, Func<Vector3> goal)
    {
        for (int i = 0; i < count; i++)
        {
            var thing = VehicleModel.AddPart(Owner, model, model, s_mouth, 0);
            var view = thing.Require<ModelView>();
            view.Look = Look.Bright;
            view.KeepsDetail = false;
            view.CastsShadow = false;
            colours?.Paint(view);
            // The peak only bends the curve, which turns off towards the goal before reaching it.
            var peak = s_mouth + new Vector3(Either(4.6f), 2.4f + Either(1.7f), Either(1.4f));
            // A negative start time delays the thing: with a count of 6 they start 0.04 apart.
            m_flights.Add(new Flight(thing, goal, peak, size * (1 + Either(0.15f)), k_seconds + Either(k_slower), Either(180), -i * k_burst / count));
        }
    }

    protected override void OnCreated() => m_random = new SeededRandom((ulong)Owner.Id);

    protected override void OnFrame()
    {
        // Backwards, so that removing a flight doesn't skip another.
        for (int i = m_flights.Count - 1; i >= 0; i--)
        {
            // Flight is a struct, so the advanced copy must be written back into the list.
            var flight = m_flights[i] = m_flights[i] with { Elapsed = m_flights[i].Elapsed + Time.RealDelta };
            if (flight.Elapsed < flight.Seconds) Place(flight);
            else
            {
                flight.Thing.Destroy();
                m_flights.RemoveAt(i);
            }
        }
    }

    private static void Place(in Flight flight)
    {
        // Things that are still waiting stay at the mouth with size 0.
        float share = Math.Max(0, flight.Elapsed / flight.Seconds);
        // The goal is asked for on each frame, so it may move during the flight.
        var goal = flight.Thing.Parent!.Pose.ToLocal(flight.Goal());
        // A quadratic Bézier curve: halfway, the peak weighs 0.5, and mouth and goal 0.25 each.
        var place = Vector3.Lerp(Vector3.Lerp(s_mouth, flight.Peak, share), Vector3.Lerp(flight.Peak, goal, share), share);
        float size = flight.Size * MathF.Min(1, share * 6) * float.Lerp(1, 0.6f, share);
        flight.Thing.LocalPose = new Pose(
            place, Pose.Turn(24 * MathF.Sin(flight.Turn), flight.Turn + k_spin * flight.Elapsed, 20 * MathF.Cos(flight.Turn)), new Vector3(size));
    }

    private float Either(float most) => m_random.Between(-most, most);
}
