namespace Engine;

/// <summary>A text in a box.</summary>
public sealed class Label : Graphic
{
    public Label() => IsHitTarget = false;

    public string Text { get; set; } = "";
}
