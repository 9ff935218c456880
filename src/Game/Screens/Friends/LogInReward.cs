namespace BobbleRally;

/// <summary>The present for who logs in with the social network. Several ways lead there, and it is given on the first one only.</summary>
internal static class LogInReward
{
    private const string k_paid = "LBComplete";

    /// <summary>In premium currency; 0 when it has been given.</summary>
    public static int Amount => IsPaid ? 0 : Game.FbLoginIncentive;

    public static bool IsPaid => BraskPlayerPrefs.GetInt(k_paid, 0) == 1;

    public static void Pay()
    {
        int amount = Amount;
        BraskPlayerPrefs.SetInt(k_paid, 1);
        if (amount == 0) return;
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, amount), logAnalytics: false, isPurchase: false);
        EventRouter.Global.RouteEvent(GameEventCode.Currency_Awarded, amount);
    }
}
