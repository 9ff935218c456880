using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace BobbleRally;

// Remote attributes: figures with which the makers retune the game while it runs. The last ones are saved, for a start without the service.
public sealed partial class BraskAnalytics
{
    private const string k_gsGameConfigPrefKey = "GSGameConfig", k_gsGameConfigPropertyShortCode = AccountField.k_gameConfig;

    // A larger figure is surely a typing mistake of the makers.
    private const int k_most = 1_000_000;

    // The first has all attributes as texts. The second has only those that arrived as texts: only these are read by type.
    private Dictionary<string, string>? m_gsLatestABTestDataStringDict;
    private Dictionary<string, string> m_texts = [];

    // What attributes have replaced, to put it back.
    private readonly Dictionary<string, string> m_authored = [];

    /// <summary>New attributes have arrived. The three events follow each other.</summary>
    public event Action? ABTestDataPrepare;
    public event Action? ABTestDataReceived;
    public event Action? ABTestDataFinished;

    /// <summary>Null until attributes have arrived for the first time.</summary>
    public static IReadOnlyDictionary<string, string>? ABTestData => Exists ? Get.m_gsLatestABTestDataStringDict : null;

    public static string GetABTestAttributeString(string sAttribute, string sDefault) => Find(sAttribute) ?? sDefault;

    /// <param name="nLeast">Smaller figures are ignored. Negative ones never make sense in this game, and some figures have to be larger still.</param>
    public static int GetABTestAttributeInt(string sAttribute, int nDefault, int nLeast = 0) =>
        Read(
            sAttribute, nDefault,
            text => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) && value >= nLeast && value <= k_most
                ? value
                : null);

    /// <param name="fLeast">As in <see cref="GetABTestAttributeInt"/>.</param>
    public static float GetABTestAttributeFloat(string sAttribute, float fDefault, float fLeast = 0, float fMost = k_most) =>
        Read(
            sAttribute, fDefault,
            text => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && value >= fLeast && value <= fMost
                ? value
                : null);

    public static bool GetABTestAttributeBool(string sAttribute, bool bDefault) =>
        Read(sAttribute, bDefault, static text => bool.TryParse(text, out bool value) ? value : null);

    [ForPhones] public static string GetABTestItemAttributeString(string sItem, string sAttribute, string sDefault) =>
        GetABTestAttributeString($"{sItem}.{sAttribute}", sDefault);
    [ForPhones]
    public static int GetABTestItemAttributeInt(string sItem, string sAttribute, int nDefault) => GetABTestAttributeInt($"{sItem}.{sAttribute}", nDefault);
    [ForPhones] public static float GetABTestItemAttributeFloat(string sItem, string sAttribute, float fDefault) =>
        GetABTestAttributeFloat($"{sItem}.{sAttribute}", fDefault);
    [ForPhones]
    public static bool GetABTestItemAttributeBool(string sItem, string sAttribute, bool bDefault) => GetABTestAttributeBool($"{sItem}.{sAttribute}", bDefault);

    /// <summary>To be called by whoever writes an attribute over what the game was made with.</summary>
    public void Replace<T>(string sAttribute, T authored) =>
        m_authored.TryAdd(sAttribute, Convert.ToString(authored, CultureInfo.InvariantCulture) ?? "");

    public bool HasReceivedABTestData() => m_gsLatestABTestDataStringDict != null;

    /// <summary>Replaces all earlier attributes.</summary>
    public void Receive<T>(IEnumerable<KeyValuePair<string, T>> attributes)
    {
        var known = attributes.Where(attribute => attribute.Value != null).ToList();
        m_gsLatestABTestDataStringDict = known.ToDictionary(
            attribute => attribute.Key,
            attribute => Convert.ToString(attribute.Value, CultureInfo.InvariantCulture) ?? "");
        m_texts = known.Where(attribute => attribute.Value is string).ToDictionary(attribute => attribute.Key, attribute => (string)(object)attribute.Value!);
        ProcessABTestData();
    }

    /// <summary>
    /// Hands attributes to the components that they name. "AdsManager.MaxCurrency", for example, reaches the component AdsManager on the object of
    /// the same name, which gets "SetAttribute" with "member.value".
    /// </summary>
    /// <param name="sItemName">Only attributes whose name begins with this are applied.</param>
    public void ApplyABTestAttributes(string sItemName = "")
    {
        foreach (var (name, value) in m_gsLatestABTestDataStringDict ?? [])
        {
            if (!name.StartsWith(sItemName, StringComparison.Ordinal)) continue;
            var (owner, component, member) = SplitAttributeName(name);
            var listener = World.FindObject(owner)?.Components.FirstOrDefault(part => part.GetType().Name == component);
            (listener as IBroadcastListener)?.OnBroadcast("SetAttribute", $"{member}.{value}");
        }
    }

    internal static (string Owner, string Component, string Member) SplitAttributeName(string sAttributeName) => sAttributeName.Split('.') switch
    {
        [var owner, var component, var member, ..] => (owner, component, member),
        [var owner, var member] => (owner, owner, member),
        _ => (sAttributeName, sAttributeName, sAttributeName),
    };

    private static string? Find(string name) => Exists && Get.m_texts.GetValueOrDefault(name) is { Length: > 0 } text ? text : null;

    // An attribute that can't be read changes nothing, and mustn't keep the others from being applied.
    private static T Read<T>(string name, T otherwise, Func<string, T?> parse) where T : struct
    {
        if (Find(name) is not { } text) return otherwise;
        if (parse(text) is { } value)
        {
            Get.Replace(name, otherwise);
            return value;
        }
        BraskCore.LogError($"BraskAnalytics: \"{text}\" is no value for {name}");
        return otherwise;
    }

    private void ProcessABTestData()
    {
        BraskCore.Log("[BraskAnalytics] ProcessABTestData");
        Raise(nameof(ABTestDataPrepare), ABTestDataPrepare);
        Raise(nameof(ABTestDataReceived), ABTestDataReceived);
        Raise(nameof(ABTestDataFinished), ABTestDataFinished);

        static void Raise(string name, Action? step)
        {
            if (step == null) return;
            BraskCore.Log($"[BraskAnalytics] ProcessABTestData : {name}");
            step();
        }
    }

    private void GSLoadLocalGameConfig()
    {
        string text = BraskPlayerPrefs.GetString(k_gsGameConfigPrefKey, "");
        if (text == "") return;
        try { Receive(ServiceJson.Read(text)); }
        catch (JsonException) { BraskCore.LogError("BraskAnalytics: the saved attributes can't be read"); }
    }

    /// <summary>
    /// The player has gone to another service, whose attributes hold from the next start on. Those of the last one hold no longer.
    /// </summary>
    public void PrepareNextStart()
    {
        if (m_authored.Count > 0) Receive(m_authored);
        AskForGameConfig(static _ => { });
    }

    // Only once in each run: the game shouldn't change while it is being played.
    private IEnumerator GSWaitForLogin()
    {
        while (!BraskBackend.Get.IsLoggedIn) yield return null;
        AskForGameConfig(Receive);
    }

    private static void AskForGameConfig(Action<IReadOnlyDictionary<string, object?>> use)
    {
        var client = ServiceClient.Get;
        client.Send(new ClientRequest(
            RequestKind.k_property,
            new Dictionary<string, object?> { [AccountField.k_propertyShortCode] = k_gsGameConfigPropertyShortCode },
            Take) { Id = client.NextId(), Player = client.UserId, IsDurable = true });

        void Take(ClientReply response)
        {
            if (response.Data.GetValueOrDefault(AccountField.k_property) is not IReadOnlyDictionary<string, object?> property) return;
            BraskPlayerPrefs.SetString(k_gsGameConfigPrefKey, ServiceJson.Write(property));
            use(property);
        }
    }
}
