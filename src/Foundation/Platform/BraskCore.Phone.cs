namespace BobbleRally;

// What only phones have. The game may ask all the same, and gets the answer of a device without it.
public sealed partial class BraskCore
{
    public static bool IsSimulator => false;
    public static bool IsDeviceAndroidTV => IsDeviceTV;
    public static bool IsDeviceTablet => !IsDeviceTV;
    public static bool IsAndroidMOrHigher => true;

    public static string AndroidDeviceIdentifier() => VendorIdentifier();

    public static bool IsAppInstalledOnDevice(string identifier) => false;

    public static bool HasCameraPermissions() => false;
    public static void RequestCameraPermissions(string objectName, string callbackName) { }
    public static void ShareImage(string imagePath, string subject) { }

    public static bool BraskStartAirplay(int textureId, float aspectRatio, string screenTitle) => false;
    public static void BraskStopAirplay() { }

    public static void SetKeychainObject(string key, string value) { }
    public static string? GetKeychainObject(string key) => null;
}
