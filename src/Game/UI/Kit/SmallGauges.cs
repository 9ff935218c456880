using Engine;

namespace BobbleRally;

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
