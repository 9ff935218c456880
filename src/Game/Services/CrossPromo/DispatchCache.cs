using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>Until when a request's promotion may be shown.</summary>
[method: JsonConstructor]
public readonly record struct CachedPromotionRequest(PromotionRequest Request, DateTimeOffset ExpirationDate);

/// <summary>All requests of this game by their names, and the pictures that are on their way.</summary>
internal sealed partial class DispatchCache
{
    private const string k_file = "039JHU1LKI09";

    public Dictionary<string, CachedPromotionRequest> Requests { get; private set; } = [];

    /// <summary>By their addresses.</summary>
    public Dictionary<string, AssetRequest> ActiveAssetRequests { get; } = [];

    private static string? PathHere => World.Current.DataFolder is { } folder ? Path.Combine(folder, k_file) : null;

    /// <summary>What an earlier start has left. What can't be read is as good as nothing: the service is asked again.</summary>
    public void Load()
    {
        if (PathHere is not { } path || !File.Exists(path)) return;
        try
        {
            var kept = JsonSerializer.Deserialize(File.ReadAllBytes(path), CacheLayout.Default.ListCachedPromotionRequest) ?? [];
            File.Delete(path);      // or a game that is killed would show the same again
            Requests = kept.DistinctBy(cached => cached.Request.Name).ToDictionary(cached => cached.Request.Name);
        }
        catch (Exception error) when (error is JsonException
            || error.IsDamage()) { BraskCore.LogWarning($"CrossPromo: earlier promotions can't be read: {error.Message}"); }
    }

    public void Save()
    {
        try
        {
            if (PathHere is { } path && Requests.Count > 0)
                new SafeFile(path).Write(JsonSerializer.SerializeToUtf8Bytes(Requests.Values.ToList(), CacheLayout.Default.ListCachedPromotionRequest));
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogWarning($"CrossPromo: promotions can't be kept: {error.Message}"); }
    }

    [JsonSerializable(typeof(List<CachedPromotionRequest>))]
    [JsonSourceGenerationOptions(RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true, UseStringEnumConverter = true)]
    private sealed partial class CacheLayout : JsonSerializerContext;
}
