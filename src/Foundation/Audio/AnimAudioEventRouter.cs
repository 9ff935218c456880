using Engine;

namespace BobbleRally;

/// <summary>Lets the events of an animation be heard.</summary>
public sealed class AnimAudioEventRouter : Component
{
    public void RouteAudioEvent(int eventCode) => EventRouter.Global.RouteEvent((AudioEventCode)eventCode);
}
