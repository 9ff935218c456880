/*
 * Adds values of live components to an event's parameters, as a configuration file directs.
 * LoadPayloadConfig has to run first; until then, or with payloads switched off, events pass
 * through unchanged. GetPayload looks up the payload with the event's name, AddPayloadParameters
 * walks its entries and those of included payloads, and ReadMember finds each value by reflection.
 * LogWithPayload then logs the result as an ordinary event.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Engine;

namespace BobbleRally;

// Designers can add values of the running game to an event without code, if the settings allow it (UsesPayloads).
public sealed partial class BraskAnalytics
{
    private const string k_sDefaultPayloadConfigFile = "BraskAnalytics_PayloadConfig", k_payloadDataSource = "Player";
    /// <summary>
    /// Private members count, but not static ones, nor private ones declared in a base class.
    /// </summary>
    private const BindingFlags k_members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private List<PayloadConfig> m_config = [];

    [ForPhones] public static void LogWithPayload(string sEventName, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) =>
        LogWithPayload(sEventName, [], eProviders);

    public static void LogWithPayload(
        string sEventName, OrderedDictionary<string, string> parameters, EAnalyticsProvider eProviders = EAnalyticsProvider.k_eNone) =>
        Log(sEventName, GetPayload(sEventName, parameters), eProviders);

    /// <summary>Adds the event's payload to the parameters. Values that are there already stay.</summary>
    public static OrderedDictionary<string, string> GetPayload(string sEventName, OrderedDictionary<string, string> parameters)
    {
        // The caller's own dictionary is filled and returned, not a copy.
        if (Exists && Get.m_config.Count > 0) Get.AddPayloadParameters(sEventName, parameters, []);
        return parameters;
    }

    private void LoadPayloadConfig()
    {
        if (Settings.UsesPayloads) m_config = PayloadConfig.Read(World.Resources.Find<string>(k_sDefaultPayloadConfigFile) ?? "");
    }

    /// <param name="open">Payloads that are being filled right now: one that includes itself would never end.</param>
    private void AddPayloadParameters(string sPayloadName, OrderedDictionary<string, string> parameters, HashSet<string> open)
    {
        if (m_config.Find(payload => payload.Name == sPayloadName) is not { } config) return;
        // Holds only the path from the event down to here, as each name is removed at the end. Two
        // payloads may thus both include a third, while A including B including A stops at the
        // second A, and the remaining entries are still filled.
        if (!open.Add(sPayloadName))
        {
            BraskCore.LogError($"BraskAnalytics: the payload {sPayloadName} includes itself");
            return;
        }
        foreach (var (key, source) in config.Params)
        {
            // For an include, the key is the other payload's name. Otherwise the first value wins,
            // and the key is checked before reading because reading may call a method.
            if (source == PayloadConfig.k_include) AddPayloadParameters(key, parameters, open);
            else if (!parameters.ContainsKey(key) && ReadMember(source) is { } value) parameters[key] = value;
        }
        open.Remove(sPayloadName);
    }

    /// <summary>Null when the member's value isn't a text.</summary>
    private string? ReadMember(string source)
    {
        var (owner, component, member) = SplitAttributeName(source);
        // A name without dots comes back as three equal parts: "Speed" means the member Speed of
        // the component Player on the object Game. "Truck.Speed" means the component Truck on the
        // object Truck.
        if (component == member)
        {
            owner = nameof(Game);
            component = k_payloadDataSource;
        }
        if (World.FindObject(owner)?.Components.FirstOrDefault(part => part.GetType().Name == component) is not { } found) return null;
        try { return ReadMember(found, member) as string; }
        catch (Exception error) when (error is TargetInvocationException or AmbiguousMatchException)
        {
            // Reflection wraps what a getter or method throws, so the inner exception is the real
            // cause. An ambiguous name has none.
            BraskCore.LogError($"ERROR invoking reflected payload parameter {source} threw an exception: {error.InnerException ?? error}");
            return null;
        }
    }

    [UnconditionalSuppressMessage("Trimming", "IL2075", Justification = "Native builds keep the game's own code whole.")]
    private static object? ReadMember(Component component, string member)
    {
        var type = component.GetType();
        // Field, readable property and parameterless method are tried in this order; GetAttribute
        // is asked only if none exists.
        if (type.GetField(member, k_members) is { } field) return field.GetValue(component);
        if (type.GetProperty(member, k_members) is { CanRead: true } property) return property.GetValue(component);
        if (type.GetMethod(member, k_members, []) is { } method) return method.Invoke(component, []);
        return type.GetMethod("GetAttribute", k_members, [typeof(string)])?.Invoke(component, [member]);
    }
}
