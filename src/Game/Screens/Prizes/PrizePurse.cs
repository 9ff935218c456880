/*
 * Shows the coins and gems just won as counters that rise to the wallet's balance. Take must run
 * before the loot is sent flying, because it shows the counters that are needed and sets them back
 * to the amount before the prize. A routine per counter then raises it to the full balance after a
 * short delay.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The counters for a prize. They grow while it flies in.</summary>
public sealed class PrizePurse : Component
{
    /// <summary>
    /// Seconds before a counter starts to rise.
    /// </summary>
    private const float k_flight = 0.3f;

    private Counter m_coins = null!, m_gems = null!;

    /// <summary>In pixels of the window.</summary>
    public Vector2 PlaceOfCoins => m_coins.Icon.Box.AreaInWindow.Center;
    public Vector2 PlaceOfGems => m_gems.Icon.Box.AreaInWindow.Center;

    internal static PrizePurse Build()
    {
        var line = Kit.Line(22);
        line.Align = Align.End;
        var purse = line.Owner.Add<PrizePurse>();
        purse.m_coins = Kit.CoinCounter("Coins", out _).Size(190, 46);
        purse.m_gems = Kit.Counter("Gems", "gem", 46).Size(180, 46);
        return purse.With(purse.m_coins, purse.m_gems);
    }

    /// <summary>Starts counting. The prize is already in the wallet.</summary>
    public void Take(Truck? truck, int coins, int gems)
    {
        Fill(m_coins, truck == null ? 0 : Currency.GetBalance(truck.CurrencyName), coins);
        Fill(m_gems, Currency.GetBalance(Currency.k_premium), gems);
        if (truck != null) m_coins.Coin!.Colours = truck.CoinColours;
    }

    /// <summary>
    /// The balance already includes the prize, so it is subtracted first: with 500 in the wallet
    /// and 120 won, the counter shows 380 and later 500. A counter with nothing won is hidden.
    /// </summary>
    private void Fill(Counter counter, int balance, int won)
    {
        counter.Owner.SetActive(won > 0);
        counter.Show(Math.Max(0, balance - won));
        if (won > 0) Run(CountLater(counter, balance));
    }

    /// <summary>
    /// The balance is the one read in Take, so later changes to the wallet don't show here.
    /// </summary>
    private static IEnumerator CountLater(Counter counter, int balance)
    {
        yield return Wait.RealSeconds(k_flight);
        counter.Value = balance;
    }
}
