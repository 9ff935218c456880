using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins that fly to a counter: up in a small arc, smaller and smaller, and into it. They are reused, so many in a row cost nothing.</summary>
internal sealed class FlyingCoins : Component
{
    private const float k_seconds = 0.35f, k_size = 40, k_end = 0.5f, k_arc = 0.6f;

    private readonly List<Flight> m_flights = [];
    private readonly Stack<Component> m_idle = new();

    private record struct Flight(Component Coin, Vector2 From, float Elapsed);

    /// <summary>Lets a coin fly here from a place on the canvas.</summary>
    public void Send(Vector2 from, float wait)
    {
        var counter = Owner.Require<Counter>();
        var coin = m_idle.TryPop(out var idle) ? idle : MakeCoin(counter).In(this).At(Corner.Left, 0, 0, k_size, k_size);
        if (coin is CoinIcon own) own.Colours = counter.Coin!.Colours;
        m_flights.Add(new Flight(coin, from, -wait));
        Place(m_flights[^1], counter.Icon.Box);
        coin.Owner.SetActive(wait <= 0);
    }

    protected override void OnAnimate()
    {
        for (int i = m_flights.Count - 1; i >= 0; i--)
        {
            var flight = m_flights[i] = m_flights[i] with { Elapsed = m_flights[i].Elapsed + Time.RealDelta };
            if (flight.Elapsed < 0) continue;
            flight.Coin.Owner.SetActive(true);
            Place(flight, Owner.Require<Counter>().Icon.Box);
            if (flight.Elapsed >= k_seconds) Arrive(i);
        }
    }

    private static Component MakeCoin(Counter counter)
    {
        if (counter.Coin != null) return CoinIcon.Build("Flying coin", k_size);
        var coin = Interface.New<Picture>("Flying coin");
        coin.Sprite = counter.Icon.Sprite;
        coin.IsHitTarget = false;
        coin.KeepsShape = true;
        return coin;
    }

    private static void Place(in Flight flight, Box target)
    {
        float share = Math.Clamp(flight.Elapsed / k_seconds, 0, 1);
        var coin = flight.Coin.Owner;
        var to = target.ToCanvas(target.Area.Center);
        // Towards the counter's height first, so that it leaves the way free at once.
        var bend = Vector2.Lerp((flight.From + to) / 2, new(flight.From.X, to.Y), k_arc);
        float way = Ease.SineInOut(share);
        coin.Position = new Vector3(Vector2.Lerp(Vector2.Lerp(flight.From, bend, way), Vector2.Lerp(bend, to, way), way), 0);
        coin.LocalScale = new Vector3(new Vector2(float.Lerp(1, k_end, share)), 1);
    }

    private void Arrive(int number)
    {
        var coin = m_flights[number].Coin;
        m_flights.RemoveAt(number);
        coin.Owner.SetActive(false);
        m_idle.Push(coin);
        Owner.Require<Counter>().Beat();
    }
}
