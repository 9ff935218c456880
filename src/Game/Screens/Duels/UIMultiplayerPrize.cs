using Engine;

namespace BobbleRally;

/// <summary>The prize for a won round, in coins of the vehicle that has won it.</summary>
public sealed class UIMultiplayerPrize : UIElement
{
    internal Label m_currencyText = null!;
    internal CoinIcon m_coin = null!;

    public void Show(bool show)
    {
        Owner.SetActive(show);
        if (show) UpdateInfo();
    }

    public void UpdateInfo()
    {
        m_currencyText.Text = "+" + Kit.Number(Game.MultiplayerManager.PrizeQuantity);
        if (Game.Player.Truck is { } truck) m_coin.Colours = truck.CoinColours;
    }
}
