using Engine;

namespace BobbleRally;

/// <summary>Shows the coins and gems that come with a vehicle for real money.</summary>
public sealed class Bundle : Component
{
    private CoinIcon m_coin = null!;
    private Label m_coins = null!, m_gems = null!;
    private Component m_gemPart = null!;

    public static Bundle Build(float size, float gap)
    {
        var bundle = Kit.Line(gap).Owner.Add<Bundle>();
        bundle.m_coin = CoinIcon.Build("Coin", size);
        bundle.m_coins = Amount(size);
        bundle.m_gems = Amount(size);
        bundle.m_gemPart = Kit.Icon("gem").Size(size * 1.15f, size * 1.15f);
        return bundle.With(bundle.m_coin, bundle.m_coins, bundle.m_gemPart, bundle.m_gems);
    }

    public void Show(Products.Product offer, Truck truck)
    {
        m_coin.Colours = truck.CoinColours;
        Show(m_coin, m_coins, offer.BundleCoins);
        Show(m_gemPart, m_gems, offer.BundlePremium);
    }

    private static void Show(Component icon, Label label, int amount)
    {
        label.Text = "+" + Kit.Number(amount);
        icon.Owner.SetActive(amount > 0);
        label.Owner.SetActive(amount > 0);
    }

    private static Label Amount(float size)
    {
        var label = Kit.Title("", size * 0.8f, Styles.Display, "Amount").Size(0, size);
        label.FitsText = true;
        return label;
    }
}
