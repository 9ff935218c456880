namespace BobbleRally;

/// <summary>
/// Some values in the saved game belong to this machine, such as what it owes to an online service. They never go to a service and never come from
/// one, and they stay when another saved game takes the place of this one.
/// </summary>
public static class MachineKey
{
    // Before keys had a sign, these told with which version of which service the saved game goes on.
    public const string k_olderVersion = "versionOf", k_olderUser = "userId", k_olderSave = "saveId";

    private const char k_sign = '@';

    // And these what the player calls a friend, and what the races of the day owed to a service.
    private const string k_olderAlias = "Alias";
    private static readonly string[] s_olderDebts = ["DCNeedsProgressing", "DCCollecting", "DCStarting", "DCBuying", "DCSyncL"];

    public static string Of(string name) => k_sign + name;

    public static bool Is(string key) =>
        key.StartsWith(k_sign) || key is k_olderUser or k_olderSave || key.StartsWith(k_olderVersion, StringComparison.Ordinal)
        || key.EndsWith(k_olderAlias, StringComparison.Ordinal) || s_olderDebts.Contains(key);
}
