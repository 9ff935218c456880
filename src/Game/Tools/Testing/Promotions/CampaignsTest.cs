/*
 * Lists the campaigns that BraskCampaigns holds and shows the details of the one that is clicked.
 * OnCreated creates the service and the widgets; while the component is enabled, it also handles
 * two events of the service. Fetch answers a request for campaigns by turning one promotion from
 * CrossPromo into a campaign, and Fill rebuilds the list when the campaigns change. A click on an
 * entry goes through OnCampaignClicked to the single CampaignView.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>
/// Shows messages to players. There is no source for them yet, so this scene provides one, about another game that the promotion service knows.
/// </summary>
internal sealed class CampaignsTest : Component
{
    public const string Scene = "CampaignsTest";

    /// <summary>
    /// The entries on show. Fill needs them the next time to find and destroy their buttons.
    /// </summary>
    private readonly List<CampaignListEntry> m_activeCampaigns = [];
    private readonly CampaignView m_campaignView = new();
    private Label m_numberOfCampaigns = null!;
    private Stack m_listContent = null!;

    public static void Build(World world) => TestPage.Open(world, "CAMPAIGNS").Room.Owner.Add<CampaignsTest>();

    public static void RefreshCampaigns() => BraskCampaigns.Get.ForceRefresh();

    public void OnCampaignClicked(Campaign campaign) => m_campaignView.Show(campaign);

    protected override void OnCreated()
    {
        this.With(
            TestParts.Row(
                TestParts.Press("RefreshCampaigns", RefreshCampaigns), TestParts.Text("Campaigns", "Campaigns:"),
                m_numberOfCampaigns = TestParts.Text("Number of campaigns", "0")).At(Corner.TopLeft, 0, 0, 600, 48),
            Kit.List("List", out m_listContent).At(Corner.TopLeft, 0, 60, 500, 460),
            m_campaignView.Window.At(Corner.TopRight, 0, 0, 720, 520));
        m_listContent.Padding = 14;
        // Otherwise Fill runs only on CampaignsUpdated, so campaigns that are already there have
        // to be shown here.
        if (BraskCampaigns.Create().HasAnyCampaigns) Fill(BraskCampaigns.Get.AllCampaigns);
    }

    protected override void OnEnabled()
    {
        BraskCampaigns.Get.FetchCampaigns += Fetch;
        BraskCampaigns.Get.CampaignsUpdated += Fill;
    }

    protected override void OnDisabled()
    {
        // If the service is gone, there is nothing to detach from, and Get isn't called.
        if (!BraskCampaigns.Exists) return;
        BraskCampaigns.Get.FetchCampaigns -= Fetch;
        BraskCampaigns.Get.CampaignsUpdated -= Fill;
    }

    private static void Fetch() => CrossPromo.Get.GetVideoOrImagePromotion(viewedImmediately: false, static (_, response) =>
    {
        // The success flag is ignored: only a reply that has a promotion reaches Hold, as a list
        // of one.
        if (response?.Promotion is { } promotion) BraskCampaigns.Get.Hold([new()
        {
            // The data holds the content type and the intent as strings. Through nameof, a renamed
            // enum member breaks the build instead of leaving a string that no longer matches.
            Name = promotion.Name, Description = BraskCore.Localise(promotion.Description), AssetUrl = promotion.AssetUrl,
            ContentType = nameof(Campaign.ContentType.Image), Intent = nameof(Campaign.IntentType.InboxMessage),
            AppleStoreUrl = promotion.AppleStoreUrl, AndroidStoreUrl = promotion.AndroidStoreUrl, AmazonStoreUrl = promotion.AmazonStoreUrl,
        }]);
    });

    private void Fill(IReadOnlyList<Campaign> campaigns)
    {
        m_numberOfCampaigns.Text = $"{BraskCampaigns.Get.NumberOfCampaigns}";
        // The buttons are destroyed before the list is cleared, because it is the only way from
        // here to them.
        foreach (var entry in m_activeCampaigns) entry.Button.Owner.Destroy();
        m_activeCampaigns.Clear();
        foreach (var campaign in campaigns)
        {
            var entry = new CampaignListEntry(campaign.Data);
            // Each pass of foreach has its own variable, so each button keeps the campaign it was
            // made for.
            entry.Button.Clicked += () => OnCampaignClicked(campaign);
            entry.Button.In(m_listContent);
            m_activeCampaigns.Add(entry);
        }
    }

    /// <summary>
    /// Only builds the button and its two texts. Fill adds the click handler and puts the button
    /// into the list.
    /// </summary>
    private sealed class CampaignListEntry
    {
        public CampaignListEntry(CampaignData data)
        {
            Button = Kit.Button(data.Name, Styles.Card).Size(480, 84);
            Kit.Title(data.Name, 24, name: "Name").In(Button).At(Corner.Top, 0, 8, 440, 30);
            Kit.Text(data.Description, 17, name: "Description").In(Button).At(Corner.Bottom, 0, 10, 440, 32);
        }

        public Button Button { get; }
    }

    private sealed class CampaignView
    {
        private readonly Label m_name = TestParts.Text("Campaign name", width: 660), m_description = TestParts.Text("Campaign description", width: 660);
        private readonly Picture m_image = Interface.New<Picture>("Campaign picture");
        /// <summary>
        /// Null until the first Show. The call to action reads it at the time of the press, and a
        /// texture that arrives is checked against it.
        /// </summary>
        private Campaign? m_campaign;

        public CampaignView()
        {
            m_image.Owner.SetActive(false);
            Window.With(
                m_name.At(Corner.Top, 0, 16, 660, 36), m_description.At(Corner.Top, 0, 56, 660, 60), m_image.At(Corner.Top, 0, 126, 540, 304),
                TestParts.Press("Open", () => OnCTAButtonPressed(m_campaign), "Call to action").At(Corner.Bottom, 0, 16, 240, 56));
        }

        /// <summary>
        /// The initialiser runs before the constructor's body, which can therefore fill the window.
        /// </summary>
        public Panel Window { get; } = Kit.Window("Campaign");

        public void Show(Campaign campaign)
        {
            m_campaign = campaign;
            m_name.Text = campaign.Data.Name;
            m_description.Text = campaign.Data.Description;
            // The texture may come after another campaign has been chosen. If A is clicked and
            // then B, the texture of A finds B in m_campaign and is dropped.
            campaign.GetCreativeTexture(texture =>
            {
                if (texture == null) TestPage.Say("Failed to fetch Creative texture :(", LogKind.Error);
                else if (m_campaign == campaign) ShowPicture(texture);
            });
        }

        private static void OnCTAButtonPressed(Campaign? campaign) => campaign?.OpenTargetUrl();

        private void ShowPicture(Texture texture)
        {
            m_image.Sprite = new Sprite(texture);
            m_image.KeepsShape = true;
            m_image.Owner.SetActive(true);
        }
    }
}
