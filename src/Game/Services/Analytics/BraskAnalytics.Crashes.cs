using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

// The log of a run that has crashed stays in the player's data folder, and says nothing about the player. It is sent only once, and only when
// the settings have an address for it and the player has agreed.
public sealed partial class BraskAnalytics
{
    private const string k_sentStoryKey = "SentStory";

    private bool m_hasLookedForStory;

    private static ICrashReporter? Crashes => World.Current.Own<Providers>().Find<ICrashReporter>();

    /// <summary>Adds a line to the log of this run.</summary>
    public static void LogToCrashlytics(string message) => Crashes?.Log(message);

    public static void LogKVMToCrashlytics(string key, string value) => Crashes?.Log($"{key}: {value}");

    /// <summary>For developers who want to find their own crash logs. The released game never sets a user.</summary>
    public static void SetCrashlyticsUserId(string userId)
    {
        if (userId != "") Crashes?.Log($"User: {userId}");
    }

    private void SendLastStory()
    {
        if (m_hasLookedForStory || Settings.CrashAddress == "") return;
        m_hasLookedForStory = true;
        if (Crashes?.LastStory is not { } story) return;
        byte[] text = Encoding.UTF8.GetBytes(story);
        string mark = Convert.ToHexString(SHA256.HashData(text));
        if (World.Preferences.GetString(k_sentStoryKey) != mark) Run(SendStory(text, mark));
    }

    private IEnumerator SendStory(byte[] text, string mark)
    {
        using var transfer = WebClient.Post(Settings.CrashAddress, text);
        yield return transfer;
        if (transfer.Error == null) World.Preferences.SetString(k_sentStoryKey, mark);
        else BraskCore.LogWarning($"BraskAnalytics: the last story can't be sent: {transfer.Error}");
    }
}
