using static BobbleRally.BraskSocial;

namespace BobbleRally;

/// <summary>The present for who logs in with the social network. Several ways lead there, and it is given on the first one only.</summary>
internal static class LogInReward
{
    private const string k_paid = "LBComplete";

    /// <summary>In premium currency; 0 when it has been given.</summary>
    public static int Amount => IsPaid ? 0 : Game.FbLoginIncentive;

    public static bool IsPaid => BraskPlayerPrefs.GetInt(k_paid, 0) == 1;

    /// <summary>Logs in for it. It comes as soon as that has worked, also when the player has left the screen that offered it.</summary>
    public static void LogIn()
    {
        NetworkLogInSuccess += OnSuccess;
        NetworkLogInFail += OnFail;
        BraskSocial.Get.LogIn(ESocialProvider.k_eFacebook, bSilentLogInOnly: false);
    }

    public static void Pay()
    {
        int amount = Amount;
        BraskPlayerPrefs.SetInt(k_paid, 1);
        if (amount == 0) return;
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, amount), logAnalytics: false, isPurchase: false);
        EventRouter.Global.RouteEvent(GameEventCode.Currency_Awarded, amount);
    }

    private static void OnSuccess(ESocialProvider provider)
    {
        if (provider != ESocialProvider.k_eFacebook) return;
        StopListening();
        Pay();
    }

    private static void OnFail(ESocialProvider provider)
    {
        if (provider == ESocialProvider.k_eFacebook) StopListening();
    }

    private static void StopListening()
    {
        NetworkLogInSuccess -= OnSuccess;
        NetworkLogInFail -= OnFail;
    }
}
