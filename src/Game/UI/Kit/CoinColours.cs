using Engine;

namespace BobbleRally;

/// <summary>The three layers of a vehicle's coin.</summary>
public sealed record CoinColours(Color Flame, Color Ring, Color Background)
{
    public static CoinColours Default { get; } = new(new Color(1, 0, 0), Color.White, Color.Black);
}
