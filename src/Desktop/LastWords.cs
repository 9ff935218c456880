using System.Globalization;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>What the game says when it can't go on, in the player's language. When it is the texts that can't be read, it says it in English.</summary>
internal static class LastWords
{
    public static string AlreadyRunning(string folder) =>
        Say("LAST_WORDS_RUNNING", "Bobble Rally is already running with the progress in {0}. Start this one with --data DIR and a folder of its own.", folder);

    public static string BrokenDown(string file) => Say("LAST_WORDS_BROKEN", "Bobble Rally has broken down. Start it again. {0} tells what happened.", file);

    public static string Incomplete(string file) =>
        Say("LAST_WORDS_INCOMPLETE", "Bobble Rally can't start: {0} is missing or can't be read. Unpack the game again.", file);

    public static string Unpack => Say("LAST_WORDS_UNPACK", "Unpack the whole archive first. Then open Bobble Rally in the unpacked folder.", "");

    // From any thread, and when there is no game yet, or none any more.
    private static string Say(string key, string english, string gap)
    {
        try
        {
            using var world = new World(new WorldSetup { Log = (_, _) => { } });
            using var visit = world.Enter();
            if (BraskCore.LocaliseKeyExists(key)) return BraskCore.LocaliseFormat(key, gap);
        }
        catch (Exception) { }       // whatever has broken may have broken this, too
        return string.Format(CultureInfo.InvariantCulture, english, gap);
    }
}
