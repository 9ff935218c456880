/*
 * Requests a campaign for each of two contexts and shows it in a popup with a media player. An Ask
 * button runs Request, which stores the campaign under the Show button beside it. That button
 * passes itself to OpenPopup, which looks the campaign up, fills the popup and sends the
 * impression. m_shown links the popup to GoToTarget, which reports the click and opens the target.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Requests promotions, as the start and the home screen do, and shows them. Views and clicks are counted as usual.</summary>
internal sealed class CrossPromoSample : Component
{
    public const string Scene = "CrossPromoSample";

    /// <summary>
    /// The key is the Show button, so the two contexts keep their campaigns apart.
    /// </summary>
    private readonly Dictionary<Button, CrossPromoCampaign> m_campaigns = [];
    private BraskMediaPlayer m_mediaPlayer = null!;
    private Button m_bootContextButton = null!, m_bootContextPopup = null!, m_buttonContextButton = null!, m_buttonContextPopup = null!;
    private Button m_closeButton = null!, m_popupButton = null!, m_creativeButton = null!;
    private Panel m_popup = null!;
    private Label m_campaignName = null!, m_impressionInfo = null!, m_hasUserSeenBefore = null!;
    private CrossPromoCampaign? m_shown;

    public static void Build(World world) => TestPage.Open(world, "CROSS PROMOTION").Room.Owner.Add<CrossPromoSample>();

    protected override void OnCreated()
    {
        const string None = "No Campaign";
        m_popup = BuildPopup();
        // The lambdas read the button fields when pressed, so an Ask button can refer to a Show
        // button that is assigned after it. The Show buttons get a fixed width because Press
        // measures only the first text, and their captions later hold the names of promotions.
        this.With(
            TestParts.Rows(
                TestParts.Row(
                    m_bootContextButton = TestParts.Press("Ask as the start does", () => Ask(PromotionContext.Boot, m_bootContextPopup), "Ask for Boot"),
                    m_bootContextPopup = TestParts.Press(None, () => OpenPopup(m_bootContextPopup), "Show Boot").Size(420, 48)),
                TestParts.Row(
                    m_buttonContextButton = TestParts.Press(
                        "Ask as the home screen does", () => Ask(PromotionContext.Button, m_buttonContextPopup), "Ask for Button"),
                    m_buttonContextPopup = TestParts.Press(None, () => OpenPopup(m_buttonContextPopup), "Show Button").Size(420, 48)))
                .At(Corner.TopLeft, 0, 0, 800, 120),
            m_popup.At(Corner.TopLeft, 0, 126, 1240, 394));
        m_popup.Owner.SetActive(false);
    }

    protected override void OnStarted() => CrossPromo.Create().InitCrossPromo();

    private Panel BuildPopup()
    {
        var popup = Kit.Window("Popup");
        m_creativeButton = Kit.Photo("Creative", 6, out var picture);
        picture.KeepsShape = true;
        m_mediaPlayer = m_creativeButton.Owner.Add<BraskMediaPlayer>();
        m_mediaPlayer.RenderTarget = picture;
        m_mediaPlayer.OnError = static () => TestPage.Say("There is nothing to see.");
        // The picture and the button both lead to GoToTarget, which lets only one of them through
        // for a given promotion.
        m_creativeButton.Clicked += () => GoToTarget(isButton: false);
        return popup.With(
            m_creativeButton.At(Corner.TopLeft, 20, 20, 600, 350),
            TestParts.Rows(
                m_campaignName = TestParts.Text("Campaign name", width: 500),
                TestParts.Row(TestParts.Text("Seen", "Seen:"), m_impressionInfo = TestParts.Text("Impressions")),
                TestParts.Row(TestParts.Text("Before", "Seen before:"), m_hasUserSeenBefore = TestParts.Text("Seen before")),
                m_popupButton = TestParts.Press("", () => GoToTarget(isButton: true), "Go there"),
                m_closeButton = TestParts.Press("Close", ClosePopup)).At(Corner.TopLeft, 650, 20, 560, 350));
    }

    private void Ask(PromotionContext context, Button popupButton) => Run(Request(context, popupButton));

    private IEnumerator Request(PromotionContext context, Button popupButton)
    {
        var request = new CrossPromoRequest(context, "");
        // Campaign is read only after this wait. If it is null then, nothing is stored and the
        // caption says so.
        yield return request.IsRequestComplete();
        if (request.Campaign is { } campaign) m_campaigns[popupButton] = campaign;
        SetText(popupButton, request.Campaign == null ? "No Campaigns available" : $"Show {request.Campaign.RawPromotion.Name}");
    }

    private void OpenPopup(Button popupButton)
    {
        // The lookup also sets m_shown, to null if this button has no campaign yet; GoToTarget
        // checks for that.
        if (!m_campaigns.TryGetValue(popupButton, out m_shown)) return;
        var promotion = m_shown.RawPromotion;
        if (m_mediaPlayer.IsPlaying) m_mediaPlayer.Stop();
        m_popupButton.Owner.SetActive(promotion.DisplayButton);
        SetText(m_popupButton, BraskCore.Localise(promotion.ButtonText));
        m_campaignName.Text = promotion.Name;
        // Read before the impression for this view is sent below, so the view isn't in the number:
        // with none so far and a maximum of 3, it shows 0/3.
        m_impressionInfo.Text = $"{m_shown.NumberOfUserImpressions}/{promotion.MaxImpressions}";
        m_hasUserSeenBefore.Text = $"{m_shown.HasUserSeenBefore}";
        m_popup.Owner.SetActive(true);
        // A still image counts as seen as soon as the popup opens.
        if (promotion.PromoBehaviour == CrossPromo.PromotionAsset.StaticImage) SendImpression(m_shown);
        // A video counts only after its minimum time. With MinimumImpressionSeconds at 5, the
        // impression goes out 5 seconds after this line, in a routine of its own, so the popup
        // doesn't wait for it.
        if (promotion.PromoBehaviour == CrossPromo.PromotionAsset.Video) Run(SendImpressionLater(m_shown));
        m_mediaPlayer.Play(promotion);
    }

    private void ClosePopup() => m_popup.Owner.SetActive(false);

    private static void SendImpression(CrossPromoCampaign campaign) => campaign.Impression(static _ => TestPage.Say("Impression sent!"));

    private static IEnumerator SendImpressionLater(CrossPromoCampaign campaign)
    {
        yield return Wait.Seconds(campaign.RawPromotion.MinimumImpressionSeconds);
        SendImpression(campaign);
    }

    /// <summary>Opens the promoted game. If the promotion has no button, a click on the picture does it.</summary>
    private void GoToTarget(bool isButton)
    {
        // With DisplayButton true, a click on the picture passes false; the two differ, and
        // nothing happens. With DisplayButton false, the same click goes on.
        if (m_shown == null || m_shown.RawPromotion.DisplayButton != isButton) return;
        m_shown.Clicked(static _ => TestPage.Say("Ad clicked!"));
        // Follows as soon as Clicked returns, whether or not its callback has run.
        m_shown.OpenTargetUrl();
    }

    /// <summary>
    /// The button needs a ButtonLook with a caption. Its size stays as it was set.
    /// </summary>
    private static void SetText(Button button, string text) => button.Owner.Require<ButtonLook>().Caption!.Text = text;
}
