using static BobbleRally.BraskSocial;

namespace BobbleRally;

/// <summary>The reward for logging in to the social network. The player can do so in several places, but gets it only once.</summary>
internal static class LogInReward
{
    private const string k_paid = "LBComplete";

    /// <summary>In gems; 0 if the player already has the reward.</summary>
    public static int Amount => IsPaid ? 0 : Game.FbLoginIncentive;

    public static bool IsPaid => BraskPlayerPrefs.GetInt(k_paid, 0) == 1;

    /// <summary>Logs in, and pays the reward as soon as that has worked, even if the player has left the screen by then.</summary>
    /// <param name="done">Called with true if it has worked, however late that may be.</param>
    public static void LogIn(Action<bool>? done = null)
    {
        NetworkLogInSuccess += OnSuccess;
        NetworkLogInFail += OnFail;
        BraskSocial.Get.LogIn(ESocialProvider.k_eFacebook, bSilentLogInOnly: false);

        void OnSuccess(ESocialProvider provider) => End(provider, hasWorked: true);
        void OnFail(ESocialProvider provider) => End(provider, hasWorked: false);

        void End(ESocialProvider provider, bool hasWorked)
        {
            if (provider != ESocialProvider.k_eFacebook) return;
            NetworkLogInSuccess -= OnSuccess;
            NetworkLogInFail -= OnFail;
            if (hasWorked) Pay();
            done?.Invoke(hasWorked);
        }
    }

    public static void Pay()
    {
        int amount = Amount;
        BraskPlayerPrefs.SetInt(k_paid, 1);
        if (amount == 0) return;
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, amount), logAnalytics: false, isPurchase: false);
        EventRouter.Global.RouteEvent(GameEventCode.Currency_Awarded, amount);
    }
}
