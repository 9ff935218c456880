/*
 * Gives fixed answers and empty actions, except where a member passes on the TV check or the
 * device id from the rest of the class.
 */
namespace BobbleRally;

// What only phones have. The game may ask all the same, and gets the answer of a device without it.
public sealed partial class BraskCore
{
    [ForPhones] public static bool IsSimulator => false;
    [ForPhones] public static bool IsDeviceAndroidTV => IsDeviceTV;
    [ForPhones] public static bool IsDeviceTablet => !IsDeviceTV;
    [ForPhones] public static bool IsAndroidMOrHigher => true;

    /// <summary>
    /// Empty rather than null while there is no core to hold the id.
    /// </summary>
    [ForPhones] public static string AndroidDeviceIdentifier() => VendorIdentifier();

    [ForPhones] public static bool IsAppInstalledOnDevice(string identifier) => false;

    [ForPhones] public static bool HasCameraPermissions() => false;
    /// <summary>
    /// Neither name is used, so no answer is called back.
    /// </summary>
    [ForPhones] public static void RequestCameraPermissions(string objectName, string callbackName) { }
    [ForPhones] public static void ShareImage(string imagePath, string subject) { }

    [ForPhones] public static bool BraskStartAirplay(int textureId, float aspectRatio, string screenTitle) => false;
    [ForPhones] public static void BraskStopAirplay() { }

    /// <summary>
    /// The value is dropped: GetKeychainObject gives null even for a key just set.
    /// </summary>
    [ForPhones] public static void SetKeychainObject(string key, string value) { }
    [ForPhones] public static string? GetKeychainObject(string key) => null;
}
