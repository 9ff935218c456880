namespace BobbleRally;

/// <summary>Reports about the player, to which nobody listens; and remote attributes, which retune the game from outside.</summary>
public sealed partial class BraskAnalytics : BraskSingleton<BraskAnalytics>
{
    /// <summary>Not for children.</summary>
    public void InitAttribution() { }

    public static void StartSession() { }

    public static void Log(string sEventName, IReadOnlyDictionary<string, string> parameters) { }

    public static void LogCurrencyGiven(string currency, int amount, string rewardType, float bonus) { }

    public static void LogCurrencySpent(string currency, int amount, string itemType, string item, float discount) { }

    public static void LogCurrencyBalance(string currency, int balance) { }

    /// <param name="sBase64Receipt">As the shop has signed it.</param>
    public static void LogPurchaseAttempt(
        string sProductID, string sTransactionID, string sBase64Receipt, string sSignature, bool bSuccessful, bool bIsActualSale) { }
}
