/*
 * Registers two popup builders with the world, under the names that the popup classes define. Each
 * builder adds its screen component to the owner it receives and lays out the picture. It stores
 * the labels and buttons whose content is only known later in the component's fields, and connects
 * the clicks to the component's methods.
 */
using Engine;

namespace BobbleRally;

/// <summary>The popups that open on the map.</summary>
internal static class MapPopups
{
    private const float k_width = 500, k_height = 520;

    private const float k_seen = 0.9f;      // seconds until the vehicle is in the picture

    /// <summary>
    /// The banner in BuildOpening carries the same string, "Stages", so change both together.
    /// </summary>
    private static readonly AnimationController s_opening = ScreenMotion.Announcement(0.3f, k_seen, "Stages");

    public static void AddTo(World world)
    {
        world.Templates.Add(UISetUnlockPopup.k_name, BuildSetUnlock);
        world.Templates.Add(UIWorldOpening.k_name, BuildOpening);
    }

    private static void BuildOpening(SceneObject owner)
    {
        var popup = owner.AddScreen<UIWorldOpening>(s_opening);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        popup.AddShield();
        Kit.Title("UNLOCK_WORLD", 46).In(popup).At(Corner.Top, 0, 6, 1100, 58);
        // Empty for now, like the stage count below; the popup keeps both labels so that they can
        // be filled for the world that opens.
        popup.m_worldName = Kit.Title("", 100, Styles.Shout, "Name").In(popup).At(Corner.Top, 0, 54, 1200, 108);
        popup.m_stages = Kit.BannerText(34, Styles.Display);
        Kit.Banner("Stages", 0xffc23c, 48, Kit.Icon("flag").Size(44, 44), popup.m_stages).In(popup).At(Corner.Top, 0, 154, 0, 48);
        popup.m_enterButton = Kit.Button("Foot", GarageLayout.UnlockStyle, "UNLOCK_WORLD_ENTER", 44).In(popup).At(Corner.BottomRight, 36, 22, 390, 92);
        popup.m_enterButton.Clicked += popup.OnEnterClicked;
        popup.FirstSelectedUIObject = popup.m_enterButton;
    }

    private static void BuildSetUnlock(SceneObject owner)
    {
        var popup = owner.AddPopup<UISetUnlockPopup>(k_width, k_height, out var frame);
        popup.Poster = frame.Poster("route", 600);
        var stars = Kit.Panel("Stars", Styles.Glass with { Radius = 28 }).In(frame.Content).At(Corner.Bottom, 12, ScreenBuilding.Foot, 300, 64);
        Kit.Icon("lock").In(stars).At(Corner.Left, -14, 4, 62, 62);
        Kit.Icon("star").In(stars).At(Corner.Left, 56, 0, 46, 46);
        popup.m_starUnlockText = Kit.Title("", 34, Styles.Display, "Stars asked").In(stars).At(Corner.Right, 20, 0, 170, 44);
        // 64 is also the height of the stars panel, which keeps the text clear of it.
        popup.BodyText = frame.AddBody(above: 64);
        var buy = Kit.Button("Buy", GarageLayout.UnlockStyle with { Radius = 28 }, "0", 40, "gem", 50);
        // The "0" above only holds the place of the price. The popup needs the label inside the
        // button to write the real one.
        popup.m_costText = buy.Owner.Require<ButtonLook>().Caption!;
        frame.AddAnswers(buy, popup.OnPurchaseButtonClicked, popup.OnCancelButtonClicked);
        popup.FirstSelectedUIObject = buy;
    }
}
