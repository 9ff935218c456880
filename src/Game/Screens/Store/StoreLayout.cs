using Engine;

namespace BobbleRally;

/// <summary>The chest is on the left, and on the right is a card for each pack of gems. The largest pack has the largest card.</summary>
internal static class StoreLayout
{
    /// <summary>How far the camera is moved to the side of the chest.</summary>
    public const float ChestAside = 3.9f;

    /// <summary>Where gems come from.</summary>
    public const string k_place = "SET_MINES";

    private const float k_card = 330, k_large = 332, k_gap = 14, k_width = k_card + k_gap + k_large, k_height = 470;

    private static readonly string[] s_packs = ["gem_pack_1", "gem_pack_2", "gem_pack_3", "gem_pack_4"];

    private static readonly PanelStyle s_cardStyle = Styles.Row with { Radius = 30, Border = 4, Edge = 0xc4a9f8, Drop = 8, Blur = 16 };

    /// <summary>How large the gems of each pack are, and the glow behind them.</summary>
    private static readonly (float Size, uint Top, uint Bottom)[] s_pictures =
        [(130, 0x7f8cff, 0x4c53d8), (146, 0xb27bff, 0x7b35d6), (146, 0xff8ac4, 0xd93a8c), (306, 0xffd04f, 0xf2871c)];

    private static readonly AnimationController s_motion = ScreenMotion.Screen("Goods", ("Title", new(-320, 0)), ("Goods", new(500, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIShopScreen>(s_motion);
        screen.DisableGameRendering = true;
        Kit.Title("STORE_TITLE", 46).In(screen).At(Corner.TopLeft, 112, 20, 400, 56).Align = Align.Start;
        var packs = s_packs.Select((_, i) => Pack(screen, i)).ToArray();
        var noAds = NoAds(screen);
        screen.m_panels = [.. packs, noAds];
        screen.m_adMessage = Kit.Text("STORE_ADVERTS", Styles.SmallSize, Styles.Display, "Adverts").Size(k_width, 28);
        var shelf = Kit.Line(k_gap, Kit.Column(k_gap, packs[0], packs[1], packs[2]).Size(k_card, k_height), packs[^1]).Size(k_width, k_height);
        var goods = Kit.Column(k_gap, shelf, noAds, screen.m_adMessage).In(screen)
            .At(Corner.Right, 30, -44, k_width, 620);
        goods.Owner.Name = "Goods";
        goods.Align = Align.Middle;
        screen.FirstSelectedUIObject = packs[0].m_button;
    }

    private static UIShopPanel Pack(UIShopScreen screen, int number)
    {
        const float Edge = 8, Small = (k_height - 2 * k_gap) / 3, Picture = 146;
        bool isLargest = number == s_packs.Length - 1;
        float scale = isLargest ? 1.4f : 1, room = isLargest ? k_large - 32 : k_card - Picture - 3 * Edge;
        var panel = Panel(screen, s_packs[number], 36 * scale, out var face, out var price).Size(isLargest ? k_large : k_card, isLargest ? k_height : Small);
        var (size, top, bottom) = s_pictures[number];
        var picture = Kit.Panel("Glow", PanelStyle.Flat(top, 22) with { Bottom = bottom }).In(face);
        picture.IsHitTarget = false;
        if (isLargest) picture.At(Corner.Top, 0, Edge, k_large - 2 * Edge, 294);
        else picture.At(Corner.Left, Edge, 0, Picture, Small - 2 * Edge);
        Glint.AddTo(Kit.Icon($"gems-{number + 1}").In(picture).At(Corner.Middle, 0, isLargest ? -16 : 0, size, size).Box, number);
        var deal = Interface.New<Box>("Deal").In(face).At(isLargest ? Corner.Bottom : Corner.Right, isLargest ? 0 : Edge, isLargest ? 14 : 0, room, 112 * scale);
        panel.m_itemLabel.Size(0, 48 * scale).FitsText = true;
        Kit.Line(6, Kit.Icon("gem").Size(36 * scale, 36 * scale), panel.m_itemLabel).In(deal).At(Corner.Top, 0, 0, room, 48 * scale);
        price.In(deal).At(Corner.Bottom, 0, 0, room, 54 * scale);
        panel.m_priceLabel.Size *= scale;
        panel.m_ribbon = Kit.Panel("Best", Styles.BadgeRed with { Radius = 22, Border = 4 }).In(face)
            .At(isLargest ? Corner.Top : Corner.BottomLeft, 0, isLargest ? -14 : -4, 164 * scale, 40 * scale);
        panel.m_ribbon.IsHitTarget = false;
        Kit.Title("STORE_BEST", 32, Styles.On(Styles.Red), "Text").In(panel.m_ribbon).Fill(8);
        return panel;
    }

    private static UIShopPanel NoAds(UIShopScreen screen)
    {
        var panel = Panel(screen, "no_ads", 26, out var face, out var price).Size(k_width, 78);
        Kit.Icon("tv").In(face).At(Corner.Left, 20, 0, 56, 56);
        panel.m_itemLabel.At(Corner.Left, 92, 0, 380, 36);
        price.At(Corner.Right, 14, 0, 160, 54);
        return panel;
    }

    /// <param name="price">Looks like a button, but the whole card can be pressed.</param>
    private static UIShopPanel Panel(UIShopScreen screen, string productId, float textSize, out Panel face, out Panel price)
    {
        var button = Kit.Button(productId, s_cardStyle);
        face = button.Owner.Require<ButtonLook>().Face;
        var panel = button.Owner.Add<UIShopPanel>();
        panel.m_screen = screen;
        panel.m_productID = productId;
        panel.m_button = button;
        button.Clicked += panel.OnButtonClicked;
        panel.m_itemLabel = Kit.Title("", textSize, Styles.Dark, "What").In(face);
        panel.m_itemLabel.Align = Align.Start;
        price = Kit.Panel("Price", Styles.Green with { Radius = 20, Lip = 6 }).In(face);
        price.IsHitTarget = false;
        panel.m_priceLabel = Kit.Title("", 32, Styles.On(Styles.Green), "Amount").In(price).Fill(8);
        return panel;
    }
}
