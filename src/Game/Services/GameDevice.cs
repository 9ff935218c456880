/*
 * Answers each question anew from the Brask singletons and device flags, storing nothing, so a
 * result can change between two reads as the connection or log-in changes. Screens therefore have
 * to ask again and not keep an earlier answer. The members extend Game and are read as if they
 * were its own static properties.
 */
namespace BobbleRally;

/// <summary>Which features this machine can offer with its present connection.</summary>
public static class GameDevice
{
    extension(Game)
    {
        public static bool DeviceSupportsAdvertisements => BraskAds.Get.IsSupported && BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
        public static bool DeviceSupportsFacebook => BraskSocial.Get.IsAvailable(BraskSocial.ESocialProvider.k_eFacebook) && BraskBackend.Get.IsConnected;
        [ForPhones] public static bool DeviceSupportsFriendcodes => BraskBackend.Get.IsConnected;
        public static bool DeviceSupportsChallengeDeletion => BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
        [ForPhones] public static bool DeviceSupportsCustomerSupport => BraskBackend.Get.IsConnected && !BraskCore.IsDeviceTV;
        [ForPhones] public static bool DeviceSupprotsGameCenterLeaderboards => false;
        [ForPhones] public static bool DeviceSupportsPlayGameServiceLeaderboards => !BraskCore.IsDeviceAmazon && !BraskCore.IsDeviceTV;

        public static BraskSocial.ESocialProvider DeviceSocialProvider =>
            BraskCore.IsDeviceAmazon ? BraskSocial.ESocialProvider.k_eGameCircle : BraskSocial.ESocialProvider.k_eGooglePlayGameServices;

        // Asks only about the provider chosen above, so being logged in to Facebook doesn't count.
        public static bool DeviceSocialProviderReady => BraskSocial.Get.IsLoggedIn(Game.DeviceSocialProvider);
    }
}
