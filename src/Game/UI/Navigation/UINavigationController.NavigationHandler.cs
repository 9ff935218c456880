using Engine;

namespace BobbleRally;

// The settings for an element's links, and for how it shows the focus.
public sealed partial class UINavigationController
{
    public enum NavigationTransmissionType { None, SendOnce, SendOnEnable, SendOnSelected, Recieve }

    /// <summary>Whose links are changed: those of neither element, only the own, or those of both.</summary>
    public enum NavigationConnectionType { None, Self, Both }

    public enum NavigationInteractabilityType { Always, InteractableOnly }

    public enum FocusPlatform { Android, TVOS }

    /// <summary>A link that finds its other end by name. It is either sent with the element, or waits to receive one.</summary>
    public sealed class NavigationHandler
    {
        public string EventString { get; set; } = "";

        /// <summary>The element that sends the link. Filled in by the controller.</summary>
        public Selectable? Selectable { get; set; }

        public NavigationTransmissionType TransmissionType { get; set; }
        public NavigationConnectionType ConnectionType { get; set; }
        public NavigationInteractabilityType InteractabilityType { get; set; }

        /// <summary>If several links have the same name, the smallest priority wins.</summary>
        public int Priority { get; set; }

        public bool IsSelf => ConnectionType == NavigationConnectionType.Self;
        public bool IsTwoWay => ConnectionType == NavigationConnectionType.Both;
        [ForPhones] public bool IsOneTimeSender => TransmissionType == NavigationTransmissionType.SendOnce;
        [ForPhones] public bool IsSenderOnEnable => TransmissionType == NavigationTransmissionType.SendOnEnable;
        public bool IsReciever => TransmissionType == NavigationTransmissionType.Recieve;

        /// <summary>Sends a link that was created in code.</summary>
        [ForPhones] public void Transmit()
        {
            if (EventString != "" && TransmissionType is not (NavigationTransmissionType.None or NavigationTransmissionType.Recieve))
                EventRouter.Global.RouteEvent(EventString, this);
        }
    }

    public sealed record AnimationHandler(List<FocusPlatform> Platforms, Transition Transition, StateTriggers Triggers)
    {
        public bool HasPlatform(FocusPlatform platform) => Platforms.Contains(platform);

        /// <summary>If the link holds for the first platform, it will hold for the second, too.</summary>
        [ForPhones] public void DuplicatePlatformSupport(FocusPlatform from, FocusPlatform to)
        {
            if (HasPlatform(from) && !HasPlatform(to)) Platforms.Add(to);
        }
    }
}
