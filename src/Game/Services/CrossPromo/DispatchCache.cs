using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>A request, and until when its promotion may be shown.</summary>
[method: JsonConstructor]
public readonly record struct CachedPromotionRequest(PromotionRequest Request, DateTimeOffset ExpirationDate);

/// <summary>All requests by name, and the pictures that are being downloaded.</summary>
internal sealed partial class DispatchCache
{
    private const string k_file = "039JHU1LKI09";

    public Dictionary<string, CachedPromotionRequest> Requests { get; private set; } = [];

    /// <summary>Downloads by the address of the picture.</summary>
    public Dictionary<string, AssetRequest> ActiveAssetRequests { get; } = [];

    private static string? PathHere => World.Current.DataFolder is { } folder ? Path.Combine(folder, k_file) : null;

    /// <summary>Loads the requests of an earlier run. If the file can't be read, the service is simply asked again.</summary>
    public void Load()
    {
        if (PathHere is not { } path || World.Current.DiskReader.Read(new SafeFile(path), Understand) is not { } kept) return;
        try
        {
            File.Delete(path);      // or the same promotion would be shown again if the game is killed
            Requests = kept;
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogWarning($"CrossPromo: earlier promotions can't be deleted: {error.Message}");
        }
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

    /// <returns>None for a damaged file. The copy before it may hold what the player has already seen, so it mustn't take its place.</returns>
    private static Dictionary<string, CachedPromotionRequest>? Understand(byte[] content)
    {
        try
        {
            var kept = JsonSerializer.Deserialize(content, CacheLayout.Default.ListCachedPromotionRequest) ?? [];
            return kept.Where(IsFromHere).DistinctBy(cached => cached.Request.Name).ToDictionary(cached => cached.Request.Name);
        }
        catch (Exception error) when (error is JsonException || error.IsDamage())
        {
            BraskCore.LogWarning($"CrossPromo: earlier promotions can't be read: {error.Message}");
            return null;
        }
    }

    private static bool IsFromHere(CachedPromotionRequest cached) =>
        cached.Request.ResponseObject?.Promotion is not { AssetUrl: var picture } || ServiceFiles.Locate(picture) == picture;

    [JsonSerializable(typeof(List<CachedPromotionRequest>))]
    [JsonSourceGenerationOptions(RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true, UseStringEnumConverter = true)]
    private sealed partial class CacheLayout : JsonSerializerContext;
}
