using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Reports about the player, to which nobody listens; and remote attributes, which retune the game from outside.</summary>
public sealed class BraskAnalytics : BraskSingleton<BraskAnalytics>
{
    private IReadOnlyDictionary<string, string>? m_attributes;

    /// <summary>New attributes are here.</summary>
    public event Action? ABTestDataReceived;

    /// <summary>None before any have arrived.</summary>
    public static IReadOnlyDictionary<string, string>? ABTestData => Exists ? Get.m_attributes : null;

    public static string GetABTestAttributeString(string sAttribute, string sDefault) =>
        ABTestData?.GetValueOrDefault(sAttribute) ?? sDefault;

    public static int GetABTestAttributeInt(string sAttribute, int nDefault) => Read(sAttribute, nDefault);
    public static float GetABTestAttributeFloat(string sAttribute, float fDefault) => Read(sAttribute, fDefault);
    public static bool GetABTestAttributeBool(string sAttribute, bool bDefault) => Read(sAttribute, bDefault);

    /// <summary>Not for children.</summary>
    public void InitAttribution() { }

    public static void StartSession() { }

    public static void Log(string sEventName, IReadOnlyDictionary<string, string> parameters) { }

    public static void LogCurrencyGiven(string currency, int amount, string rewardType, float bonus) { }

    public static void LogCurrencySpent(string currency, int amount, string itemType, string item, float discount) { }

    public static void LogCurrencyBalance(string currency, int balance) { }

    public void Receive(IReadOnlyDictionary<string, string> attributes)
    {
        m_attributes = attributes;
        ABTestDataReceived?.Invoke();
    }

    // A value that can't be read mustn't keep the others from being applied.
    private static T Read<T>(string name, T otherwise) where T : IParsable<T>
    {
        if (ABTestData?.GetValueOrDefault(name) is not { } text) return otherwise;
        if (T.TryParse(text, CultureInfo.InvariantCulture, out var value)) return value;
        BraskCore.LogError($"BraskAnalytics: \"{text}\" is no value for {name}");
        return otherwise;
    }
}
