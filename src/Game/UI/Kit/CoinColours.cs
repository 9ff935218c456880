using Engine;

namespace BobbleRally;

/// <summary>The three layers of a vehicle's coin.</summary>
public sealed record CoinColours(Color Flame, Color Ring, Color Background)
{
    public static CoinColours Default { get; } = new(new Color(1, 0, 0), Color.White, Color.Black);

    /// <summary>A model made of coins.</summary>
    public void Paint(ModelView coins)
    {
        foreach (var (name, paletteColor, colour) in (ReadOnlySpan<(string, string, Color)>)[("Face", "yellow", Background), ("Ring", "gold", Ring),
            ("Star", "amber", Flame)])
        {
            coins.NameColor(name, paletteColor);
            coins.SetColor(name, colour);
        }
    }
}
