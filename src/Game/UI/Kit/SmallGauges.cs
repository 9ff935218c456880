using Engine;

namespace BobbleRally;

/// <summary>A row of small boxes, some of which are filled.</summary>
public sealed class Steps : Component
{
    internal static readonly PanelStyle Off =
        new(0xc3cde2, 0xb3bfd8, 0xa3b0cc, 5, Border: 1.5f, Drop: 0, Blur: 0, Shadow: 0);

    private int m_value;

    public PanelStyle On { get; set; } = Off;

    public int Value
    {
        get => m_value;
        set
        {
            for (int i = 0; i < Owner.Children.Count; i++)
            {
                var step = Owner.Children[i].Require<Panel>();
                step.Style = i < value ? On : Off;
                if (i >= m_value && i < value && IsRunning) step.ScaleTo(1, 0.22f, Ease.BackOut, from: 1.5f, wait: (i - m_value) * 0.04f);
            }
            m_value = value;
        }
    }
}

/// <summary>A number that is hidden at 0, and jumps when it changes.</summary>
public sealed class Badge : Component
{
    public Label Label { get; internal set; } = null!;

    public int Count
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            Owner.SetActive(value > 0);
            Label.Text = value > 99 ? "99+" : Kit.Number(value);
            if (value > 0 && IsRunning) this.ScaleTo(1, 0.25f, Ease.BackOut, from: 1.4f);
        }
    } = -1;
}
