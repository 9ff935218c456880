using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Hides the mouse's arrow while the player drives with keys or a gamepad. It comes back as soon as the mouse moves.</summary>
public sealed class MouseArrow : Component
{
    private const double k_rest = 1;

    private double m_usedAt;

    private bool IsDriving =>
        World.Find<ScreenManager>()?.FocusedScreen?.Owner.Name == Game.k_hudScreenName
            && (BraskInput.DragRacer.IsAcceleratePressed || BraskInput.DragRacer.IsBrakePressed);

    protected override void OnFrame()
    {
        var input = World.Input;
        if (input.PointerMove != Vector2.Zero || input.IsHeld(Key.MouseLeft))
        {
            m_usedAt = Time.RealNow;
            World.Screen.ShowsArrow = true;
        }
        else if (World.Screen.ShowsArrow && Time.RealNow > m_usedAt + k_rest && IsDriving) World.Screen.ShowsArrow = false;
    }
}
