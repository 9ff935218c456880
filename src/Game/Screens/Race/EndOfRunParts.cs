using Engine;

namespace BobbleRally;

/// <summary>A record with the vehicle that set it; nothing until there is one.</summary>
internal sealed class RecordRow(Picture icon, Label name, Label score)
{
    public void Show(Truck? truck, bool isCompleted, float time, int distance)
    {
        icon.Owner.Parent!.SetActive(isCompleted || distance > 0);
        icon.Sprite = truck?.Picture;
        icon.Owner.SetActive(icon.Sprite != null);
        name.Text = truck?.LocalisedName ?? "";
        score.Text = isCompleted ? Kit.ExactTime(time) : Kit.Distance(distance);
    }
}

/// <summary>A sentence about the run: green for good news.</summary>
public sealed class StoryPill : Component
{
    private static readonly PanelStyle
        s_good = new(0x7fdc4a, 0x36a22a, 0xc9f7a0, 22, Border: 2, Gloss: 0.5f, Drop: 3, Blur: 6),
        s_other = Styles.Groove with { Radius = 22, Alpha = 0.55f };

    internal Picture Icon { get; set; } = null!;
    internal Label Text { get; set; } = null!;

    public void Show(StoryLine? line)
    {
        Owner.SetActive(line != null);
        if (line == null) return;
        (Icon.Sprite, Text.Text) = (Kit.Sprite(line.Icon), line.Text);
        Owner.Require<Panel>().Style = line.IsGood ? s_good : s_other;
    }
}

/// <summary>What the next run may reach.</summary>
public sealed class GoalCard : Component
{
    internal Picture Icon { get; set; } = null!;
    internal Label Text { get; set; } = null!;
    internal Bar Way { get; set; } = null!;

    public bool IsReached { get; private set; }

    public void Show(NextGoal? goal)
    {
        IsReached = goal is { IsReached: true };
        Owner.SetActive(goal != null);
        if (goal == null) return;
        (Icon.Sprite, Text.Text) = (Kit.Sprite(goal.Icon), goal.Text);
        Way.Show(goal.Share);
        Way.Fill.Style = goal.IsReached ? Kit.GreenFill : Kit.YellowFill;
    }
}
