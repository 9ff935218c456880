using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>
/// What the game has noted about the saved games that online services keep of the player. Only this machine knows it: so no service can say that it has
/// an earlier state of the saved game here, and be replaced or believed for it.
/// </summary>
internal static class ProfileNotes
{
    // Each account has both of its own.
    private static readonly string s_version = MachineKey.Of("SavedVersion "), s_sent = MachineKey.Of("SavedLast "), s_origin = MachineKey.Of("SavedGameFrom");

    /// <summary>The service's version with which the saved game on this machine goes on. -1: they have nothing to do with each other.</summary>
    public static int Version => Saved.GetInt(s_version + Account, OlderVersion);

    /// <summary>The host of the service from which the player has taken over the present saved game. Empty: it is their own.</summary>
    public static string Origin
    {
        get => Saved.GetString(s_origin, "");
        set => Saved.SetString(s_origin, value);
    }

    private static Prefs Saved => BraskPlayerPrefs.LocalPrefs;

    private static string Player => BraskBackend.Get.UserId;

    // A service may move to another port, and has the same accounts there. It may also make the player's id as long as it likes.
    private static string Account => Shorten($"{World.Current.Own<ServiceAccess>().Connection?.Address} {Player}");

    // Older games noted the version under the player's id alone, and before that only the last one.
    private static int OlderVersion => Saved.GetInt(
        MachineKey.k_olderVersion + Player, Saved.GetString(MachineKey.k_olderUser, "") == Player ? Saved.GetInt(ProfileField.k_version, -1) : -1);

    /// <summary>Nobody has saved at the service since this machine last did, or last took over what is there.</summary>
    public static bool HaveAllOf(CloudProfile theirs) =>
        theirs.Version == Version
        || theirs.Version < Version && theirs.IsFromHere        // the service has lost the last ones
        || MarkOf(theirs) == Saved.GetString(s_sent + Account, "")      // the reply has never come
        || theirs.OlderName != "" && theirs.OlderName == Saved.GetString(MachineKey.k_olderSave, "");

    public static void Follow(int version) => Saved.SetInt(s_version + Account, version);

    /// <summary>To be called before it is sent: whatever happens then, the game knows it again.</summary>
    public static void NoteSent(CloudProfile profile) => Saved.SetString(s_sent + Account, MarkOf(profile));

    /// <summary>Another saved game takes the place of the one that went on with those of the services.</summary>
    public static void Forget()
    {
        foreach (string key in Saved.Select(static pair => pair.Key).Where(IsAboutVersion).ToList()) Saved.DeleteKey(key);
    }

    private static bool IsAboutVersion(string key) => Array.Exists(
        [s_version, s_sent, MachineKey.k_olderVersion, MachineKey.k_olderUser, MachineKey.k_olderSave],
        start => key.StartsWith(start, StringComparison.Ordinal));

    private static string MarkOf(CloudProfile profile) =>
        Shorten(ServiceJson.Write(profile.ToDocument().OrderBy(static pair => pair.Key, StringComparer.Ordinal)));

    private static string Shorten(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
