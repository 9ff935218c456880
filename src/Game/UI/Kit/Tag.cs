using Engine;

namespace BobbleRally;

/// <summary>A short note that hangs on another widget.</summary>
public sealed class Tag : Component
{
    public Label Label { get; internal set; } = null!;

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }
}
