using Engine;

namespace BobbleRally;

/// <summary>The first coins suffice for a part: they rain into the purse, and a finger points to what they buy.</summary>
internal sealed class FirstPurchase
{
    private const int k_coins = 10;

    private Component? m_pointer;

    /// <summary>Until the first part has been bought or the player leaves.</summary>
    public void Invite(Truck truck, UIUpgradeInfo[] rows, Announcement praise)
    {
        if (!truck.IsUnlocked || truck.UpgradeRatio > 0) return;
        if (Array.Find(rows, row => row.IsAffordable) is not { } first) return;
        CountCoins(truck, praise);
        m_pointer = GarageHintLayout.Pointer("First part").In(first).At(Corner.Left, -104, 0, 92, 92);
        first.Select();
    }

    public void End()
    {
        if (m_pointer.IsAlive()) m_pointer.Owner.Destroy();
    }

    private static void CountCoins(Truck truck, Announcement praise)
    {
        int coins = Currency.GetBalance(truck.CurrencyName);
        praise.Show(BraskCore.LocaliseFormat("GARAGE_FIRST_COINS", Kit.Number(coins)), BraskCore.Localise("GARAGE_FIRST_PART"));
        if (UITopBar.Instance is not { IsRunning: true } bar) return;
        bar.Coins.Show(0);
        bar.Coins.Value = coins;
        bar.ReceiveCoins(praise.Owner.Require<Box>().AreaOnCanvas.Center, k_coins);
    }
}
