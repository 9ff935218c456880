using Engine;

namespace BobbleRally;

/// <summary>Shows how far each vehicle has come.</summary>
public sealed class Route : Component
{
    // The least length at which the bar's ends are still round.
    private const float k_least = 0.035f;

    internal Box Way { get; set; } = null!;
    internal Panel Driven { get; set; } = null!;

    /// <summary>How far the player has come, from 0 to 1.</summary>
    public float Progress
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Driven.Box.AnchorMax = new(MathF.Max(field, k_least), 1);
        }
    }

    /// <summary>Places a pin or a mark at this share of the way. Its height stays as it is.</summary>
    public void Place(Graphic pin, float progress)
    {
        if (pin.Owner.Parent != Way.Owner) pin.In(Way);
        var box = pin.Box;
        box.HoldOn(new(Math.Clamp(progress, 0, 1), 0.5f));
        if (box.AnchoredPosition.X != 0) box.AnchoredPosition = new(0, box.AnchoredPosition.Y);
    }
}
