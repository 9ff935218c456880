using Engine;

namespace BobbleRally;

/// <summary>The colours of a vehicle's coin.</summary>
public sealed record CoinColours(Color Flame, Color Ring, Color Background)
{
    public static CoinColours Default { get; } = new(new Color(1, 0, 0), Color.White, Color.Black);

    /// <summary>Paints a model that consists of coins.</summary>
    public void Paint(ModelView coins)
    {
        coins.Repaint("yellow", Background);
        coins.Repaint("gold", Ring);
        coins.Repaint("amber", Flame);
    }
}
