using Engine;

namespace BobbleRally;

/// <summary>A picture of another game fills the window from edge to edge, with its description and a button that leads to it.</summary>
internal static class PromotionLayout
{
    // Together with the paper, the window is as wide for its height as the pictures are.
    private const float k_shown = 540, k_paper = 410, k_height = 542, k_border = 6, k_radius = 28;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIXPromoPopup>(k_paper, k_height, out var frame);
        frame.Poster(new Topic(null, Styles.Blue, Foot: null), k_shown);
        popup.BodyText = frame.AddBody();
        popup.BodyText.Size = 31;

        var picture = Interface.New<Picture>("Photo").In(frame.Window).Fill(k_border);
        picture.Owner.SetSiblingIndex(1);       // above the land, which shows until it is there
        picture.Owner.Add<RoundCorners>().Radius = k_radius;
        popup.m_region = picture.Owner.Add<Button>();
        popup.m_region.Clicked += popup.OnPromoClick;
        popup.m_mediaPlayer = popup.m_region.Owner.Add<BraskMediaPlayer>();
        popup.m_mediaPlayer.RenderTarget = picture;
        Kit.Shine(frame.Window, popup.m_region);

        popup.m_okButton = frame.AddAnswer(popup, popup.OnPromoClick, "");
        popup.m_okButtonLabel = popup.m_okButton.Owner.Require<ButtonLook>().Caption!;
        popup.m_dismissButton = Kit.IconButton("Close", Styles.Red, Sign.Cross, 34).In(frame.Window).At(Corner.TopRight, -22, -26, 70, 66);
        popup.m_dismissButton.Clicked += popup.Dismiss;
    }
}
