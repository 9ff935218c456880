using System.Collections;
using System.Globalization;
using System.Net;
using System.Text;
using Engine;

namespace BobbleRally;

// Web analytics: each visit of a screen and each event is one HTTP request with everything in its address. A request that fails isn't repeated.
public sealed partial class BraskAnalytics
{
    private readonly StringBuilder m_common = new();
    private bool m_bSample;

    private bool IsWebActive => Settings.WebAddress != "";

    /// <summary>
    /// Splits "Category.Action". Among the parameters, the first whole number becomes the event's value, and the first other one its label.
    /// </summary>
    internal static (string Category, string Action, string? Label, int? Value) ReadEvent(
        string sEventName, IReadOnlyDictionary<string, string> parameters, string category)
    {
        string[] parts = sEventName.Split('.');
        string? label = null;
        int? value = null;
        foreach (string text in parameters.Values)
        {
            if (value == null && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)) value = number;
            else label ??= text;
        }
        return parts is [var first, var second, ..] ? (first, second, label, value) : (category, sEventName, label, value);
    }

    /// <summary>Whether this player is in the sample that is counted.</summary>
    /// <param name="deviceId">If it can't be read, the player counts only when the rate takes everybody.</param>
    internal static bool IsSampled(string? deviceId, int rate)
    {
        if (rate < 2) return true;
        return Guid.TryParse(deviceId, out var id) && BitConverter.ToUInt64(id.ToByteArray()) % (ulong)rate == 1;
    }

    private void SetUpWeb()
    {
        m_bSample = IsWebActive && IsSampled(BraskCore.DeviceIdentifier(), Settings.WebSampleRate);
        if (!m_bSample) return;
        AddUrlParam(m_common, "ul", BraskCore.GetSystemLanguageString());
        AddUrlParam(m_common, "sr", string.Create(CultureInfo.InvariantCulture, $"{World.Screen.Size.X}x{World.Screen.Size.Y}"));
        AddUrlParam(m_common, "cid", BraskCore.DeviceIdentifier());
        AddUrlParam(m_common, "an", Settings.WebAppName);
        AddUrlParam(m_common, "av", BraskCore.GetBundleVersion());
        AddUrlParam(m_common, "tid", Settings.WebPropertyId);
        AddUrlParam(m_common, "aid", BraskCore.GetBundleIdentifier());
    }

    private void GALogScreen(string sName) => Submit("appview", ("cd", sName));

    private void GALogEvent(string sCategory, string sAction, string? sLabel, int? nValue) =>
        Submit("event", ("ec", sCategory), ("ea", sAction), ("el", sLabel), ("ev", nValue?.ToString(CultureInfo.InvariantCulture)));

    private void GALogEventParameters(string sEventName, IReadOnlyDictionary<string, string> parameters)
    {
        var (category, action, label, value) = ReadEvent(sEventName, parameters, Settings.WebDefaultCategory);
        GALogEvent(category, action, label, value);
    }

    /// <summary>A label and a number say little about a race, so all other parameters are sent by name as well.</summary>
    private void GALogGameEvent(string sEventName, IReadOnlyDictionary<string, string> parameters)
    {
        // Most payloads begin with how long the player has been playing. That is nothing new, so it isn't used as label or value.
        var news = new OrderedDictionary<string, string>(
            parameters.Where(static value => value.Key is not (UsageCounters.k_numSessions or UsageCounters.k_gameTime)));
        var (category, action, label, value) = ReadEvent(sEventName, news, Settings.WebDefaultCategory);
        Submit("event",
        [
            ("ec", category), ("ea", action), ("el", label), ("ev", value?.ToString(CultureInfo.InvariantCulture)),
            .. parameters.Select(static value => ($"p.{value.Key}", value.Value)),
        ]);
    }

    private void Submit(string type, params ReadOnlySpan<(string Key, string? Value)> values)
    {
        if (!m_bSample) return;
        var url = new StringBuilder(Settings.WebAddress.TrimEnd('/')).Append("/collect?v=1").Append(m_common);
        AddUrlParam(url, "t", type);
        foreach (var (key, value) in values)
            if (value != null) AddUrlParam(url, key, value);
        Run(Submit(url.ToString()));
    }

    private static IEnumerator Submit(string sUrl)
    {
        using var transfer = WebClient.Get(sUrl);
        yield return transfer;
    }

    private static void AddUrlParam(StringBuilder builder, string key, string? val) =>
        builder.Append('&').Append(key).Append('=').Append(WebUtility.UrlEncode(val ?? ""));
}
