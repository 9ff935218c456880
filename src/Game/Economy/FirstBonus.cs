using Engine;

namespace BobbleRally;

/// <summary>The present of the first weeks, for players without premium currency.</summary>
public static class FirstBonus
{
    private const string k_storeEnabled = "StoreEnabled";

    // Local time, wherever the player is.
    private static readonly DateTime s_endDate = new(2016, 12, 23, 0, 0, 0, DateTimeKind.Unspecified);

    extension(Game)
    {
        /// <summary>True when the present was offered.</summary>
        public static bool CheckBonus()
        {
            int bonus = Game.Data.Bonus;
            if (bonus == 0 || !IsEnabled || Currency.GetBalance(Currency.k_premium) != 0) return false;
            if (World.Current.Time.LocalNow.DateTime >= s_endDate) return false;
            BraskCore.ShowSystemDialog(
                BraskCore.Localise("GIFT_TITLE"), BraskCore.LocaliseFormat("BONUS_MESSAGE", bonus), BraskCore.Localise("BUTTON_COLLECT"), null,
                _ => Take(bonus));
            return true;
        }
    }

    // Once taken, it is saved as switched off.
    private static bool IsEnabled => BraskAnalytics.GetABTestAttributeBool(k_storeEnabled, true) && BraskPlayerPrefs.GetInt(k_storeEnabled, 1) == 1;

    private static void Take(int bonus)
    {
        Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, bonus), logAnalytics: false, isPurchase: false);
        EventRouter.Global.RouteEvent(GameEventCode.Currency_Awarded, bonus);
        BraskPlayerPrefs.SetInt(k_storeEnabled, 0);
    }
}
