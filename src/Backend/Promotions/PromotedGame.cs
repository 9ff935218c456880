using System.Text.Json;
using System.Text.Json.Serialization;

namespace BobbleRally.Backend.Promotions;

/// <summary>Another game that players may hear of, as content/promotions.json describes it.</summary>
public sealed partial record PromotedGame(string Id, string Name, int MaxImpressions)
{
    /// <summary>Keys of texts that the game has.</summary>
    public string Description { get; set; } = "";
    public string ButtonText { get; set; } = "";

    /// <summary>Shows a machine that the game is installed. A game never hears of itself.</summary>
    public string AndroidBundleId { get; set; } = "";
    public string IosUrlScheme { get; set; } = "";

    public string AppleStoreUrl { get; set; } = "";
    public string AndroidStoreUrl { get; set; } = "";
    public string AmazonStoreUrl { get; set; } = "";

    /// <summary>Its id at the service that counts where players come from. Without one, nothing is counted.</summary>
    public string AppId { get; set; } = "";
    public string AppsFlyerIosAppId { get; set; } = "";

    /// <summary>A PNG file.</summary>
    public string Picture { get; private init; } = "";

    /// <summary>Empty when there is no such file.</summary>
    /// <param name="areSamples">Those that only developers hear of.</param>
    public static IReadOnlyList<PromotedGame> Read(string contentFolder, bool areSamples = false)
    {
        string list = Path.Combine(contentFolder, areSamples ? "promotions/samples.json" : "promotions.json");
        var games = File.Exists(list) ? JsonSerializer.Deserialize(File.ReadAllText(list), PromotionLayout.Default.ListPromotedGame)! : [];
        return games.ConvertAll(game => game with { Picture = Path.Combine(contentFolder, "promotions", game.Id + ".png") });
    }

    [JsonSerializable(typeof(List<PromotedGame>))]
    [JsonSourceGenerationOptions(
        JsonSerializerDefaults.Web, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, RespectRequiredConstructorParameters = true)]
    private sealed partial class PromotionLayout : JsonSerializerContext;
}
