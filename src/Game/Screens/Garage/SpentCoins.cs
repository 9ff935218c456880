using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins on their way from the purse into a part.</summary>
internal static class SpentCoins
{
    private const int k_count = 6;
    private const float k_size = 38, k_gap = 0.045f;

    public static void Throw(Component screen, Box purse, Box part, CoinColours colours)
    {
        for (int i = 0; i < k_count; i++)
        {
            var coin = CoinIcon.Build("Spent coin", k_size).In(screen);
            coin.Colours = colours;
            var flight = coin.Owner.Add<SpentCoin>();
            flight.From = purse.AreaOnCanvas.Center;
            flight.To = part.AreaOnCanvas.Center;
            flight.Wait = i * k_gap;
        }
    }
}

/// <summary>Sinks out of the purse, and vanishes in the part.</summary>
internal sealed class SpentCoin : Component
{
    private const float k_seconds = 0.38f, k_bulge = 70, k_smallest = 0.55f;

    private float m_elapsed;

    public Vector2 From { get; set; }
    public Vector2 To { get; set; }
    public float Wait { get; set; }

    protected override void OnCreated() => Place(0);

    protected override void OnAnimate()
    {
        m_elapsed += Time.RealDelta;
        float share = Math.Clamp((m_elapsed - Wait) / k_seconds, 0, 1);
        if (share < 1) Place(share);
        else Owner.Destroy();
    }

    private void Place(float share)
    {
        var place = Vector2.Lerp(From, To, Ease.QuadIn(share)) - new Vector2(k_bulge * MathF.Sin(share * MathF.PI), 0);
        Owner.Position = new Vector3(place, 0);
        Owner.LocalScale = new Vector3(new Vector2(float.Lerp(1, k_smallest, share)), 1);
    }
}
