using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The chest is on the left, and on the right is a card for each pack of gems.</summary>
internal static class StoreLayout
{
    /// <summary>How far the camera is moved to the side of the chest.</summary>
    public const float ChestAside = 3.9f;

    /// <summary>Where gems come from.</summary>
    public const string k_place = "SET_MINES";

    private const float k_card = 326, k_height = 226, k_gap = 18, k_width = 2 * k_card + k_gap;

    private static readonly string[] s_packs = ["gem_pack_1", "gem_pack_2", "gem_pack_3", "gem_pack_4"];

    private static readonly PanelStyle s_cardStyle = Styles.Row with { Radius = 30, Border = 4, Edge = 0xc4a9f8, Drop = 8, Blur = 16 };

    /// <summary>How large the gems of each pack are, and the glow behind them. The larger ones don't fit into their frames, and aren't meant to.</summary>
    private static readonly (float Size, uint Top, uint Bottom)[] s_pictures =
        [(164, 0x7f8cff, 0x4c53d8), (200, 0xb27bff, 0x7b35d6), (222, 0xff8ac4, 0xd93a8c), (272, 0xffd04f, 0xf2871c)];

    private static readonly PanelStyle s_disc = PanelStyle.Flat(0xffffff, 0, 0.07f);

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
        var goods = Kit.Column(k_gap, Pair(packs[0], packs[1]), Pair(packs[2], packs[3]), noAds, screen.m_adMessage).In(screen)
            .At(Corner.Right, 30, -44, k_width, 620);
        goods.Owner.Name = "Goods";
        goods.Align = Align.Middle;
        screen.FirstSelectedUIObject = packs[0].m_button;
    }

    private static Stack Pair(UIShopPanel left, UIShopPanel right) => Kit.Line(k_gap, left, right).Size(k_width, k_height);

    private static UIShopPanel Pack(UIShopScreen screen, int number)
    {
        var panel = Panel(screen, s_packs[number], 38, out var face, out var price).Size(k_card, k_height);
        var (size, top, bottom) = s_pictures[number];
        var picture = Kit.Panel("Glow", PanelStyle.Flat(top, 22) with { Bottom = bottom }).In(face).At(Corner.Top, 0, 8, k_card - 16, 138);
        picture.IsHitTarget = false;
        var light = Interface.New<Box>("Light").In(picture).Fill();
        light.Owner.Add<Clip>();
        for (int radius = 140; radius > 20; radius -= 12) Kit.Panel("Disc", s_disc with { Radius = radius }).In(light).At(Corner.Middle, 0, 0, 2 * radius, 2 * radius).IsHitTarget = false;
        // They stand on the lower edge.
        var gems = Kit.Icon($"gems-{number + 1}").In(picture).At(Corner.Bottom, 0, -0.15f * size, size, size);
        for (int i = 0; i < 3; i++) Glint.AddTo(gems.Box, 3 * number + i, size * new Vector2(0.18f + 0.22f * i, 0.42f + 0.14f * (i % 2)), 40);
        Kit.Icon("gem").In(face).At(Corner.BottomLeft, 10, 22, 40, 40);
        panel.m_itemLabel.At(Corner.BottomLeft, 54, 18, 124, 48);
        price.At(Corner.BottomRight, 12, 12, 134, 60);
        panel.m_ribbon = Kit.Panel("Best", Styles.BadgeRed with { Radius = 22, Border = 4 }).In(face).At(Corner.TopRight, -14, -18, 190, 48);
        panel.m_ribbon.IsHitTarget = false;
        panel.m_ribbon.Owner.LocalRotation = Pose.Turn(-4);
        Kit.Title("STORE_BEST", 28, Styles.On(Styles.Red), "Text").In(panel.m_ribbon).Fill(8);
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
