using Engine;

namespace BobbleRally;

/// <summary>Two garages side by side. In each, the newest vehicle stands in its own world, and below it those before it.</summary>
internal static class SaveConflictLayout
{
    private const float k_gap = 24, k_card = 552, k_height = 532, k_land = 186, k_border = 8, k_toy = 86, k_fact = 52, k_half = 256, k_more = 56;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UISaveConflictPopup>(2 * k_card + 3 * k_gap, 640, out var frame);
        frame.Title.Text = "SAVE_CONFLICT";
        Kit.Text("SAVE_CONFLICT_BODY", 30).In(frame.Window).At(Corner.Top, 0, 40, 2 * k_card, 40);
        popup.Local = AddSide(frame, Corner.BottomLeft, "SAVE_HERE", "house", popup.OnUseLocalClicked);
        popup.Cloud = AddSide(frame, Corner.BottomRight, "SAVE_ONLINE", "globe", popup.OnUseCloudClicked);
    }

    private static SavedGame AddSide(Frame frame, Corner corner, string name, string icon, Action use)
    {
        var card = Kit.Panel(name, Styles.Row with { Radius = 28 }).In(frame.Window).At(corner, k_gap, 20, k_card, k_height);
        var game = card.Owner.Add<SavedGame>();
        game.m_land = Landscape.Build("toy-truck", 20).In(card).At(Corner.Top, 0, k_border, k_card - 2 * k_border, k_land);
        var shadow = Kit.Panel("Shadow", Styles.Glass).In(card);
        Poster.PlaceShadow(shadow, Corner.TopRight, 62, 0, 176);
        shadow.At(Corner.TopRight, 62, 69, 176, 35);
        game.m_newest = Kit.Icon("toy-truck", "Newest").In(card).At(Corner.TopRight, 24, -40, 250, 250);
        var sign = Kit.Panel("Place", Styles.Glass with { Radius = 20 }).In(card).At(Corner.TopLeft, 22, 24, 262, 90);
        game.m_icon = Kit.Icon("globe").In(sign).At(Corner.Left, 10, 0, 64, 64);
        game.m_origin = Kit.Title("", 30, name: "Origin").In(sign).At(Corner.TopLeft, 84, 10, 168, 38);
        game.m_date = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Date").In(sign).At(Corner.BottomLeft, 84, 10, 168, 32);
        game.m_origin.Align = game.m_date.Align = Align.Start;
        game.m_garage = Kit.Line(14).In(card).At(Corner.Top, 0, k_border + k_land + 2, k_card - 2 * k_border, k_toy);
        AddFacts(game, card);
        game.m_use = Kit.Button("Use", Styles.Blue, "SAVE_KEEP", 36, icon, 52).In(card).At(Corner.Bottom, 0, 16, 320, 82);
        game.m_use.Clicked += use;
        return game;
    }

    private static void AddFacts(SavedGame game, Panel card)
    {
        const float First = k_border + k_land + k_toy + 10, Second = First + k_fact + 8;
        game.m_facts =
        [
            Fact("star").In(card).At(Corner.TopLeft, 16, First, k_half, k_fact), Fact("car").In(card).At(Corner.TopRight, 16, First, k_half, k_fact),
            Fact("gem").In(card).At(Corner.TopLeft, 16, Second, k_half - k_more, k_fact),
            Fact("coin").In(card).At(Corner.TopRight, 16, Second, k_half + k_more, k_fact),
        ];
        // All coins ever earned, including those that were spent.
        Kit.Text("SAVE_EARNED", Styles.SmallSize, Styles.DarkQuiet).In(game.m_facts[^1]).At(Corner.Left, 58, 0, 84 + k_more, 34).Align = Align.Start;
    }

    private static Panel Fact(string icon)
    {
        var row = Kit.Panel(icon, SavedGame.Plain);
        Kit.Icon(icon).In(row).At(Corner.Left, 10, 0, 40, 40);
        Kit.Title("", 34, Styles.Dark, "Amount").In(row).At(Corner.Right, 16, 0, 120, 42).Align = Align.End;
        return row;
    }
}
