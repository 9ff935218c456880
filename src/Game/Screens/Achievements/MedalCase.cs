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
    private const float k_plate = 88, k_rim = 12, k_medal = 126, k_ribbon = 74, k_lifted = 1.1f, k_lift = 0.16f, k_bar = 250;

    private static readonly PanelStyle
        s_wood = new(0xd99a58, 0x8a5426, 0xf2c88c, 24, Border: 3, Gloss: 0.3f, Drop: 4, Blur: 10),
        s_velvet = new(0x5560d0, 0x34308c, 0x241f68, 14, Border: 4, Drop: 0, Blur: 0, Shadow: 0),
        s_rail = new(0xffe9a0, 0xd9952a, 0x8a5410, 5, Border: 1, Gloss: 0.8f, Drop: 5, Blur: 8, Shadow: 0.6f),
        s_plate = new(0xfff0b8, 0xf2bc50, 0xa8690f, 18, Border: 3, Lip: 4, Gloss: 0.5f, Drop: 4, Blur: 8),
        s_light = new(0x8090ff, 0x4c58d8, 0xffe08a, 18, Border: 5, Gloss: 0.3f, Drop: 0, Blur: 0, Shadow: 0),
        s_count = Styles.Glass with { Radius = 15, Alpha = 1, Drop = 2, Blur = 4 };

    private readonly Panel m_light = Kit.Panel("Light", s_light);
    private Label m_name = null!, m_text = null!, m_count = null!;
    private Bar m_bar = null!;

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
        const float Top = 56;
        var place = Interface.New<Picture>(achievement.Name);
        place.Tint = Color.Clear;
        bool isReached = achievement.IsReached;
        Medal.Ribbon(achievement, isReached).In(place).At(Corner.Top, 0, 6, k_ribbon, k_ribbon);
        var medal = Medal.Build(achievement, k_medal, isReached).In(place).At(Corner.Top, 0, Top, k_medal, k_medal);
        if (isReached) Glint.AddTo(medal, number);
        // A medal may come a little after its goal has been reached. There is nothing left to count then.
        if (!isReached && achievement.Count < achievement.Goal && achievement.Goal > 1)
            Kit.Title(CountOf(achievement), Styles.SmallTitle, Styles.Display, "Count")
                .In(Kit.Panel("Progress", s_count).In(place).At(Corner.Bottom, 0, 12, 88, 30)).Fill(2);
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
        var plate = Kit.Panel("Plate", s_plate).In(page).At(Corner.Bottom, 0, 0, width, k_plate - 10);
        m_name = Kit.Title("", 32, Styles.Dark, "Name").In(plate).At(Corner.Left, 26, 2, 330, 44);
        m_text = Kit.Text("", 28, Styles.Dark, "How").In(plate).At(Corner.Left, 372, 2, width - 372 - k_bar - 46, 68);
        m_name.Align = m_text.Align = Align.Start;
        m_bar = Kit.Bar("Progress", Styles.Green).In(plate).At(Corner.Right, 22, 2, k_bar, 40);
        m_count = Kit.Title("", 26, Styles.Display, "Count").In(m_bar).Fill();
    }

    private void Tell(Achievement achievement, SceneObject place)
    {
        m_light.In(place.Require<Box>()).Fill(4).Owner.SetSiblingIndex(0);
        m_name.Text = achievement.Title;
        m_text.Text = achievement.Text;
        m_bar.Show(achievement.IsReached ? 1 : Math.Min((float)achievement.Count / achievement.Goal, 1));
        m_count.Text = CountOf(achievement);
    }

    private static string CountOf(Achievement achievement)
    {
        int count = achievement.IsReached ? achievement.Goal : Math.Min(achievement.Count, achievement.Goal);
        return string.Create(CultureInfo.InvariantCulture, $"{count}/{achievement.Goal}");
    }
}
