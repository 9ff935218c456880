using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace BobbleRally;

/// <summary>Services that are asked over HTTP and answer in JSON. Both are routines for the caller to run.</summary>
public sealed class RestService : BraskSingleton<RestService>
{
    private const string k_json = "application/json";

    // Replies are read between two pictures.
    private const int k_mostBytes = 1 << 16;

    /// <param name="ResultObject">The default when nothing readable has come.</param>
    /// <param name="Success">There was a reply that can be read, or an empty one.</param>
    public readonly record struct ServerResponse<T>(T? ResultObject, bool Success);

    /// <param name="complete">Hears the reply, or the default after a failure.</param>
    /// <param name="authHeader">Is told that the request is JSON, if it doesn't say so yet.</param>
    public static IEnumerator GetRequest<T>(
        string uri, IReadOnlyDictionary<string, object?>? parameters, JsonTypeInfo<T> layout, Action<T?>? complete,
        IDictionary<string, string>? authHeader = null)
    {
        AddContentType(authHeader);
        using var transfer = WebClient.Get(uri + FormatQueryParametersString(parameters), Copy(authHeader), k_mostBytes);
        yield return transfer;
        complete?.Invoke(Read(transfer, layout).ResultObject);
    }

    /// <param name="payLoad">Without one nothing is sent but the question.</param>
    public static IEnumerator Post<T>(
        string path, JsonObject? payLoad, JsonTypeInfo<T> layout, Action<ServerResponse<T>> onComplete, IDictionary<string, string>? authHeader = null)
    {
        if (payLoad != null) AddContentType(authHeader);
        using var transfer = payLoad == null
            ? WebClient.Get(path, Copy(authHeader), k_mostBytes)
            : WebClient.Post(path, Encoding.UTF8.GetBytes(payLoad.ToJsonString()), Copy(authHeader), k_mostBytes);
        yield return transfer;
        if (transfer.Error != null) BraskCore.LogError($"Request failed! Error: {transfer.Error}");
        onComplete(Read(transfer, layout));
    }

    /// <summary>"?userId=7&amp;promoId=3", in the order of the parameters. No value can become another parameter.</summary>
    public static string FormatQueryParametersString(IReadOnlyDictionary<string, object?>? parameters) => parameters is not { Count: > 0 } ? "" :
        "?" + string.Join('&',
            parameters.Select(pair =>
                $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(Convert.ToString(pair.Value, CultureInfo.InvariantCulture) ?? "")}"));

    // Many services write null for what they don't know. It says no more than nothing.
    private static void RemoveNulls(JsonNode? reply)
    {
        if (reply is JsonArray items)
            foreach (var item in items) RemoveNulls(item);
        if (reply is not JsonObject fields) return;
        foreach (var (name, value) in fields.ToArray())
        {
            if (value == null) fields.Remove(name);
            else RemoveNulls(value);
        }
    }

    private static void AddContentType(IDictionary<string, string>? headers)
    {
        if (headers != null && !headers.Values.Contains(k_json)) headers["Content-Type"] = k_json;
    }

    private static Dictionary<string, string>? Copy(IDictionary<string, string>? headers) => headers == null ? null : new(headers);

    private static ServerResponse<T> Read<T>(WebTransfer transfer, JsonTypeInfo<T> layout)
    {
        if (transfer.Error != null) return new(default, false);
        if (transfer.Bytes.Length == 0) return new(default, true);
        try
        {
            var reply = JsonNode.Parse(transfer.Bytes, documentOptions: new JsonDocumentOptions { AllowDuplicateProperties = false });
            RemoveNulls(reply);
            return new(reply.Deserialize(layout), true);
        }
        catch (JsonException error)
        {
            BraskCore.LogError($"RestService: the reply can't be read: {error.Message}");
            return new(default, false);
        }
    }
}
