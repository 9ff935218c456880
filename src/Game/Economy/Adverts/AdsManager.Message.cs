namespace BobbleRally;

// Players who see many adverts between races are told now and then that a purchase ends them.
public sealed partial class AdsManager
{
    public const string k_messagePopup = "AdsMessagePopup";

    private const string k_messageKey = "InterstitialsAtMessage";

    /// <summary>Adverts between two messages. 0: there are no messages.</summary>
    public int InterstitialsPerMessage { get; private set; } = 10;

    public bool IsMessageDue => Game.HasShop && InterstitialsPerMessage > 0 && InterstitialsSinceMessage >= InterstitialsPerMessage;

    private static int InterstitialsSinceMessage => UsageCounters.Get.NumInterstitialsSeen - UsageCounters.Get.GetIntStat(k_messageKey, 0);

    /// <summary>A message was shown. The next one waits for as many adverts again.</summary>
    public static void CountMessage() => UsageCounters.Get.SetIntStat(k_messageKey, UsageCounters.Get.NumInterstitialsSeen, bSave: true);
}
