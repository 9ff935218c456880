using System.Text.RegularExpressions;

namespace BobbleRally;

/// <summary>What happens when the player clicks a promotion.</summary>
public enum PromotionIntent { Unknown, ImmediateStoreRedirect, InterstitialStoreRedirect, InterstitialCurrencyReward }

public enum PromotionAssetType { Unknown, Image, Video }

/// <summary>Another game to show to the player, as the service describes it.</summary>
public sealed partial record Promotion
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long TimeCreated { get; init; }

    /// <summary>The address of the picture or film.</summary>
    public string AssetUrl { get; set; } = "";

    /// <summary>The game's id for the service that counts where players come from. Apple's devices use another one.</summary>
    public string AppId { get; set; } = "";
    public string AppsFlyerIosAppId { get; set; } = "";

    public string AppleStoreUrl { get; set; } = "";
    public string AndroidStoreUrl { get; set; } = "";
    public string AmazonStoreUrl { get; set; } = "";

    public bool DisplayButton { get; init; }
    public string ButtonText { get; set; } = "";
    public int MaxImpressions { get; init; }

    /// <summary>A film counts as seen after this time. 0 means the usual time.</summary>
    public int MinimumImpressionSeconds { get; init; }

    /// <summary>The name of a <see cref="CrossPromo.PromotionAsset"/>.</summary>
    public string PromotionBehaviour { get; set; } = "";

    /// <summary>The name of a <see cref="CrossPromo.PromotionType"/>.</summary>
    public string PromotionType { get; set; } = "";

    public CrossPromo.PromotionAsset PromoBehaviour => Read<CrossPromo.PromotionAsset>(PromotionBehaviour, "asset");

    public PromotionIntent ComputeIntent() => PromotionIntent.InterstitialStoreRedirect;

    /// <summary>The kind that the service names, or else the one that the address suggests.</summary>
    public PromotionAssetType ComputeAssetType() => PromoBehaviour switch
    {
        CrossPromo.PromotionAsset.StaticImage => PromotionAssetType.Image,
        CrossPromo.PromotionAsset.Video => PromotionAssetType.Video,
        _ when AssetUrl == "" => PromotionAssetType.Unknown,
        _ => ImageUrl.IsMatch(AssetUrl) ? PromotionAssetType.Image : PromotionAssetType.Video,
    };

    public string GetStoreUrl() => StoreLinks.Choose(AppleStoreUrl, AndroidStoreUrl, AmazonStoreUrl);

    [GeneratedRegex(@"^.*\.(jpg|gif|png|tga|bmp)$", RegexOptions.IgnoreCase)]
    private static partial Regex ImageUrl { get; }

    // Enum.Parse alone would accept numbers, too.
    private static T Read<T>(string name, string what) where T : struct, Enum
    {
        if (Enum.GetNames<T>().Contains(name)) return Enum.Parse<T>(name);
        BraskCore.Log($"Unknown promotion {what} type {name}");
        return default;
    }
}

/// <param name="Promotion">Null when the service has nothing to show to this player.</param>
/// <param name="Impressions">How often the player has seen the promotion.</param>
/// <param name="LastSeen">In the service's own unit.</param>
/// <param name="UseAppsFlyerAttributionTracking">The service that counts where players come from is to be told of this promotion.</param>
public sealed record GetPromotionResponse(
    Promotion? Promotion = null, bool HasSeenBefore = false, int Impressions = 0, long LastSeen = 0, bool UseAppsFlyerAttributionTracking = false);
