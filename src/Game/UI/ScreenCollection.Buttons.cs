using Engine;

namespace BobbleRally;

// Buttons with lasting effects ask before they act, so that two quick presses count as one.
public sealed partial class ScreenCollection
{
    private const double k_buttonPause = 0.25;      // real seconds

    private sealed class ButtonPause
    {
        public double NextButtonPress = -1;
    }

    public static bool CanPressButton()
    {
        if (!CanSwipeSelect()) return false;
        World.Current.Own<ButtonPause>().NextButtonPress = World.Current.Time.RealNow + k_buttonPause;
        return true;
    }

    /// <summary>The same question without a press.</summary>
    public static bool CanSwipeSelect() => World.Current.Time.RealNow > World.Current.Own<ButtonPause>().NextButtonPress;
}
