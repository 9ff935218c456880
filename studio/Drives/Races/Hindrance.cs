using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A raised bridge or a row of powder kegs, and how much of it the picture shows to somebody who doesn't look for it.</summary>
/// <param name="name">Its kind.</param>
/// <param name="from">Where a vehicle is lost if it doesn't wait.</param>
/// <param name="to">Who gets there has arrived.</param>
/// <param name="isInTheWay">Still, or already.</param>
/// <param name="isClearing">It comes down, or burns.</param>
/// <param name="outline">Points that are spread over it.</param>
internal sealed class Hindrance(
    string name, float from, float to, Func<bool> isInTheWay, Func<bool> isClearing, Func<IEnumerable<Vector3>> outline)
{
    private const int k_deckParts = 24;
    private const float k_landing = 4, k_kegHeight = 2;

    private const float k_noticed = 0.05f;                      // of the picture's height: what is smaller is overlooked
    private const float k_bar = 0.11f;                          // of the picture's height, from above
    private const float k_nearEdge = -6.4f, k_step = 0.5f;      // of the road, and in which the line of sight is followed

    // The pedals of the display, in shares of the picture's width and height, from the lower corners.
    private const float k_pedalWidth = 0.107f, k_pedalHeight = 0.183f;

    public string Name => name;
    public float From => from;
    public float To => to;
    public bool IsInTheWay => isInTheWay();
    public bool IsClearing => isClearing();

    public static List<Hindrance> FindAll(Level level)
    {
        var bridges = level.Track.FindAssets<DrawBridgeSection>().Where(bridge => bridge is { IsPlayers: true, m_section.IsGate: true }).Select(OfBridge);
        var kegs = level.Track.FindAssets<PropObject>().Where(keg => keg is { IsPowder: true, PlayerType: Truck.PlayerType.Player })
            .OrderBy(keg => keg.PositionX).ToList();
        var rows = kegs.Where(keg => keg.m_powder!.First == 0).Select(first =>
            OfPowder([.. kegs.Where(keg => MathF.Abs(keg.PositionX + keg.m_powder!.First - first.PositionX) < 1)]));
        return [.. bridges.Concat(rows).OrderBy(found => found.From)];
    }

    /// <summary>Enough of it can be seen: neither instruments, coins nor the road are before it.</summary>
    public bool IsNoticed()
    {
        var size = World.Current.Screen.Size;
        var camera = Camera.Main!;
        var coins = CoinsOn(camera);
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (var point in outline())
        {
            var seen = camera.ToScreen(point);
            var place = new Vector2(seen.X, seen.Y);
            if (seen.Z <= 0 || !IsFree(place / size) || IsBehindRoad(camera.Owner.Position, point)
                || coins.Exists(coin => coin.Depth < seen.Z && Vector2.Distance(coin.Place, place) < coin.Radius)) continue;
            least = Vector2.Min(least, place);
            most = Vector2.Max(most, place);
        }
        return least.X <= most.X && Vector2.Distance(least, most) > k_noticed * size.Y;
    }

    private static Hindrance OfBridge(DrawBridgeSection bridge)
    {
        float length = DrawBridgeSection.DeckLength(bridge.m_section.m_drawbridgeLength), start = bridge.Owner.Position.X;
        var hinge = new Vector3(start + length, bridge.Owner.Position.Y, -Course.k_lane);
        var deck = bridge.m_decks[(int)bridge.m_section.m_drawbridgeLength];
        return new Hindrance("bridge", start, start + length + k_landing, () => bridge.IsInTheWay, () => bridge.IsTriggered, () =>
        {
            var (y, x) = Exact.SinCos(float.DegreesToRadians(MathF.Abs(deck.LocalPose.Angle)));
            return Enumerable.Range(0, k_deckParts + 1).Select(i => hinge + new Vector3(-x, y, 0) * length * i / k_deckParts);
        });
    }

    private static Hindrance OfPowder(List<PropObject> kegs) => new("powder", kegs[0].PositionX, kegs[^1].PositionX + k_landing,
        () => kegs.Exists(keg => !keg.HasBurst), () => kegs.Exists(keg => keg.IsLit),
        () => kegs.Where(keg => !keg.HasBurst).SelectMany(keg => new[] { keg.Owner.Position, keg.Owner.Position + k_kegHeight * Vector3.UnitY }));

    /// <param name="place">In shares of the picture, from its upper left corner.</param>
    private static bool IsFree(Vector2 place) => place is { X: > 0 and < 1, Y: > k_bar and < 1 }
        && !(place.Y > 1 - k_pedalHeight && (place.X < k_pedalWidth || place.X > 1 - k_pedalWidth));

    /// <summary>A crest hides what lies beyond it.</summary>
    private static bool IsBehindRoad(Vector3 eye, Vector3 point)
    {
        var way = point - eye;
        for (float x = MathF.Max(eye.X, eye.X + way.X * (k_nearEdge - eye.Z) / way.Z); x < point.X - 1; x += k_step)
            if (eye.Y + way.Y * (x - eye.X) / way.X < Game.Course!.Line.HeightAt(x)) return true;
        return false;
    }

    private static List<(Vector2 Place, float Radius, float Depth)> CoinsOn(Camera camera)
    {
        var coins = new List<(Vector2, float, float)>();
        foreach (var coin in World.Current.FindAll<CoinObject>().Cast<CoinObject>())
        {
            if (!coin.Visible.IsActive) continue;
            var middle = camera.ToScreen(coin.Owner.Position);
            float radius = middle.Y - camera.ToScreen(coin.Owner.Position + CoinObject.s_sizes[coin.Value - 1] / 2 * Vector3.UnitY).Y;
            if (middle.Z > 0) coins.Add((new Vector2(middle.X, middle.Y), radius, middle.Z));
        }
        return coins;
    }
}
