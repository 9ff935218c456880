using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins, gems and tokens that fly in a high arc from the cup to their counter.</summary>
internal sealed class PrizeStream : Component
{
    private const float k_seconds = 0.62f, k_burst = 0.18f, k_rise = 1.5f, k_spin = 520;

    private static readonly Vector3 s_mouth = new(0, 3.3f, 0);

    private readonly List<Flight> m_flights = [];

    private record struct Flight(SceneObject Thing, Func<Vector3> Goal, float Size, float Elapsed);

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
            m_flights.Add(new Flight(thing, goal, size, -i * k_burst / count));
        }
    }

    protected override void OnFrame()
    {
        for (int i = m_flights.Count - 1; i >= 0; i--)
        {
            var flight = m_flights[i] = m_flights[i] with { Elapsed = m_flights[i].Elapsed + Time.RealDelta };
            if (flight.Elapsed < k_seconds) Place(flight, i);
            else
            {
                flight.Thing.Destroy();
                m_flights.RemoveAt(i);
            }
        }
    }

    private void Place(in Flight flight, int number)
    {
        float share = Math.Max(0, flight.Elapsed / k_seconds);
        var place = Vector3.Lerp(s_mouth, Owner.Pose.ToLocal(flight.Goal()), share) + new Vector3(0, 4 * k_rise * share * (1 - share), 0);
        float size = flight.Size * MathF.Min(1, share * 6) * float.Lerp(1, 0.6f, share);
        flight.Thing.LocalPose = new Pose(place, Pose.Turn(20, number * 70 + k_spin * flight.Elapsed, 12), new Vector3(size));
    }
}
