/*
 * Reads and writes the player's values in two stores, the local one and, when it can be used, the
 * cloud's. Setters write to both, so the local store also holds what the cloud was given. Getters
 * ask the cloud first and the local store when CloudToRead picks no provider. While Get is null,
 * setters do nothing and getters hand back the caller's default.
 */
namespace BobbleRally;

public sealed partial class BraskPlayerPrefs
{
    public static void SetInt(string key, int value, bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        CloudToWrite(key, bUseCloudIfAvailable)?.SetInt(key, value);
        LocalPrefs.SetInt(key, value);
    }

    [ForPhones] public static void SetBool(string key, bool value, bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        CloudToWrite(key, bUseCloudIfAvailable)?.SetBool(key, value);
        LocalPrefs.SetBool(key, value);
    }

    public static void SetFloat(string key, float value, bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        CloudToWrite(key, bUseCloudIfAvailable)?.SetFloat(key, value);
        LocalPrefs.SetFloat(key, value);
    }

    public static void SetString(string key, string? value, bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        // The cloud gets an empty text for null, the local store the null itself.
        CloudToWrite(key, bUseCloudIfAvailable)?.SetString(key, value ?? "");
        LocalPrefs.SetString(key, value);
    }

    /// <summary>
    /// The local store is asked only when no provider was picked: a 0 from the cloud is an answer
    /// and stands.
    /// </summary>
    public static int GetInt(string key, int nDefaultValue, bool bUseCloudIfAvailable = true) =>
        Get is null ? nDefaultValue
        : CloudToRead(key, bUseCloudIfAvailable)?.GetInt(key, nDefaultValue) ?? LocalPrefs.GetInt(key, nDefaultValue);

    [ForPhones] public static bool GetBool(string key, bool bDefaultValue, bool bUseCloudIfAvailable = true) =>
        Get is null ? bDefaultValue
        : CloudToRead(key, bUseCloudIfAvailable)?.GetBool(key, bDefaultValue) ?? LocalPrefs.GetBool(key, bDefaultValue);

    public static float GetFloat(string key, float fDefaultValue, bool bUseCloudIfAvailable = true) =>
        Get is null ? fDefaultValue
        : CloudToRead(key, bUseCloudIfAvailable)?.GetFloat(key, fDefaultValue) ?? LocalPrefs.GetFloat(key, fDefaultValue);

    public static string GetString(string key, string sDefaultValue, bool bUseCloudIfAvailable = true) =>
        Get is null ? sDefaultValue
        : CloudToRead(key, bUseCloudIfAvailable)?.GetString(key, sDefaultValue) ?? LocalPrefs.GetString(key, sDefaultValue);

    public static bool HasKey(string key, bool bUseCloudIfAvailable = true) =>
        Get is not null && (CloudFor(bUseCloudIfAvailable)?.HasKey(key) ?? LocalPrefs.HasKey(key));

    /// <summary>
    /// Without the cloud only the local value goes, and a later read that allows the cloud can
    /// still find the key there.
    /// </summary>
    public static void DeleteKey(string key, bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        CloudFor(bUseCloudIfAvailable)?.Delete(key);
        LocalPrefs.DeleteKey(key);
    }

    public static void DeleteAll(bool bUseCloudIfAvailable = true)
    {
        if (Get is null) return;
        CloudFor(bUseCloudIfAvailable)?.DeleteAll();
        LocalPrefs.Clear();
    }

    /// <summary>
    /// During a conflict MarkUnresolved has switched UseCloud off, so values stay local until
    /// MarkResolved.
    /// </summary>
    private static ICloudPrefsProvider? CloudFor(bool isWanted) =>
        isWanted && Here is { UseCloud: true, Cloud: { IsAvailable: true } cloud } ? cloud : null;

    /// <summary>
    /// A key that the provider doesn't accept is kept in the local store alone.
    /// </summary>
    private static ICloudPrefsProvider? CloudToWrite(string key, bool isWanted) =>
        CloudFor(isWanted) is { } cloud && cloud.IsValidKey(key) ? cloud : null;

    /// <summary>
    /// With UseLocalFallThru on, a key that the cloud lacks is read locally; with it off, the cloud
    /// is asked all the same, with the caller's default.
    /// </summary>
    private static ICloudPrefsProvider? CloudToRead(string key, bool isWanted) =>
        CloudFor(isWanted) is { } cloud && (cloud.HasKey(key) || !UseLocalFallThru) ? cloud : null;
}
