using Engine;

namespace BobbleRally;

/// <summary>Tells when something on the track pushes the vehicle on. It hangs on the shell that is pushed.</summary>
internal sealed class BoostDetector : Component
{
    public event Action? Boosted;

    protected override void OnTrigger(in Overlap overlap)
    {
        if (overlap.IsNew && overlap.Other.Owner.Get<DirectionalForce>() is { Force: > 0 }) Boosted?.Invoke();
    }
}
