/*
 * Sends six coin icons from the centre of one box to the centre of another, one after the other,
 * and destroys each on arrival.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins on their way from the purse into a part, where they vanish.</summary>
internal static class SpentCoins
{
    private const int k_count = 6;
    private const float k_size = 38, k_seconds = 0.38f, k_gap = 0.045f;

    public static void Throw(Component screen, Box purse, Box part, CoinColours colours)
    {
        for (int i = 0; i < k_count; i++)
        {
            var coin = CoinIcon.Build("Spent coin", k_size).In(screen);
            coin.Colours = colours;
            coin.Owner.Require<Box>().HoldOn(Vector2.Zero);
            // The start of each coin is 0.045 s later than the last: coin 5 waits 0.225 s and
            // lands after about 0.6 s.
            coin.MoveTo(part.AreaOnCanvas.Center, k_seconds, Ease.QuadIn, from: purse.AreaOnCanvas.Center, wait: i * k_gap, then: coin.Owner.Destroy);
        }
    }
}
