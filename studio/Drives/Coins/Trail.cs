using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>A row of coins at even distances on a way.</summary>
/// <param name="from">The first one, as a share of the way; so with the last.</param>
internal sealed class Trail(Vector2[] way, int count, float from = 0, float to = 1)
{
    /// <summary>The flight or ring that it draws; none for a row on the road.</summary>
    public Arc? Arc { get; init; }

    /// <summary>Stays as its piece has it, taken or not.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Only a good hand leads there.</summary>
    public bool IsPrize { get; init; }

    /// <summary>Its last coins are no larger than the others: good drivers fly past them.</summary>
    public bool IsPlain { get; set; }

    public Vector2[] Places { get; private set; } = Along(way, count, from, to);

    public float Apart => LengthOf(Places) / (Places.Length - 1);

    /// <summary>Of each coin, from 1.</summary>
    public int[] Values { get; set; } = [.. Enumerable.Repeat(1, count)];

    public static float LengthOf(Vector2[] way) => way.Zip(way.Skip(1), Vector2.Distance).Sum();

    /// <summary>One coin fewer, and the others further apart.</summary>
    public void Thin()
    {
        Places = Along(way, Places.Length - 1, from, to);
        Values = Values[1..];
    }

    public void Keep(Func<Vector2, bool> isWanted)
    {
        int[] kept = [.. Enumerable.Range(0, Places.Length).Where(coin => isWanted(Places[coin]))];
        Places = Array.ConvertAll(kept, coin => Places[coin]);
        Values = Array.ConvertAll(kept, coin => Values[coin]);
    }

    private static Vector2[] Along(Vector2[] way, int count, float from, float to)
    {
        float length = LengthOf(way), passed = 0;
        var places = new Vector2[count];
        for (int coin = 0, next = 1; coin < count; coin++)
        {
            float wanted = length * (count == 1 ? (from + to) / 2 : from + (to - from) * coin / (count - 1));
            float step = Vector2.Distance(way[next - 1], way[next]);
            while (passed + step < wanted && next < way.Length - 1)
            {
                passed += step;
                next++;
                step = Vector2.Distance(way[next - 1], way[next]);
            }
            var place = Vector2.Lerp(way[next - 1], way[next], step == 0 ? 0 : Math.Clamp((wanted - passed) / step, 0, 1));
            places[coin] = new Vector2(MathF.Round(place.X, 1), place.Y);
        }
        return places;
    }
}
