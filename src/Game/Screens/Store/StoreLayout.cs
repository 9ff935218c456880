using Engine;

namespace BobbleRally;

/// <summary>A price hangs on the counter below each pack of gems, and that of the largest one is the largest.</summary>
internal static class StoreLayout
{
    private static readonly string[] s_packs = ["gem_pack_1", "gem_pack_2", "gem_pack_3", "gem_pack_4"];

    private static readonly AnimationController s_motion = ScreenMotion.Screen("Goods", ("Title", new(-320, 0)), ("Goods", new(0, -260)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIShopScreen>(s_motion);
        screen.DisableGameRendering = true;
        Kit.Title("STORE_TITLE", 46).In(screen).At(Corner.TopLeft, 112, 20, 400, 56).Align = Align.Start;
        var goods = Interface.New<Box>("Goods").In(screen).Fill();
        screen.m_panels = [.. s_packs.Select((_, i) => Pack(screen, i).In(goods)), NoAds(screen).In(goods)];
        screen.m_adMessage = Bubble(screen);
        screen.FirstSelectedUIObject = screen.m_panels[0].m_button;
    }

    /// <summary>What the keeper says. It is as high as the text needs.</summary>
    private static Panel Bubble(UIShopScreen screen)
    {
        var paper = Styles.Row with { Radius = 28, Bottom = Styles.Row.Top, Drop = 8, Blur = 18 };
        var bubble = Kit.Panel("Adverts", paper).In(screen).Size(322, 94);
        bubble.Box.Pivot = new(1, 0.5f);
        bubble.Owner.Add<Pinned>().Shift = new(-74, -86);
        var stack = bubble.Owner.Add<Stack>();
        (stack.FitsContent, stack.Padding, stack.AlignAcross) = (true, 16, Align.Fill);
        var text = Kit.Text("STORE_ADVERTS", Styles.SmallSize, Styles.Dark).In(bubble);
        text.FitsText = true;
        Kit.Panel("Tail", PanelStyle.Flat(paper.Top, 5)).In(text).At(Corner.Right, -26, 0, 30, 30).Owner.LocalRotation = Pose.Turn(45);
        return bubble;
    }

    private static UIShopPanel Pack(UIShopScreen screen, int number)
    {
        bool isLargest = number == s_packs.Length - 1;
        float scale = isLargest ? 1.5f : 1, width = 172 * scale;
        var panel = Panel(screen, s_packs[number], 32 * scale).Size(width, 58 * scale);
        panel.Owner.Add<Pinned>().Shift = new(0, isLargest ? -44 : -8);
        panel.m_itemLabel = Kit.Title("", 38 * scale, name: "What").Size(0, 48 * scale);
        panel.m_itemLabel.FitsText = true;
        Kit.Line(6, Kit.Icon("gem").Size(38 * scale, 38 * scale), panel.m_itemLabel).In(panel).At(Corner.Top, 0, -50 * scale, width, 48 * scale);
        var treasure = Interface.New<Picture>("Treasure").In(panel).At(Corner.Bottom, 0, 58 * scale, 210 * scale, 170 * scale);
        treasure.Tint = Color.Clear;
        panel.m_ribbon = Kit.Panel("Best", Styles.BadgeRed with { Radius = 22, Border = 4 }).In(panel).At(Corner.Top, 0, -384, 230, 56);
        panel.m_ribbon.IsHitTarget = false;
        Kit.Title("STORE_BEST", 32, Styles.On(Styles.Red), "Text").In(panel.m_ribbon).Fill(8);
        return panel;
    }

    private static UIShopPanel NoAds(UIShopScreen screen)
    {
        var panel = Panel(screen, "no_ads", 26).Size(120, 50);
        panel.Owner.Add<Pinned>().Shift = new(206, -104);
        var sign = Kit.Panel("Sign", Styles.Glass).In(panel).At(Corner.Right, -10, 0, 600, 62);
        sign.Owner.SetSiblingIndex(0);
        Kit.Icon("tv").In(sign).At(Corner.Left, 14, 0, 46, 46);
        panel.m_itemLabel = Kit.Title("", 26, Styles.Display, "What").In(sign).At(Corner.Left, 72, 0, 380, 36);
        panel.m_itemLabel.Align = Align.Start;
        return panel;
    }

    private static UIShopPanel Panel(UIShopScreen screen, string productId, float size)
    {
        var button = Kit.Button(productId, Styles.Green, "", size);
        var panel = button.Owner.Add<UIShopPanel>();
        (panel.m_screen, panel.m_productID, panel.m_button) = (screen, productId, button);
        panel.m_priceLabel = button.Owner.Require<ButtonLook>().Caption!;
        button.Clicked += panel.OnButtonClicked;
        return panel;
    }
}
