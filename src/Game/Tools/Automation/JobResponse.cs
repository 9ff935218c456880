using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BobbleRally.Drov;

/// <summary>The reply to a test driver: {"status": "0", "value": …}. All numbers are sent as texts.</summary>
public class JobResponse
{
    /// <summary>These names and numbers are known to test drivers.</summary>
    public enum EStatus
    {
        Success, IndexOutOfBounds, NoCollection, NoString, NoStringLength, NoStringWrapper, NoSuchDriver, NoSuchElement, NoSuchFrame,
        UnknownCommand, ObsoleteElement, ElementNotDisplayed, InvalidElementState, UnhandledError, ExpectedError, ElementNotSelectable,
        NoSuchDocument, UnexpectedJavaScriptError, NoScriptResult, XPathLookupError, NoSuchCollection, Timeout, NullPointer,
        NoSuchWindow, InvalidCookieDomain, UnableToSetCookie, UnexpectedAlertOpen, NoAlertPresent, AsyncScriptTimeout,
        InvalidElementCoordinates, InvalidSelector = 32,
    }

    // Replies never become part of a web page, so special characters can stay readable.
    private static readonly JsonSerializerOptions s_plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    protected JobResponse(JsonNode value) => Content = value;

    public EStatus Status { get; set; }
    public JsonNode Content { get; }

    public override string ToString() => new JsonObject
    {
        ["status"] = ((int)Status).ToString(CultureInfo.InvariantCulture),
        ["value"] = Content.DeepClone(),
    }.ToJsonString(s_plain);
}

public sealed class StringResponse(string text = "") : JobResponse(JsonValue.Create(text));

/// <summary>An object whose properties are texts, or a list of such objects.</summary>
public sealed class JSONResponse : JobResponse
{
    /// <summary>Sends the value unchanged.</summary>
    public JSONResponse(JsonNode value) : base(value) { }

    public static JSONResponse FromObject(params (string Name, object Value)[] properties) => new(Convert(properties));

    public static JSONResponse FromArray<T>(IEnumerable<T> items, Func<T, (string Name, object Value)[]> formatter) =>
        new(new JsonArray([.. items.Select(item => Convert(formatter(item)))]));

    private static JsonObject Convert((string Name, object Value)[] properties) =>
        new(properties.Select(
            static property => KeyValuePair.Create(property.Name, (JsonNode?)System.Convert.ToString(property.Value, CultureInfo.InvariantCulture))));
}
