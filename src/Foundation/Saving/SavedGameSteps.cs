namespace BobbleRally;

/// <summary>
/// What newer games do differently in the saved game, as numbered steps from one version to the next. A new one is added at the end, and none is
/// ever changed: each saved game has taken those before it. A step that turns a number into a name:
/// <code>static saved => { if (saved.HasKey("Hat")) saved.SetString("Hat", saved.GetInt("Hat", 0) == 1 ? "Crown" : "Cap"); }</code>
/// </summary>
internal static class SavedGameSteps
{
    private const string k_versionKey = "SaveVersion";

    private static readonly Action<Prefs>[] s_steps = [];

    public static void BringUpToDate(Prefs saved)
    {
        int taken = Math.Max(saved.GetInt(k_versionKey, 0), 0);
        for (int step = taken; step < s_steps.Length; step++) s_steps[step](saved);
        // One that a newer game has written keeps its number.
        if (taken < s_steps.Length || !saved.HasKey(k_versionKey)) saved.SetInt(k_versionKey, s_steps.Length);
    }
}
