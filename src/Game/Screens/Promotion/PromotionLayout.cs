using Engine;

namespace BobbleRally;

/// <summary>A large picture of another game, with its description and a button that leads to it.</summary>
internal static class PromotionLayout
{
    private const float k_width = 760, k_rim = 10, k_picture = k_width - 80;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIXPromoPopup>(k_width, 566, out var frame);
        popup.TitleText = frame.Title;
        popup.m_region = Kit.Photo("Photo", k_rim, out var picture).In(frame.Window)
            .At(Corner.Top, 0, 48, k_picture, (k_picture - 2 * k_rim) * 9 / 16 + 2 * k_rim);
        popup.m_region.Clicked += popup.OnPromoClick;
        popup.m_mediaPlayer = popup.m_region.Owner.Add<BraskMediaPlayer>();
        popup.m_mediaPlayer.RenderTarget = picture;

        popup.BodyText = Kit.Text("", Styles.SmallSize, name: "Body").In(frame.Window).At(Corner.BottomLeft, 44, 28, 396, 78);
        popup.BodyText.Align = Align.Start;
        popup.m_okButton = Kit.Button("Confirm", Styles.Green, "", 32).In(frame.Window).At(Corner.BottomRight, 40, 28, 260, 78);
        popup.m_okButtonLabel = popup.m_okButton.Owner.Require<ButtonLook>().Caption!;
        popup.m_okButton.Clicked += popup.OnPromoClick;
        popup.m_dismissButton = Kit.IconButton("Close", Styles.Red, Sign.Cross, 34).In(frame.Window).At(Corner.TopRight, -22, -26, 70, 66);
        popup.m_dismissButton.Clicked += popup.Dismiss;
    }
}
