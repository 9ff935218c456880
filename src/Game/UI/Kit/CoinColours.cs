using Engine;

namespace BobbleRally;

/// <summary>The colours of a vehicle's coin.</summary>
public sealed record CoinColours(Color Flame, Color Ring, Color Background)
{
    public static CoinColours Default { get; } = new(new Color(1, 0, 0), Color.White, Color.Black);

    /// <summary>Paints a model that consists of coins.</summary>
    public void Paint(ModelView coins)
    {
        ReadOnlySpan<(string, string, Color)> layers = [("Face", "yellow", Background), ("Ring", "gold", Ring), ("Star", "amber", Flame)];
        foreach (var (name, paletteColor, colour) in layers)
        {
            coins.NameColor(name, paletteColor);
            coins.SetColor(name, colour);
        }
    }
}
