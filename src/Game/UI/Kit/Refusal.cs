using Engine;

namespace BobbleRally;

/// <summary>Lets a button react to clicks even when it can't be pressed.</summary>
public sealed class Refusal : Component, IClickHandler
{
    public event Action? Refused;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!Owner.Require<Button>().IsUsable) Refused?.Invoke();
    }
}
