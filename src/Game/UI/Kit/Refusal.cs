using Engine;

namespace BobbleRally;

/// <summary>On a button: a press is answered even while nothing can come of it.</summary>
public sealed class Refusal : Component, IClickHandler
{
    public event Action? Refused;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!Owner.Require<Button>().IsUsable) Refused?.Invoke();
    }
}
