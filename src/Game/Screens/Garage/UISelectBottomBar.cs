using Engine;

namespace BobbleRally;

/// <summary>The garage's foot, with the way to the race.</summary>
public sealed class UISelectBottomBar : UIElement
{
    public Button SelectButton { get; internal set; } = null!;
}
