using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally;

// The story of a run that has broken down stays beside the player's progress, and holds nothing of the player. It is sent only when the
// settings say where to, the player has agreed, and once.
public sealed partial class BraskAnalytics
{
    private const string k_sentStoryKey = "SentStory";

    private bool m_hasLookedForStory;

    private static ICrashReporter? Crashes => World.Current.Own<Providers>().Find<ICrashReporter>();

    /// <summary>A line for the story of this run.</summary>
    public static void LogToCrashlytics(string message) => Crashes?.Log(message);

    public static void LogKVMToCrashlytics(string key, string value) => Crashes?.Log($"{key}: {value}");

    /// <summary>For developers who look for a story of their own: the game never says who plays.</summary>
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
