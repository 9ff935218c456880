using System.Text.RegularExpressions;

namespace BobbleRally;

/// <summary>What acting on a promotion does.</summary>
public enum PromotionIntent { Unknown, ImmediateStoreRedirect, InterstitialStoreRedirect, InterstitialCurrencyReward }

public enum PromotionAssetType { Unknown, Image, Video }

/// <summary>Another game to tell the player of, as the service describes it.</summary>
public sealed partial record Promotion
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>As the service gives it.</summary>
    public long TimeCreated { get; init; }

    /// <summary>Of the picture or film.</summary>
    public string AssetUrl { get; set; } = "";

    /// <summary>For whoever counts where players come from. Apple's devices have one of their own.</summary>
    public string AppId { get; set; } = "";
    public string AppsFlyerIosAppId { get; set; } = "";

    public string AppleStoreUrl { get; set; } = "";
    public string AndroidStoreUrl { get; set; } = "";
    public string AmazonStoreUrl { get; set; } = "";

    public bool DisplayButton { get; init; }
    public string ButtonText { get; set; } = "";
    public int MaxImpressions { get; init; }

    /// <summary>So long a film has to run until it counts as seen. 0: as long as usual.</summary>
    public int MinimumImpressionSeconds { get; init; }

    /// <summary>The name of a <see cref="CrossPromo.PromotionAsset"/>.</summary>
    public string PromotionBehaviour { get; set; } = "";

    /// <summary>The name of a <see cref="CrossPromo.PromotionType"/>.</summary>
    public string PromotionType { get; set; } = "";

    public CrossPromo.PromotionAsset PromoBehaviour => Read<CrossPromo.PromotionAsset>(PromotionBehaviour, "asset");

    public PromotionIntent ComputeIntent() => PromotionIntent.InterstitialStoreRedirect;

    /// <summary>What it says itself, and else what its address looks like.</summary>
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

    // By name alone: a number would be read as well.
    private static T Read<T>(string name, string what) where T : struct, Enum
    {
        if (Enum.GetNames<T>().Contains(name)) return Enum.Parse<T>(name);
        BraskCore.Log($"Unknown promotion {what} type {name}");
        return default;
    }
}

/// <param name="Promotion">None: there is nothing to tell this player.</param>
/// <param name="Impressions">How often the player has seen it.</param>
/// <param name="LastSeen">As the service gives it.</param>
/// <param name="UseAppsFlyerAttributionTracking">Whoever counts where players come from wants to hear of it.</param>
public sealed record GetPromotionResponse(
    Promotion? Promotion = null, bool HasSeenBefore = false, int Impressions = 0, long LastSeen = 0, bool UseAppsFlyerAttributionTracking = false);
