using System.Text.Json;

namespace BobbleRally.Backend.Promotions;

/// <summary>Another game that players may hear of, as content/promotions.json describes it.</summary>
public sealed record PromotedGame(string Id, string Name, int MaxImpressions)
{
    private static readonly JsonSerializerOptions s_json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, RespectRequiredConstructorParameters = true,
    };

    /// <summary>Keys of texts that the game has.</summary>
    public string Description { get; init; } = "";
    public string ButtonText { get; init; } = "";

    /// <summary>By which a machine knows that it is installed. A game never hears of itself.</summary>
    public string AndroidBundleId { get; init; } = "";
    public string IosUrlScheme { get; init; } = "";

    public string AppleStoreUrl { get; init; } = "";
    public string AndroidStoreUrl { get; init; } = "";
    public string AmazonStoreUrl { get; init; } = "";

    /// <summary>At the service that counts where players come from. Without one nothing is counted.</summary>
    public string AppId { get; init; } = "";
    public string AppsFlyerIosAppId { get; init; } = "";

    /// <summary>A PNG file.</summary>
    public string Picture { get; private init; } = "";

    /// <summary>None when there is no such file.</summary>
    /// <param name="areSamples">Those that only developers hear of.</param>
    public static IReadOnlyList<PromotedGame> Read(string contentFolder, bool areSamples = false)
    {
        string list = Path.Combine(contentFolder, areSamples ? "promotions/samples.json" : "promotions.json");
        var games = File.Exists(list) ? JsonSerializer.Deserialize<List<PromotedGame>>(File.ReadAllText(list), s_json)! : [];
        return games.ConvertAll(game => game with { Picture = Path.Combine(contentFolder, "promotions", game.Id + ".png") });
    }
}
