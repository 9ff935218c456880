// Shows players other games that they may like. The online service chooses them; without a service there are none.
//   Promotion                   a game to show, and the service's answer with it
//   BraskCrossPromoExtensions   sends requests, and keeps them
//   AssetRequest                downloads pictures; PictureCache stores them
//   CrossPromoRequest           a request that renews itself
//   CrossPromoCampaign          an answer, ready for a screen
//   BraskMediaPlayer            shows the picture or film
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace BobbleRally;

public sealed partial class CrossPromo : BraskCloudServices<CrossPromo>
{
    private const string k_getAppIds = PromotionPath.k_appIds;
    private const string k_promotionEndpoint = PromotionPath.k_getPromotions;
    private const string k_promotionClickedEndpoint = PromotionPath.k_promoClicked;
    private const string k_promotionViewedEndpoint = PromotionPath.k_promoImpression;
    private const string k_promotionViewedAndClickedEndpoint = PromotionPath.k_promoClickAndImpression;

    private CrossPromoRequest? m_boot, m_button;

    /// <summary>The kind of media that is requested, or that a promotion has.</summary>
    public enum PromotionAsset { Unknown, StaticImage, Video, VideoOrImage }

    public enum PromotionType { Unknown, Game, IAP, UnrestrictedContent }

    /// <summary>Another game, and the names by which a machine knows whether it is installed.</summary>
    public sealed record AppDescription(string Name = "", string AndroidBundleId = "", string IosUrlScheme = "");

    /// <summary>False: each request is a new one.</summary>
    public bool CanUseCache { get; set; } = true;

    public static string UserId => BraskCore.AdvertisingIdentifierWithFallback();

    private static string Platform => OperatingSystem.IsAndroid() ? "Android" : OperatingSystem.IsIOS() ? "iOS" : "Desktop";

    /// <summary>Requests the promotions for the start and for the home screen's button. Happens only once, however often the player logs in.</summary>
    public void AskForNews()
    {
        m_boot ??= new CrossPromoRequest(PromotionContext.Boot, "");
        m_button ??= new CrossPromoRequest(PromotionContext.Button, "");
    }

    public void GetStaticImagePromotion(bool viewedImmediately, Action<bool, GetPromotionResponse?> onComplete) =>
        GetPromotion(PromotionAsset.StaticImage, viewedImmediately, onComplete);

    public void GetVideoPromotion(bool viewedImmediately, Action<bool, GetPromotionResponse?> onComplete) =>
        GetPromotion(PromotionAsset.Video, viewedImmediately, onComplete);

    public void GetVideoOrImagePromotion(bool viewedImmediately, Action<bool, GetPromotionResponse?> onComplete) =>
        GetPromotion(PromotionAsset.VideoOrImage, viewedImmediately, onComplete);

    /// <param name="viewedImmediately">The promotion counts as seen at once.</param>
    /// <param name="onComplete">Gets whether the service has answered, and the answer.</param>
    public void GetPromotion(PromotionAsset behaviour, bool viewedImmediately, Action<bool, GetPromotionResponse?> onComplete)
    {
        var request = new JsonObject
        {
            [PromotionField.k_sourceTitle] = BraskCore.GetBundleIdentifier(),
            [PromotionField.k_userId] = UserId,
            [PromotionField.k_incrementImpressions] = viewedImmediately,
            [PromotionField.k_promotionType] = behaviour.ToString(),
            [PromotionField.k_platform] = Platform,
            [PromotionField.k_allowFallbackPromotion] = false,
        };
        Post(request, k_promotionEndpoint, Answers.Default.GetPromotionResponse, onComplete);
    }

    /// <param name="onComplete">Gets whether the service has recorded it.</param>
    public void PromotionViewed(string promoId, Action<bool> onComplete) => PromotionInteraction(k_promotionViewedEndpoint, promoId, onComplete);

    /// <inheritdoc cref="PromotionViewed"/>
    public void PromotionClicked(string promoId, Action<bool> onComplete) => PromotionInteraction(k_promotionClickedEndpoint, promoId, onComplete);

    /// <inheritdoc cref="PromotionViewed"/>
    public void PromotionViewedAndClicked(string promoId, Action<bool> onComplete) =>
        PromotionInteraction(k_promotionViewedAndClickedEndpoint, promoId, onComplete);

    /// <summary>Gives the ids of all games that may be promoted, as this machine's system names them.</summary>
    public void GetAppIds(Action<List<string>> onComplete) => GetRequest(
        null, k_getAppIds, Answers.Default.ListAppDescription,
        apps => onComplete(apps?.ConvertAll(app => OperatingSystem.IsAndroid() ? app.AndroidBundleId : app.IosUrlScheme) ?? []));

    // What one service promotes isn't shown at another.
    protected override void OnCreated() =>
        EventRouter.Global.Subscribe(() => this.InvalidatePromotionRequests(Enum.GetValues<PromotionRequestState>()), GameEventCode.Service_Changed);

    // Promotions that haven't been shown yet are kept for the next start.
    protected override void OnQuit() => this.WriteRequestDispatchCacheToDisk();

    private void PromotionInteraction(string endpoint, string promoId, Action<bool> onComplete) =>
        GetRequest(
            new OrderedDictionary<string, object?> { [PromotionField.k_userId] = UserId, [PromotionField.k_promoId] = promoId },
            endpoint,
            Answers.Default.Boolean,
            onComplete);

    [JsonSerializable(typeof(GetPromotionResponse))]
    [JsonSerializable(typeof(List<AppDescription>))]
    [JsonSerializable(typeof(bool))]
    [JsonSourceGenerationOptions(JsonSerializerDefaults.Web, GenerationMode = JsonSourceGenerationMode.Metadata)]
    private sealed partial class Answers : JsonSerializerContext;
}
