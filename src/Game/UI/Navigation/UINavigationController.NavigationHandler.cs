using Engine;

namespace BobbleRally;

// What a designer says about an element's links, and about how it shows the focus.
public sealed partial class UINavigationController
{
    public enum NavigationTransmissionType { None, SendOnce, SendOnEnable, SendOnSelected, Recieve }

    /// <summary>Whose links change: nobody's, the own, or both.</summary>
    public enum NavigationConnectionType { None, Self, Both }

    public enum NavigationInteractabilityType { Always, InteractableOnly }

    public enum FocusPlatform { Android, TVOS }

    /// <summary>One link by name: called out with the element that sends it, or listened for.</summary>
    public sealed class NavigationHandler
    {
        public string EventString { get; set; } = "";

        /// <summary>The element that sends. A controller fills it in.</summary>
        public Selectable? Selectable { get; set; }

        public NavigationTransmissionType TransmissionType { get; set; }
        public NavigationConnectionType ConnectionType { get; set; }
        public NavigationInteractabilityType InteractabilityType { get; set; }

        /// <summary>Of several with the same name the smallest wins.</summary>
        public int Priority { get; set; }

        public bool IsSelf => ConnectionType == NavigationConnectionType.Self;
        public bool IsTwoWay => ConnectionType == NavigationConnectionType.Both;
        public bool IsOneTimeSender => TransmissionType == NavigationTransmissionType.SendOnce;
        public bool IsSenderOnEnable => TransmissionType == NavigationTransmissionType.SendOnEnable;
        public bool IsReciever => TransmissionType == NavigationTransmissionType.Recieve;

        /// <summary>For links that are made in code: tells those who listen.</summary>
        public void Transmit()
        {
            if (EventString != "" && TransmissionType is not (NavigationTransmissionType.None or NavigationTransmissionType.Recieve))
                EventRouter.Global.RouteEvent(EventString, this);
        }
    }

    public sealed record AnimationHandler(List<FocusPlatform> Platforms, Transition Transition, StateTriggers Triggers)
    {
        public bool HasPlatform(FocusPlatform platform) => Platforms.Contains(platform);

        /// <summary>What holds for one platform holds for another, too.</summary>
        public void DuplicatePlatformSupport(FocusPlatform from, FocusPlatform to)
        {
            if (HasPlatform(from) && !HasPlatform(to)) Platforms.Add(to);
        }
    }
}
