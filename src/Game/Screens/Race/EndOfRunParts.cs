/*
 * Fills two parts of the results card, the sentence about the run and the next goal.
 * EndOfRunLayout adds these components and sets Icon and Text, which must happen before Show is
 * called.
 */
using Engine;

namespace BobbleRally;

/// <summary>A sentence about the run. Good news is green.</summary>
public sealed class StoryPill : Component
{
    private static readonly PanelStyle
        s_good = new(0x7fdc4a, 0x36a22a, 0xc9f7a0, 21, Border: 2, Gloss: 0.5f, Drop: 3, Blur: 6),
        s_other = Styles.Groove with { Radius = 21, Alpha = 0.55f };

    internal Picture Icon { get; set; } = null!;
    internal Label Text { get; set; } = null!;

    public void Show(StoryLine line)
    {
        Icon.Sprite = Kit.Sprite(line.Icon);
        Text.Text = line.Text;
        // The style belongs to the Panel on the same object, so the pill must be added to one.
        Owner.Require<Panel>().Style = line.IsGood ? s_good : s_other;
    }
}

/// <summary>Something that the next run may reach.</summary>
public sealed class GoalCard : Component
{
    internal Picture Icon { get; set; } = null!;
    internal Label Text { get; set; } = null!;

    public void Show(NextGoal? goal)
    {
        // Null hides the card, and a later goal shows it again.
        Owner.SetActive(goal != null);
        if (goal != null)
        {
            Icon.Sprite = Kit.Sprite(goal.Icon);
            Text.Text = goal.Text;
        }
    }
}
