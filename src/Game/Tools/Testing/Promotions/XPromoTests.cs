/*
 * Offers a button for each kind of call to CrossPromo and shows the promotion that came last. The
 * three requests for a promotion share Take as their callback, which keeps the result in
 * m_currentPromotion, fills the labels and starts Play. The reports and the way to the store work
 * on that promotion, and do nothing until there is one.
 */
using System.Collections;
using Engine;
using static BobbleRally.Testing.TestPage;
using Stack = Engine.Stack;

namespace BobbleRally.Testing;

/// <summary>Tries each request to the promotion service by hand.</summary>
internal sealed class XPromoTests : Component
{
    public const string Scene = "XPromoTests";

    private BraskMediaPlayer m_mediaPlayer = null!;
    private Label m_userIdField = null!, m_appIdField = null!;
    private Label m_promotionName = null!, m_promotionDescription = null!, m_assetUrl = null!, m_timeCreated = null!, m_impressionInfo = null!;
    /// <summary>
    /// A failed or empty reply leaves this as it is, so reports still go to the promotion on show.
    /// </summary>
    private Promotion? m_currentPromotion;

    public static void Build(World world) => Open(world, "PROMOTION SERVICE").Room.Owner.Add<XPromoTests>();

    protected override void OnCreated()
    {
        var picture = Interface.New<Picture>("Picture");
        picture.KeepsShape = true;
        // The player sits on the picture's own object and draws into that picture.
        m_mediaPlayer = picture.Owner.Add<BraskMediaPlayer>();
        m_mediaPlayer.RenderTarget = picture;
        this.With(
            TestParts.Rows(
                Line("User", out m_userIdField),
                Line("App", out m_appIdField),
                TestParts.Row(
                    TestParts.Press("GetVideoPromotion", () => CrossPromo.Get.GetVideoPromotion(viewedImmediately: false, Take)),
                    TestParts.Press("GetImagePromotion", () => CrossPromo.Get.GetStaticImagePromotion(viewedImmediately: false, Take)),
                    TestParts.Press("GetVideoOrImagePromotion", () => CrossPromo.Get.GetVideoOrImagePromotion(viewedImmediately: false, Take)),
                    TestParts.Press("GetAppIds", () => CrossPromo.Get.GetAppIds(static apps => apps.ForEach(static app => Say(app))))),
                TestParts.Row(
                    TestParts.Press("PromotionViewed", () => Report(CrossPromo.Get.PromotionViewed, "PromotionViewed")),
                    TestParts.Press("PromotionClicked", () => Report(CrossPromo.Get.PromotionClicked, "PromotionClicked")),
                    TestParts.Press("PromotionViewedAndClicked", () => Report(CrossPromo.Get.PromotionViewedAndClicked, "PromotionViewedAndClicked")),
                    TestParts.Press("Go to the store", GoToStore)))
                .At(Corner.TopLeft, 0, 0, 1240, 230),
            TestParts.Rows(
                Line("Name", out m_promotionName), Line("Description", out m_promotionDescription), Line("Asset", out m_assetUrl),
                Line("Created", out m_timeCreated), Line("Seen", out m_impressionInfo)).At(Corner.TopLeft, 0, 236, 760, 284),
            picture.At(Corner.TopRight, 0, 236, 460, 284));
    }

    protected override void OnStarted()
    {
        // The buttons reach the service through Get, so it has to be created first.
        CrossPromo.Create();
        m_userIdField.Text = CrossPromo.UserId;
        m_appIdField.Text = BraskCore.GetBundleIdentifier();
    }

    /// <summary>
    /// Hands out the value's label, so that a field can be set inside the expression that builds
    /// the layout. Line("Seen", ...) makes a caption 130 wide and an empty label called "Seen
    /// value", 600 wide.
    /// </summary>
    private static Stack Line(string name, out Label value) =>
        TestParts.Row(TestParts.Text(name, name, 130), value = TestParts.Text($"{name} value", width: 600));

    private void Take(bool success, GetPromotionResponse? response)
    {
        // A failed request ends here without a message; only a successful one without a promotion
        // is reported as empty.
        if (!success) return;
        if (response?.Promotion is not { } promotion)
        {
            Say("No promotions found");
            return;
        }
        if (m_mediaPlayer.IsPlaying) m_mediaPlayer.Stop();
        m_currentPromotion = promotion;
        m_promotionName.Text = promotion.Name;
        m_promotionDescription.Text = promotion.Description;
        m_assetUrl.Text = promotion.AssetUrl;
        m_impressionInfo.Text = $"{response.Impressions} / {promotion.MaxImpressions}";
        // TimeCreated counts milliseconds since the start of 1970 in UTC: 86400000 is 2 January
        // 1970. "D" is the long date of the player's culture.
        m_timeCreated.Text = DateTimeOffset.FromUnixTimeMilliseconds(promotion.TimeCreated).ToString("D", Localisation.Here.Culture);
        Run(Play(promotion));
    }

    private IEnumerator Play(Promotion promotion)
    {
        // An image is requested first, and the player starts when that routine is over; the yield
        // does the waiting, so onEnd has nothing to do. A video goes straight to the player.
        if (promotion.ComputeAssetType() == PromotionAssetType.Image)
            yield return new AssetRequest().StartImageRequest(promotion.AssetUrl, onEnd: static () => { });
        m_mediaPlayer.Play(promotion);
    }

    /// <summary>
    /// The three reporting methods have the same signature, an id and a callback, so they come in
    /// as a delegate. The name is only for the message.
    /// </summary>
    private void Report(Action<string, Action<bool>> report, string name)
    {
        if (m_currentPromotion != null) report(m_currentPromotion.Id, success => Say($"{name} done. Success: {success}"));
    }

    private void GoToStore()
    {
        // Reports no click; that has a button of its own.
        if (m_currentPromotion != null) StoreLinks.Open(m_currentPromotion.GetStoreUrl());
    }
}
