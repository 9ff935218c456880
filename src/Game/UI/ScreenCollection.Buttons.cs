using Engine;

namespace BobbleRally;

// Buttons with lasting effects ask here first, so that two quick clicks count as one.
public sealed partial class ScreenCollection
{
    private const double k_buttonPause = 0.25;      // seconds of real time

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

    /// <summary>Like <see cref="CanPressButton"/>, but without counting as a click.</summary>
    public static bool CanSwipeSelect() => World.Current.Time.RealNow > World.Current.Own<ButtonPause>().NextButtonPress;
}
