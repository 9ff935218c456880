using Engine;

namespace BobbleRally;

/// <summary>Each page fits into the window, so the player never has to scroll.</summary>
internal static class MedalsLayout
{
    private const float k_width = 1216, k_height = 650, k_side = 20, k_head = 104;
    private const float k_gap = 8;

    private static readonly PanelStyle s_empty = PanelStyle.Flat(0xffffff, radius: 12, alpha: 0.1f);

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIMedalsPopup>(k_width, k_height, out var frame);
        var window = frame.Window;
        var group = window.Owner.Add<ToggleGroup>();
        popup.m_medalsTab = Kit.Tab("Medals tab", "MEDALS_TAB", group, "medal").In(window).At(Corner.TopLeft, k_side, 40, 230, 54);
        popup.m_recordsTab = Kit.Tab("Records tab", "MEDALS_RECORDS", group, "clock").In(window).At(Corner.TopLeft, k_side + 242, 40, 230, 54);
        popup.m_medalsTab.Changed += popup.OnTabChanged;
        popup.m_count = Kit.Counter("Count", "medal", 46).In(window).At(Corner.TopRight, 110, 44, 150, 46);
        var close = Kit.IconButton("Close", Styles.Red, Sign.Cross, 34).In(window).At(Corner.TopRight, k_side, 38, 66, 58);
        close.Clicked += popup.OnCloseClicked;
        popup.m_medals = Page("Medals", window);
        popup.m_records = Page("Records", window);
    }

    public static void ShowMedals(Box page, IReadOnlyList<Achievement> all) =>
        MedalCase.Build(page, all, k_width - 2 * k_side, k_height - k_head - k_side);

    public static void ShowRecords(Box page)
    {
        var sets = Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).ToArray();
        float width = (k_width - 2 * k_side + k_gap) / sets.Length;
        for (int i = 0; i < sets.Length; i++)
            World(sets[i], width - k_gap).In(page).At(Corner.TopLeft, i * width, 0, width - k_gap, k_height - k_head - k_side);
    }

    private static Box Page(string name, Component window) =>
        Interface.New<Box>(name).In(window).At(Corner.TopLeft, k_side, k_head, k_width - 2 * k_side, k_height - k_head - k_side);

    private static Panel World(SetLibrary.Set set, float width)
    {
        const float Head = 62, Row = 42;
        var colour = set.Data.Colour;
        uint upper = Color.Blend(colour, Color.Rgb(Styles.Ink), 0.55f).ToRgb();
        uint lower = Color.Blend(colour, Color.Rgb(Styles.Ink), 0.75f).ToRgb();
        var column = Kit.Panel(set.Name, Styles.Groove with { Top = upper, Bottom = lower, Radius = 20 });
        uint shade = Color.Blend(colour, Color.Black, 0.3f).ToRgb();
        var style = Styles.Card with { Top = colour.ToRgb(), Bottom = shade, Edge = Styles.Cream, Radius = 18, Lip = 0 };
        var head = Kit.Panel("World", style).In(column).At(Corner.Top, 0, 0, width, Head - 6);
        var icon = Kit.Icon("tree").In(head).At(Corner.Left, 8, 0, 40, 40);
        icon.Sprite = MapLayout.PictureOf(set.Data);
        Kit.Title(set.LocalisedName, Styles.SmallTitle, Styles.Display, "Name").In(head).At(Corner.Left, 50, 0, width - 58, 46).Wraps = true;
        if (set.IsLocked) Closed(set).In(column).At(Corner.Middle, 0, Head / 2, width, 190);
        else for (int i = 0; i < set.Stages.Count; i++) Record(set.Stages[i], i + 1, width).In(column).At(Corner.Top, 0, Head + i * Row, width - 12, Row - 4);
        return column;
    }

    /// <summary>A world that is still locked, with the number of stars that open it.</summary>
    private static Box Closed(SetLibrary.Set set)
    {
        var box = Interface.New<Box>("Closed");
        var picture = Kit.Icon("tree").In(box).At(Corner.Top, 0, 0, 120, 120);
        picture.Sprite = MapLayout.PictureOf(set.Data);
        Kit.Icon("lock", "Padlock").In(box).At(Corner.Top, 0, 56, 64, 64);
        Kit.Tag("Stars", "star").In(box).At(Corner.Top, 0, 140, 0, 34).Text = BraskCore.LocaliseFormat("LOCK_STARS", set.StarRequirement);
        return box;
    }

    private static Box Record(StageInfo stage, int number, float width)
    {
        var row = Interface.New<Box>(stage.Name);
        Kit.Panel("Row", stage.IsCompleted ? Styles.Row with { Radius = 12, Drop = 1, Blur = 3 } : s_empty).In(row).Fill();
        var place = Kit.Title(Kit.Number(number), Styles.SmallTitle, stage.IsCompleted ? Styles.DarkQuiet : Styles.LightQuiet, "Number").In(row)
            .At(Corner.Left, 8, 0, 30, 30);
        var time = Kit.Title(stage.IsCompleted ? Kit.ExactTime(stage.BestTime) : "", Styles.SmallTitle, Styles.Dark, "Time")
            .In(row).At(Corner.Right, 14, 0, width - 70, 30);
        place.Align = Align.Middle;
        time.Align = Align.End;
        return row;
    }
}
