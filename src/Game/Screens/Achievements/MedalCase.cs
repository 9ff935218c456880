using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// All medals hang in a case with blue velvet: golden those that the player has, and the others wait in silver. The plate
/// below tells about the one in the light: that at which the player looks, and at first the next to be won.
/// </summary>
public sealed class MedalCase : Component
{
    private const int k_columns = 8;
    private const float k_plate = 82, k_rim = 12, k_medal = 118, k_ribbon = 74, k_lifted = 1.1f, k_lift = 0.16f;

    private static readonly PanelStyle
        s_wood = new(0xd99a58, 0x8a5426, 0xf2c88c, 24, Border: 3, Gloss: 0.3f, Drop: 4, Blur: 10),
        s_velvet = new(0x4048b8, 0x241f6c, 0x1a1650, 14, Border: 4, Drop: 0, Blur: 0, Shadow: 0),
        s_rail = new(0xffe9a0, 0xd9952a, 0x8a5410, 5, Border: 1, Gloss: 0.8f, Drop: 5, Blur: 8, Shadow: 0.6f),
        s_plate = new(0xfff0b8, 0xf2bc50, 0xa8690f, 18, Border: 3, Lip: 4, Gloss: 0.5f, Drop: 4, Blur: 8),
        s_light = new(0x8090ff, 0x4c58d8, 0xffe08a, 18, Border: 5, Gloss: 0.3f, Drop: 0, Blur: 0, Shadow: 0);

    private readonly Panel m_light = Kit.Panel("Light", s_light);
    private Panel m_plate = null!;
    private Label m_name = null!, m_text = null!;
    private Box? m_medal;

    public static void Build(Box page, IReadOnlyList<Achievement> all, float width, float height)
    {
        height -= k_plate;
        var wood = Kit.Panel("Case", s_wood).In(page).At(Corner.Top, 0, 0, width, height);
        Kit.Panel("Velvet", s_velvet).In(wood).Fill(k_rim);
        var shown = page.Owner.Add<MedalCase>();
        shown.AddPlate(page, width);
        int rows = (all.Count + k_columns - 1) / k_columns;
        float column = (width - 2 * k_rim) / k_columns, row = (height - 2 * k_rim) / rows;
        for (int i = 0; i < rows; i++) Kit.Panel("Rail", s_rail).In(wood).At(Corner.Top, 0, k_rim + i * row + 12, width - 4 * k_rim, 10);
        for (int i = 0; i < all.Count; i++)
        {
            int inRow = Math.Min(k_columns, all.Count - i / k_columns * k_columns);
            float x = (i % k_columns - (inRow - 1) / 2f) * column;
            shown.Place(all[i], i).In(page).At(Corner.Top, x, k_rim + i / k_columns * row, column, row);
        }
        var next = all.FirstOrDefault(static medal => !medal.IsReached) ?? all[^1];
        shown.Tell(next, page.Owner.Child(next.Name)!);
    }

    private Button Place(Achievement achievement, int number)
    {
        const float Top = 52;
        var place = Interface.New<Picture>(achievement.Name);
        place.Tint = Color.Clear;
        bool isReached = achievement.IsReached;
        Medal.Ribbon(achievement, isReached).In(place).At(Corner.Top, 0, 6, k_ribbon, k_ribbon);
        var medal = Medal.Build(achievement, k_medal, isReached).In(place).At(Corner.Top, 0, Top, k_medal, k_medal);
        if (isReached) Glint.AddTo(medal, number);
        // A medal may come a little after its goal has been reached. There is nothing left to count then.
        if (!isReached && achievement.Count < achievement.Goal && achievement.Goal > 1)
            AddProgress(achievement).In(place).At(Corner.Bottom, 0, 9, 108, 28);
        var button = place.Owner.Add<Button>();
        button.StateChanged += state =>
        {
            bool isLookedAt = state is SelectableState.Highlighted or SelectableState.Pressed;
            medal.ScaleTo(isLookedAt ? k_lifted : 1, k_lift, Ease.BackOut);
            if (isLookedAt) Tell(achievement, place.Owner);
        };
        return button;
    }

    private void AddPlate(Box page, float width)
    {
        const float Beside = 104;
        m_plate = Kit.Panel("Plate", s_plate).In(page).At(Corner.Bottom, 0, 0, width, k_plate - 10);
        m_name = Kit.Title("", 34, Styles.Dark, "Name").Size(0, 42);
        m_text = Kit.Text("", 28, Styles.Dark, "How").Size(0, 36);
        m_text.Wraps = false;
        m_name.FitsText = m_text.FitsText = true;
        var words = Kit.Line(18, m_name, m_text).In(m_plate).At(Corner.Left, Beside, 2, width - Beside - 26, 42);
        words.Align = Align.Start;
    }

    private void Tell(Achievement achievement, SceneObject place)
    {
        m_light.In(place.Require<Box>()).Fill(4).Owner.SetSiblingIndex(0);
        m_medal?.Owner.Destroy();
        m_medal = Medal.Build(achievement, k_plate, achievement.IsReached).In(m_plate).At(Corner.Left, 10, 2, k_plate, k_plate);
        m_name.Text = achievement.Title;
        m_text.Text = achievement.Text;
    }

    private static Bar AddProgress(Achievement achievement)
    {
        var bar = Kit.Bar("Progress", Kit.GreenFill with { Radius = 15 });
        bar.Owner.Require<Panel>().Style = Styles.Groove with { Radius = 15, Alpha = 1 };
        Kit.Title(string.Create(CultureInfo.InvariantCulture, $"{achievement.Count}/{achievement.Goal}"), Styles.SmallTitle, Styles.Display, "Count").In(bar).Fill();
        bar.Show((float)achievement.Count / achievement.Goal);
        return bar;
    }
}
