/*
 * Spreads the game's events over Tell, the client libraries and web analytics. Send calls Tell
 * first, whatever the providers, and then each client library that its mask lets through. The web
 * isn't reached by way of Send, so methods whose event belongs there too call LogToWeb afterwards.
 * Texts turns typed values into culture-independent texts before they are handed on. Screens,
 * revenue and the user's id bypass Tell and go straight to their one provider.
 */
using System.Globalization;

namespace BobbleRally;

// With --dev every event is written to a local file. If the player has agreed, events also go to the address in the settings; client libraries
// get only sessions, purchases, levels and user properties.
public sealed partial class BraskAnalytics
{
    /// <summary>
    /// None of these names has a dot. ReadEvent would take the part before a dot as the category,
    /// so UserUpdate is filed under WebDefaultCategory.
    /// </summary>
    public const string k_sEventStartSession = "StartSession", k_sEventResumeSession = "ResumeSession", k_sEventUserUpdate = "UserUpdate";
    public const string k_sEventPurchaseItem = "PurchaseItem", k_sEventBuyIn = "BuyIn", k_sEventCurrencyGiven = "CurrencyGiven",
        k_sEventLevelComplete = "LevelComplete";

    /// <summary>
    /// Keyed by transaction id. LogPurchaseAttempt fills it with TryAdd, so a repeated id neither
    /// throws nor replaces the receipt.
    /// </summary>
    private readonly Dictionary<string, string> m_transactionReceiptDict = [];

    public static void Log(string sEventName, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) => Tell(sEventName, s_nothing);

    /// <summary>Takes the game's own events.</summary>
    public static void Log(string sEventName, IReadOnlyDictionary<string, string> parameters, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        // The dictionary's value type picks the overload, since IReadOnlyDictionary isn't variant:
        // text values come here and may go to the web, object values go to the overload for client
        // libraries. LogWithPayload ends here too.
        Tell(sEventName, parameters);
        if (Has(eProviders, EAnalyticsProvider.k_eGoogle)) Get.GALogGameEvent(sEventName, parameters);
    }

    /// <summary>For events that go to client libraries.</summary>
    [ForPhones]
    public static void Log(string sEventName, IReadOnlyDictionary<string, object?> parameters, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) =>
        Send(sEventName, Texts(parameters), eProviders, EAnalyticsProvider.k_eAmplitude | EAnalyticsProvider.k_eAppsFlyer);

    public static void LogUserUpdate(IReadOnlyDictionary<string, string> parameters, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        Tell(k_sEventUserUpdate, parameters);
        if (Has(eProviders, EAnalyticsProvider.k_eAmplitude)) Get.Clients!.SetUserProperties(parameters);
        // The web gets only one label and one number from these, chosen by order: Level "7"
        // followed by Coins "30" gives the value 7 and the label "30", and later parameters are
        // left out.
        if (Has(eProviders, EAnalyticsProvider.k_eGoogle)) Get.GALogEventParameters(k_sEventUserUpdate, parameters);
    }

    [ForPhones] public static void LogScreen(string sName, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        if (sName != "" && Has(eProviders, EAnalyticsProvider.k_eGoogle)) Get.GALogScreen(sName);
    }

    public static void LogCurrencyGiven(
        string sGivenCurrency, int nAmount, string rewardType, float bonus, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        Send(k_sEventCurrencyGiven, Texts(("GivenCurrency", sGivenCurrency), ("Amount", nAmount), ("RewardType", rewardType), ("Bonus", bonus)), eProviders);
        // The web event has room for one label and one number, so the reward type and the bonus go
        // only through Send.
        LogToWeb(k_sEventCurrencyGiven, sGivenCurrency, nAmount, eProviders);
    }

    [ForPhones]
    public static void LogPurchaseItem(string sItem, string sCurrency, int nCost, int nQuantity, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        Send(k_sEventPurchaseItem, Texts(("Item", sItem), ("Currency", sCurrency), ("Cost", nCost), ("Quantity", nQuantity)), eProviders);
        // The value is nCost just as it was passed; the quantity isn't multiplied in.
        LogToWeb(k_sEventPurchaseItem, sItem, nCost, eProviders);
    }

    /// <summary>The player has bought premium currency for real money.</summary>
    [ForPhones] public static void LogBuyIn(
        string sPaymentProvider, string sRewardCurrency, int nRewardAmount, double dLocalCost, string sLocalCurrency,
        EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        var values = Texts(
            ("PaymentProvider", sPaymentProvider), ("RewardCurrency", sRewardCurrency), ("RewardAmount", nRewardAmount),
            ("LocalCost", dLocalCost), ("LocalCurrency", sLocalCurrency));
        Send(k_sEventBuyIn, values, eProviders);
        // The number sent to the web is the premium currency received, not the money paid: the
        // local cost is a fraction, and the value is an int.
        LogToWeb(k_sEventBuyIn, sRewardCurrency, nRewardAmount, eProviders);
    }

    [ForPhones] public static void LogRevenue(double dRevenue, string currencyCode, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone)
    {
        if (Has(eProviders, EAnalyticsProvider.k_eAmplitude)) Get.Clients!.LogRevenue(dRevenue);
    }

    [ForPhones] public static void LogLevelComplete(int nLevel, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) =>
        Send(k_sEventLevelComplete, Texts(("Level", nLevel)), eProviders);

    /// <summary>
    /// The event and parameter names are those that AppsFlyer predefines, so the mask names that
    /// library in place of Send's default, Amplitude.
    /// </summary>
    [ForPhones] public static void LogTutorialComplete(EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) =>
        Send("af_tutorial_completion", Texts(("af_success", "true"), ("af_content_id", "tutorial")), eProviders, EAnalyticsProvider.k_eAppsFlyer);

    /// <summary>Keeps the first receipt of each transaction on this machine. Nothing is sent.</summary>
    /// <param name="sBase64Receipt">As signed by the shop.</param>
    public static void LogPurchaseAttempt(
        string sProductID, string sTransactionID, string sBase64Receipt, byte[]? transactionReceipt, string sSignature, bool bSuccessful, bool bIsActualSale,
        EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) => Get.m_transactionReceiptDict.TryAdd(sTransactionID, sBase64Receipt);

    // The game reports these with events of its own, so nothing is to be done here.
    public static void LogCurrencySpent(
        string sSpentCurrency, int nAmount, string type, string name, float discount,
        EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) { }
    public static void LogCurrencyBalance(string sCurrency, int nBalance, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) { }
    [ForPhones] public static void LogGender(EAnalyticsGender eGender, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) { }

    [ForPhones] public void SetUserID(string userID)
    {
        // An empty id is ignored, so it can't be used to clear a user set earlier.
        if (userID != "" && Has(EAnalyticsProvider.k_eNone, EAnalyticsProvider.k_eAmplitude)) Clients!.SetUserId(userID);
    }

    private static void Send(
        string sEventName, IReadOnlyDictionary<string, string> parameters, EAnalyticsProvider eProviders,
        EAnalyticsProvider clients = EAnalyticsProvider.k_eAmplitude)
    {
        Tell(sEventName, parameters);
        // The mask drops providers that the event isn't meant for: if GetEventProviders gives
        // Google and Amplitude, and clients is Amplitude and AppsFlyer, only Amplitude is called.
        foreach (var client in Each(GetEventProviders(eProviders) & clients)) Get.Clients!.Log(client, sEventName, parameters);
    }

    private static void LogToWeb(string sEventName, string label, int value, EAnalyticsProvider eProviders)
    {
        // Passing this check doesn't yet mean a request: Submit still drops the event when the
        // player isn't in the sample.
        if (Has(eProviders, EAnalyticsProvider.k_eGoogle)) Get.GALogEvent(Get.Settings.WebDefaultCategory, sEventName, label, value);
    }

    /// <summary>
    /// The invariant culture keeps 4.99 from becoming "4,99" on some machines. Null becomes an
    /// empty text, so its key is still there. The order of the values is kept, and a key given
    /// twice throws.
    /// </summary>
    private static OrderedDictionary<string, string> Texts(params IEnumerable<(string Key, object? Value)> values) =>
        new(values.Select(static value => KeyValuePair.Create(value.Key, Convert.ToString(value.Value, CultureInfo.InvariantCulture) ?? "")));

    private static OrderedDictionary<string, string> Texts(IReadOnlyDictionary<string, object?> parameters) =>
        Texts(parameters.Select(static value => (value.Key, value.Value)));
}
