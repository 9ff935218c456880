using Engine;

namespace BobbleRally;

/// <summary>Lets the events of an animation be heard.</summary>
public sealed class AnimAudioEventRouter : Component
{
    [ForPhones] public void RouteAudioEvent(int eventCode) => EventRouter.Global.RouteEvent((AudioEventCode)eventCode);
}
