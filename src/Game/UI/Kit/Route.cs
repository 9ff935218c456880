using Engine;

namespace BobbleRally;

/// <summary>Shows how far everybody has come.</summary>
public sealed class Route : Component
{
    internal Box Way { get; set; } = null!;
    internal Panel Driven { get; set; } = null!;

    /// <summary>How far the player has come, 0 to 1.</summary>
    public float Progress
    {
        get => Driven.Box.AnchorMax.X;
        set => Driven.Box.AnchorMax = new(Math.Clamp(value, 0.035f, 1), 1);
    }

    public void Place(Panel pin, float progress)
    {
        if (pin.Owner.Parent != Way.Owner) pin.In(Way);
        pin.Box.AnchorMin = pin.Box.AnchorMax = new(Math.Clamp(progress, 0, 1), 0.5f);
        pin.Box.AnchoredPosition = default;
    }
}
