using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Both pages fit into the window, so nobody has to scroll for his medals.</summary>
internal static class MedalsLayout
{
    private const float k_width = 1216, k_height = 626, k_side = 20, k_head = 104;
    private const float k_medal = 92, k_cellHeight = 166, k_gap = 8;
    private const int k_columns = 5;

    private static readonly PanelStyle
        s_got = Styles.Card with { Top = 0x5f86e4, Bottom = 0x3a56ac, Edge = 0xffc23c, Lip = 0, Border = 3, Gloss = 0.3f, Drop = 2, Blur = 6 },
        s_waiting = Styles.Groove with { Radius = 22, Alpha = 0.55f };

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIMedalsPopup>(k_width, k_height, out var frame);
        popup.TitleText = frame.Title;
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

    public static void ShowMedals(Box page, IReadOnlyList<Achievement> all)
    {
        int rows = (all.Count + k_columns - 1) / k_columns;
        float width = (k_width - 2 * k_side + k_gap) / k_columns, height = MathF.Min(k_cellHeight + k_gap, (k_height - k_head - k_side) / rows);
        for (int i = 0; i < all.Count; i++)
            Cell(all[i]).In(page).At(Corner.TopLeft, i % k_columns * width, i / k_columns * height, width - k_gap, height - k_gap);
    }

    public static void ShowRecords(Box page)
    {
        var sets = Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).ToArray();
        float width = (k_width - 2 * k_side + k_gap) / sets.Length;
        for (int i = 0; i < sets.Length; i++) World(sets[i], width - k_gap).In(page).At(Corner.TopLeft, i * width, 0, width - k_gap, k_height - k_head - k_side);
    }

    private static Box Page(string name, Component window) =>
        Interface.New<Box>(name).In(window).At(Corner.TopLeft, k_side, k_head, k_width - 2 * k_side, k_height - k_head - k_side);

    private static Panel Cell(Achievement achievement)
    {
        bool isReached = achievement.IsReached;
        var cell = Kit.Panel(achievement.Name, isReached ? s_got : s_waiting);
        Medal.Build(achievement, k_medal, isReached).In(cell).At(Corner.Top, 0, 4, k_medal, k_medal);
        if (!isReached && achievement.Goal > 1) Progress(achievement).In(cell).At(Corner.Top, 0, k_medal - 18, 78, 26);
        Kit.Title(achievement.Title, 21, isReached ? Styles.Display : Styles.LightQuiet, "Name").In(cell).At(Corner.Top, 0, k_medal + 8, 216, 24);
        Kit.Text(achievement.Text, 15, isReached ? Styles.Light : Styles.LightQuiet).In(cell).At(Corner.Bottom, 0, 3, 214, 36);
        return cell;
    }

    private static Panel Progress(Achievement achievement)
    {
        var pill = Kit.Panel("Progress", Styles.Glass with { Radius = 13, Alpha = 1, Drop = 1, Blur = 3 });
        Kit.Title(string.Create(CultureInfo.InvariantCulture, $"{Math.Min(achievement.Count, achievement.Goal)}/{achievement.Goal}"), 17, Styles.Display, "Count").In(pill).Fill(2);
        return pill;
    }

    private static Panel World(SetLibrary.Set set, float width)
    {
        const float Head = 62, Row = 42;
        var colour = set.Data.Colour;
        var column = Kit.Panel(set.Name, Styles.Groove with { Radius = 20, Alpha = 0.6f });
        var head = Kit.Panel("World", Styles.Card with { Top = colour.ToRgb(), Bottom = Color.Blend(colour, Color.Black, 0.3f).ToRgb(), Edge = Styles.Cream, Radius = 18, Lip = 0 })
            .In(column).At(Corner.Top, 0, 0, width, Head - 6);
        var icon = Kit.Icon("tree").In(head).At(Corner.Left, 8, 0, 40, 40);
        icon.Sprite = MapLayout.PictureOf(set.Data);
        Kit.Title(set.LocalisedName, 17, Styles.Display, "Name").In(head).At(Corner.Left, 50, 0, width - 58, 46).Wraps = true;
        for (int i = 0; i < set.Stages.Count; i++) Record(set.Stages[i], i + 1, width).In(column).At(Corner.Top, 0, Head + i * Row, width - 12, Row - 4);
        return column;
    }

    private static Box Record(StageInfo stage, int number, float width)
    {
        var row = Interface.New<Box>(stage.Name);
        if (stage.IsCompleted) Kit.Panel("Row", Styles.Row with { Radius = 12, Drop = 1, Blur = 3 }).In(row).Fill();
        var place = Kit.Title(Kit.Number(number), 19, stage.IsCompleted ? Styles.DarkQuiet : Styles.LightQuiet, "Number").In(row).At(Corner.Left, 8, 0, 30, 30);
        var time = Kit.Title(stage.IsCompleted ? Kit.ExactTime(stage.BestTime) : "–", 21, stage.IsCompleted ? Styles.Dark : Styles.LightQuiet, "Time")
            .In(row).At(Corner.Right, 14, 0, width - 70, 30);
        (place.Align, time.Align) = (Align.Middle, Align.End);
        return row;
    }
}
