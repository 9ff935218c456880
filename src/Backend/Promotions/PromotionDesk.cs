using System.Text.Json.Nodes;
using System.Web;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Promotions;

/// <summary>
/// Tells games which other game they may show to their player, and counts how often the player has seen it. Games ask over HTTP, with an id of
/// their own for the player.
/// </summary>
internal static class PromotionDesk
{
    private const string k_pictures = PromotionPath.k_all + "pictures/", k_pictureEnding = ".png";
    private const long k_day = 24L * 60 * 60 * 1000, k_memory = 180 * k_day, k_pause = 3 * k_day;       // milliseconds

    private sealed record Sight(string Game, int Impressions, long Seen);

    /// <returns>Null when there is nothing at this path.</returns>
    /// <exception cref="Refusal"/>
    public static JsonNode? Answer(Call call, string path) => path switch
    {
        PromotionPath.k_appIds => new JsonArray([.. call.Catalogue.Promotions.Select(Describe)]),
        PromotionPath.k_getPromotions => Choose(call),
        PromotionPath.k_promoImpression => Count(call, impressions: 1, clicks: 0),
        PromotionPath.k_promoClicked => Count(call, impressions: 0, clicks: 1),
        PromotionPath.k_promoClickAndImpression => Count(call, impressions: 1, clicks: 1),
        _ => null,
    };

    /// <returns>Null when this is no picture's path.</returns>
    public static string? FindPicture(Catalogue catalogue, string path) =>
        path.StartsWith(k_pictures, StringComparison.Ordinal) && path.EndsWith(k_pictureEnding, StringComparison.Ordinal)
            ? catalogue.Promotions.FirstOrDefault(game => game.Id == path[k_pictures.Length..^k_pictureEnding.Length])?.Picture
            : null;

    public static JsonObject ReadQuery(string query)
    {
        var fields = new JsonObject();
        var values = HttpUtility.ParseQueryString(query);
        foreach (string? name in values.AllKeys)
            if (name != null) fields[name] = values[name];
        return fields;
    }

    /// <summary>After half a year without news of other games, a player's count begins anew.</summary>
    public static void Forget(Session session, long now) => session.Run($"DELETE FROM promotions WHERE seen < {now - k_memory}");

    /// <summary>
    /// The game that the player has seen least, unless that is often enough. There are no films. A request for nothing but a picture comes at the
    /// start of a game, which then shows it unasked: that may happen every few days, and not each time.
    /// </summary>
    private static JsonObject Choose(Call call)
    {
        string person = call.Arguments.Text(PromotionField.k_userId), asker = call.Arguments.Text(PromotionField.k_sourceTitle);
        var sights = call.Session.All(
            $"SELECT promotion, impressions, seen FROM promotions WHERE person = {person}",
            row => new Sight(row.GetString(0), (int)row.GetInt64(1), row.GetInt64(2)));
        int Times(PromotedGame game) => sights.Find(sight => sight.Game == game.Id)?.Impressions ?? 0;
        var choice = call.Catalogue.Promotions.Where(game => game.AndroidBundleId != asker && Times(game) < game.MaxImpressions).MinBy(Times);
        bool isTooSoon = call.Arguments.Text(PromotionField.k_promotionType) == "StaticImage" && sights.Exists(sight => sight.Seen > call.Now - k_pause);
        if (choice == null || isTooSoon || call.Arguments.Text(PromotionField.k_promotionType) == "Video") return new JsonObject { ["promotion"] = null };
        var reply = new JsonObject
        {
            ["promotion"] = Present(choice, call.AddressOf($"{k_pictures}{choice.Id}{k_pictureEnding}")),
            ["hasSeenBefore"] = Times(choice) > 0,
            ["impressions"] = Times(choice),
            ["lastSeen"] = sights.Find(sight => sight.Game == choice.Id)?.Seen ?? 0,
            ["useAppsFlyerAttributionTracking"] = choice is not { AppId: "", AppsFlyerIosAppId: "" },
        };
        if (call.Arguments.Flag(PromotionField.k_incrementImpressions)) Count(call, person, choice.Id, impressions: 1, clicks: 0);
        return reply;
    }

    private static JsonObject Present(PromotedGame game, string picture) => new()
    {
        ["id"] = game.Id,
        ["name"] = game.Name,
        ["description"] = game.Description,
        ["assetUrl"] = picture,
        ["appId"] = game.AppId,
        ["appsFlyerIosAppId"] = game.AppsFlyerIosAppId,
        ["appleStoreUrl"] = game.AppleStoreUrl,
        ["androidStoreUrl"] = game.AndroidStoreUrl,
        ["amazonStoreUrl"] = game.AmazonStoreUrl,
        ["displayButton"] = game.ButtonText != "",
        ["buttonText"] = game.ButtonText,
        ["maxImpressions"] = game.MaxImpressions,
        ["promotionBehaviour"] = "StaticImage",
        [PromotionField.k_promotionType] = "Game",
    };

    private static JsonObject Describe(PromotedGame game) =>
        new() { ["name"] = game.Name, ["androidBundleId"] = game.AndroidBundleId, ["iosUrlScheme"] = game.IosUrlScheme };

    private static JsonValue Count(Call call, int impressions, int clicks)
    {
        string person = call.Arguments.Text(PromotionField.k_userId), promotion = call.Arguments.Text(PromotionField.k_promoId);
        bool isKnown = call.Catalogue.Promotions.Any(game => game.Id == promotion);
        if (isKnown) Count(call, person, promotion, impressions, clicks);
        return JsonValue.Create(isKnown);
    }

    private static void Count(Call call, string person, string promotion, int impressions, int clicks) => call.Session.Run(
        $"""
        INSERT INTO promotions (person, promotion, impressions, clicks, seen)
        VALUES ({person}, {promotion}, {impressions}, {clicks}, {call.Now})
        ON CONFLICT (person, promotion) DO UPDATE
        SET impressions = promotions.impressions + excluded.impressions,
            clicks = promotions.clicks + excluded.clicks,
            seen = excluded.seen
        """);
}
