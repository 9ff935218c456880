using System.Numerics;

namespace BobbleRally;

public sealed partial class UITopBar
{
    private const float k_coinGap = 0.07f;

    private string m_currentCashType = "";

    // False while a gift is being opened: its coins are already in the wallet, but the player hasn't seen them yet.
    private bool m_allowCurrencyUpdate = true;

    public Counter Coins { get; internal set; } = null!;
    public CoinIcon CoinIcon { get; internal set; } = null!;
    public Counter Premium { get; internal set; } = null!;
    public Counter Stars { get; internal set; } = null!;

    /// <summary>Shows the coins of this vehicle, in its colours.</summary>
    public void SetCashLabelForVehicle(Truck truck, bool showCurrencyAnimation)
    {
        m_currentCashType = truck.CurrencyName;
        CoinIcon.Colours = truck.CoinColours;
        Show(Coins, Currency.GetBalance(m_currentCashType), showCurrencyAnimation);
    }

    public void SetPremiumCashLabel(int newBalance, bool showCurrencyAnimation) => Show(Premium, newBalance, showCurrencyAnimation);

    /// <summary>Shows the coins of the vehicle that is selected in the garage.</summary>
    public void UpdateCurrencyLabels()
    {
        if (Game.Player.SelectedTruck is { } truck) SetCashLabelForVehicle(truck, showCurrencyAnimation: true);
        SetPremiumCashLabel(Currency.GetBalance(Currency.k_premium), showCurrencyAnimation: true);
    }

    /// <summary>Lets coins fly in from a place on the canvas, one after the other.</summary>
    public void ReceiveCoins(Vector2 from, int count)
    {
        for (int i = 0; i < count; i++) Coins.Receive(from, wait: i * k_coinGap);
    }

    /// <summary>Shows the balances without counting, if the player has already seen elsewhere how they have changed.</summary>
    public void ShowBalances()
    {
        Show(Coins, Currency.GetBalance(m_currentCashType), isCounted: false);
        SetPremiumCashLabel(Currency.GetBalance(Currency.k_premium), showCurrencyAnimation: false);
    }

    public void UpdateStarCount() => Stars.Value = Game.SetLibrary.PlayerStarCount;

    private static void Show(Counter counter, int balance, bool isCounted)
    {
        if (isCounted) counter.Value = balance;
        else counter.Show(balance);
    }

    private void OnCurrencyBalanceChanged(Currency.CurrencyChangeEventData change)
    {
        if (!m_allowCurrencyUpdate) return;
        if (change.CurrencyName == Currency.k_premium) SetPremiumCashLabel(change.NewBalance, showCurrencyAnimation: true);
        else if (change.CurrencyName == m_currentCashType) Show(Coins, change.NewBalance, isCounted: true);
    }
}
