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

    /// <summary>Where each pack lies, and how large it is. The larger ones don't fit into their frames, and aren't meant to.</summary>
    private static readonly (string Place, float Size)[] s_pictures = [("oasis", 150), ("SET_CANYON", 188), ("station", 214), ("SET_LIGHTS", 268)];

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
        var panel = Panel(screen, s_packs[number], out var face).Size(k_card, k_height);
        var (place, size) = s_pictures[number];
        var picture = Landscape.Build(new Topic(null, Styles.Purple) { Place = place }, 22).In(face).At(Corner.Top, 0, 8, k_card - 16, 138);
        // They stand on the lower edge.
        var gems = Kit.Icon($"gems-{number + 1}").In(picture).At(Corner.Bottom, 0, -0.15f * size, size, size);
        for (int i = 0; i < 3; i++) Glint.AddTo(gems.Box, 3 * number + i, size * new Vector2(0.18f + 0.22f * i, 0.42f + 0.14f * (i % 2)), 40);
        Kit.Icon("gem").In(face).At(Corner.BottomLeft, 10, 22, 40, 40);
        panel.m_itemLabel = Kit.Title("", 30, Styles.Dark, "Quantity").In(face).At(Corner.BottomLeft, 53, 20, 104, 44);
        panel.m_itemLabel.Align = Align.Start;
        panel.m_priceLabel = Price(face).At(Corner.BottomRight, 12, 12, 154, 60).Owner.FindBelow<Label>()!;
        return panel;
    }

    private static UIShopPanel NoAds(UIShopScreen screen)
    {
        var panel = Panel(screen, "no_ads", out var face).Size(k_width, 78);
        Kit.Icon("tv").In(face).At(Corner.Left, 20, 0, 56, 56);
        panel.m_itemLabel = Kit.Title("", 26, Styles.Dark, "What").In(face).At(Corner.Left, 92, 0, 380, 36);
        panel.m_itemLabel.Align = Align.Start;
        panel.m_priceLabel = Price(face).At(Corner.Right, 14, 0, 160, 54).Owner.FindBelow<Label>()!;
        return panel;
    }

    private static UIShopPanel Panel(UIShopScreen screen, string productId, out Panel face)
    {
        var button = Kit.Button(productId, s_cardStyle);
        face = button.Owner.Require<ButtonLook>().Face;
        var panel = button.Owner.Add<UIShopPanel>();
        panel.m_screen = screen;
        panel.m_productID = productId;
        panel.m_button = button;
        button.Clicked += panel.OnButtonClicked;
        return panel;
    }

    /// <summary>Looks like a button, but the whole card can be pressed.</summary>
    internal static Panel Price(Component card)
    {
        var price = Kit.Panel("Price", Styles.Green with { Radius = 20, Lip = 6 }).In(card);
        price.IsHitTarget = false;
        Kit.Title("", 32, Styles.On(Styles.Green), "Amount").In(price).Fill(8);
        return price;
    }
}
