using Engine;

namespace BobbleRally;

/// <summary>
/// What the game has noted about the online service that it uses now, or still owes to it. It is in the saved game, but each service has notes of its
/// own, and none ever hears of them. So a player who goes to a friend's service and back finds everything there as it was.
/// </summary>
public static class ServiceNotes
{
    public static bool Has(string name) => BraskPlayerPrefs.HasKey(KeyOf(name), bUseCloudIfAvailable: false);

    public static int GetInt(string name, int otherwise) => BraskPlayerPrefs.GetInt(KeyOf(name), otherwise, bUseCloudIfAvailable: false);

    public static string GetString(string name, string otherwise) => BraskPlayerPrefs.GetString(KeyOf(name), otherwise, bUseCloudIfAvailable: false);

    public static void Set(string name, int value) => BraskPlayerPrefs.SetInt(KeyOf(name), value, bUseCloudIfAvailable: false);

    public static void Set(string name, string value) => BraskPlayerPrefs.SetString(KeyOf(name), value, bUseCloudIfAvailable: false);

    public static void Delete(string name)
    {
        if (Has(name)) BraskPlayerPrefs.DeleteKey(KeyOf(name), bUseCloudIfAvailable: false);
    }

    /// <summary>Older games didn't say to which service a note belongs. It was the one that the player used.</summary>
    /// <param name="key">Where it was in the saved game.</param>
    public static void Adopt(string key)
    {
        var saved = BraskPlayerPrefs.LocalPrefs;
        if (!saved.HasKey(key)) return;
        string note = saved.GetString(key, "");     // read as a number later, if it is one
        saved.DeleteKey(key);
        if (!Has(key)) Set(key, note);
    }

    private static string KeyOf(string name) => MachineKey.Of($"{World.Current.Own<ServiceAccess>().Address} {name}");
}
