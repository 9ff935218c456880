using Engine;

namespace BobbleRally;

/// <summary>Two saved games side by side. In each, the newest vehicle stands large in its own world.</summary>
internal static class SaveConflictLayout
{
    private const float k_gap = 24, k_card = 552, k_height = 532, k_border = 8, k_head = 66, k_land = 278, k_toy = 356, k_icon = 44;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UISaveConflictPopup>(2 * k_card + 3 * k_gap, 640, out var frame);
        frame.Title.Text = "SAVE_CONFLICT";
        Kit.Text("SAVE_CONFLICT_BODY", 30).In(frame.Window).At(Corner.Top, 0, 40, 2 * k_card, 40);
        popup.Local = AddSide(frame, Corner.BottomLeft, "SAVE_HERE", popup.OnUseLocalClicked);
        popup.Cloud = AddSide(frame, Corner.BottomRight, "SAVE_ONLINE", popup.OnUseCloudClicked);
    }

    private static SavedGame AddSide(Frame frame, Corner corner, string name, Action use)
    {
        var card = Kit.Panel(name, Styles.Row with { Radius = 28 }).In(frame.Window).At(corner, k_gap, 20, k_card, k_height);
        var game = card.Owner.Add<SavedGame>();
        game.m_icon = Kit.Icon("globe").In(card).At(Corner.TopLeft, 20, 12, k_icon, k_icon);
        game.m_place = Kit.Title("", 34, Styles.Dark, "Place").In(card).At(Corner.TopLeft, 76, 14, 250, 42);
        game.m_place.Align = Align.Start;
        game.m_date = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet, "Date").In(card).At(Corner.TopRight, 24, 16, 210, 38);
        game.m_date.Align = Align.End;
        game.m_land = Landscape.Build("toy-truck", 20).In(card).At(Corner.Top, 0, k_head, k_card - 2 * k_border, k_land);
        var shadow = Kit.Panel("Shadow", Styles.Glass).In(game.m_land);
        Poster.PlaceShadow(shadow, Corner.Bottom, 0, 40, 0.66f * k_toy);
        game.m_newest = Kit.Icon("toy-truck", "Newest").In(game.m_land).At(Corner.Bottom, 0, -36, k_toy, k_toy);
        var facts = Kit.Line(12).In(card).At(Corner.Top, 0, k_head + k_land + 14, k_card - 40, k_icon);
        game.m_facts = [AddFact(facts, "car"), AddFact(facts, "gem"), AddFact(facts, "coin")];
        // All coins ever earned, including those that were spent.
        var earned = Kit.Text("SAVE_EARNED", Styles.SmallSize, Styles.DarkQuiet).Size(0, 34).In(facts);
        earned.Wraps = false;
        earned.FitsText = true;
        game.m_use = Kit.Button("Use", Styles.Blue, "SAVE_KEEP", 38).In(card).At(Corner.Bottom, 0, 18, 340, 84);
        game.m_use.Clicked += use;
        return game;
    }

    private static Label AddFact(Stack facts, string icon)
    {
        if (facts.Owner.Children.Count > 0) Interface.New<Box>("Gap").Size(12, 0).In(facts);
        Kit.Icon(icon).Size(k_icon, k_icon).In(facts);
        var amount = Kit.Title("", 34, Styles.Dark, "Amount").Size(0, 42).In(facts);
        amount.FitsText = true;
        return amount;
    }
}
