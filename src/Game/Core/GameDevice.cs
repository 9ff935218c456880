/*
 * Answers at each question what this machine and its connection allow just then, and keeps no
 * answer. Several of them need the online service to be connected, so they can change while the
 * game runs. ShouldShowInterstitials builds on them and adds two thresholds, which ReadAttributes
 * can move.
 */
namespace BobbleRally;

public sealed partial class Game
{
    /// <summary>
    /// Starting values, in force until ReadAttributes replaces them. With 2 and 2, advertisements
    /// wait until NumSessions is 2 and two races are finished in the present run; that race count
    /// starts at 0 with each new Game.
    /// </summary>
    private int m_numSessionsBeforeFirstInterstitial = 2, m_numRacesBeforeFirstInterstitial = 2, m_numInterstitialsPerMessage = 10;

    public static bool DeviceSupportsAdvertisements => BraskAds.Get.IsSupported && BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
    public static bool DeviceSupportsFacebook => BraskSocial.Get.IsSupported(BraskSocial.ESocialProvider.k_eFacebook) && BraskBackend.Get.IsConnected;
    public static bool DeviceSupportsFriendcodes => BraskBackend.Get.IsConnected;
    public static bool DeviceSupportsChallengeDeletion => BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
    public static bool DeviceSupportsCustomerSupport => BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
    public static bool DeviceSupprotsGameCenterLeaderboards => false;
    public static bool DeviceSupportsPlayGameServiceLeaderboards => !BraskCore.IsDeviceAmazon && !BraskCore.IsDeviceTV;

    public static BraskSocial.ESocialProvider DeviceSocialProvider =>
        BraskCore.IsDeviceAmazon ? BraskSocial.ESocialProvider.k_eGameCircle : BraskSocial.ESocialProvider.k_eGooglePlayGameServices;

    public static bool DeviceSocialProviderReady => BraskSocial.Get.IsLoggedIn(DeviceSocialProvider);

    /// <summary>Advertisements between two screens: not for those who have only just arrived.</summary>
    public static bool ShouldShowInterstitials =>
        !BraskCore.IsDeviceEditor && DeviceSupportsAdvertisements
        && AnalyticsCollector.Get.NumSessions >= Get.m_numSessionsBeforeFirstInterstitial
        && NumRacesThisSession >= Get.m_numRacesBeforeFirstInterstitial;

    public static int InterstitialsPerMessage => Get.m_numInterstitialsPerMessage;
}
