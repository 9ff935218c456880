namespace BobbleRally;

// Who sees many adverts between races hears now and then that a purchase ends them.
public sealed partial class AdsManager
{
    public const string k_messagePopup = "AdsMessagePopup";

    private const string k_messageKey = "InterstitialsAtMessage";

    /// <summary>From one message to the next. 0: there are none.</summary>
    public int InterstitialsPerMessage { get; private set; } = 10;

    public bool IsMessageDue => Game.HasShop && InterstitialsPerMessage > 0 && InterstitialsSinceMessage >= InterstitialsPerMessage;

    private static int InterstitialsSinceMessage => UsageCounters.Get.NumInterstitialsSeen - UsageCounters.Get.GetIntStat(k_messageKey, 0);

    /// <summary>The next one has to wait for as many again.</summary>
    public static void CountMessage() => UsageCounters.Get.SetIntStat(k_messageKey, UsageCounters.Get.NumInterstitialsSeen, bSave: true);
}
