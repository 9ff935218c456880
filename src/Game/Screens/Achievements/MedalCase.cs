using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// All medals hang in a case with blue velvet: golden those that the player has, and the others wait in silver. One of them hangs beside it, large
/// and in the light: that at which the player looks, and at first the greatest that the player has.
/// </summary>
public sealed class MedalCase : Component
{
    private const int k_columns = 5;
    private const float k_stage = 336, k_rim = 12, k_medal = 98, k_large = 232, k_ribbon = 0.63f, k_lifted = 1.1f, k_lift = 0.16f;

    private static readonly PanelStyle
        s_wood = new(0xd99a58, 0x8a5426, 0xf2c88c, 24, Border: 3, Gloss: 0.3f, Drop: 4, Blur: 10),
        s_velvet = new(0x4048b8, 0x241f6c, 0x1a1650, 14, Border: 4, Drop: 0, Blur: 0, Shadow: 0),
        s_rail = new(0xffe9a0, 0xd9952a, 0x8a5410, 5, Border: 1, Gloss: 0.8f, Drop: 5, Blur: 8, Shadow: 0.6f),
        s_light = new(0x8090ff, 0x4c58d8, 0xffe08a, 18, Border: 5, Gloss: 0.3f, Drop: 0, Blur: 0, Shadow: 0);

    private readonly Panel m_light = Kit.Panel("Light", s_light);
    private Panel m_stage = null!;
    private Label m_name = null!, m_text = null!;
    private Box? m_medal;

    public static void Build(Box page, IReadOnlyList<Achievement> all, float width, float height)
    {
        var shown = page.Owner.Add<MedalCase>();
        shown.AddStage(page, height);
        width -= k_stage + k_rim;
        var wood = Kit.Panel("Case", s_wood).In(page).At(Corner.TopRight, 0, 0, width, height);
        Kit.Panel("Velvet", s_velvet).In(wood).Fill(k_rim);
        int rows = (all.Count + k_columns - 1) / k_columns;
        float column = (width - 2 * k_rim) / k_columns, row = (height - 2 * k_rim) / rows;
        for (int i = 0; i < rows; i++) Kit.Panel("Rail", s_rail).In(wood).At(Corner.Top, 0, k_rim + i * row + 12, width - 4 * k_rim, 10);
        for (int i = 0; i < all.Count; i++)
            shown.Place(all[i], i).In(page).At(Corner.TopLeft, k_stage + 2 * k_rim + i % k_columns * column, k_rim + i / k_columns * row, column, row);
        var pride = all.LastOrDefault(static medal => medal.IsReached) ?? all[0];
        shown.Tell(pride, page.Owner.Child(pride.Name)!);
    }

    private Button Place(Achievement achievement, int number)
    {
        var place = Interface.New<Picture>(achievement.Name);
        place.Tint = Color.Clear;
        bool isReached = achievement.IsReached;
        var medal = Hang(achievement, k_medal).In(place).At(Corner.Top, 0, 6, k_medal, k_medal);
        if (isReached) Glint.AddTo(medal, number);
        // A medal may come a little after its goal has been reached. There is nothing left to count then.
        if (!isReached && achievement.Count < achievement.Goal && achievement.Goal > 1)
            AddProgress(achievement).In(place).At(Corner.Bottom, 0, 3, 108, 26);
        var button = place.Owner.Add<Button>();
        button.StateChanged += state =>
        {
            bool isLookedAt = state is SelectableState.Highlighted or SelectableState.Pressed;
            medal.ScaleTo(isLookedAt ? k_lifted : 1, k_lift, Ease.BackOut);
            if (isLookedAt) Tell(achievement, place.Owner);
        };
        return button;
    }

    /// <summary>A medal on its ribbon.</summary>
    private static Box Hang(Achievement achievement, float size)
    {
        var both = Interface.New<Box>("Both");
        Medal.Ribbon(achievement, achievement.IsReached).In(both).At(Corner.Top, 0, 0, size * k_ribbon, size * k_ribbon);
        Medal.Build(achievement, size, achievement.IsReached).In(both).At(Corner.Top, 0, size * 0.39f, size, size);
        return both;
    }

    private void AddStage(Box page, float height)
    {
        m_stage = Kit.Panel("Stage", s_light).In(page).At(Corner.TopLeft, 0, 0, k_stage, height);
        foreach (float size in (ReadOnlySpan<float>)[310, 262])
            Kit.Panel("Halo", PanelStyle.Flat(0xffffff, size / 2, alpha: 0.14f)).In(m_stage).At(Corner.Top, 0, 222 - size / 2, size, size);
        m_name = Kit.Title("", 38, Styles.Display, "Name").In(m_stage).At(Corner.Bottom, 0, 96, k_stage - 30, 48);
        m_text = Kit.Text("", 26, Styles.Light, "How").In(m_stage).At(Corner.Bottom, 0, 14, k_stage - 40, 80);
    }

    private void Tell(Achievement achievement, SceneObject place)
    {
        m_light.In(place.Require<Box>()).Fill(4).Owner.SetSiblingIndex(0);
        m_medal?.Owner.Destroy();
        m_medal = Hang(achievement, k_large).In(m_stage).At(Corner.Top, 0, 14, k_large, k_large);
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
