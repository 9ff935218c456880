// Links the elements of screens whose parts don't know each other. One element sends its links by name when it appears, and elements that
// wait for these names link up with it. Set its properties where the object is built, and add it after the Selectable, whose own moves it
// improves.
using Engine;

namespace BobbleRally;

public sealed partial class UINavigationController : Component, ISelectionHandler, ISubmitHandler, IMoveHandler
{
    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private string m_submissionEvent = "";
    private Navigation m_startNavigation;
    private bool m_hasStarted, m_selectOnEnable;

    public NavigationHandler[] UpHandlers { get; set; } = [];
    public NavigationHandler[] DownHandlers { get; set; } = [];
    public NavigationHandler[] LeftHandlers { get; set; } = [];
    public NavigationHandler[] RightHandlers { get; set; } = [];

    /// <summary>How the element shows the focus, where that depends on the platform.</summary>
    public AnimationHandler[] AnimationHandlers { get; set; } = [];

    /// <summary>The element takes the focus when this text event arrives.</summary>
    public string SelectionEvent { get; set; } = "";

    public Selectable? Selectable { get; private set; }

    /// <summary>This text event is sent when the element is pressed by key or gamepad.</summary>
    public void SetSubmissionEvent(string eventString) => m_submissionEvent = eventString;

    /// <summary>False: the focus can't be moved away from here.</summary>
    public void EnableNavigation(bool enable)
    {
        if (Selectable is { } selectable)
            selectable.Navigation = selectable.Navigation with { Mode = enable ? m_startNavigation.Mode : NavigationMode.None };
    }

    public void OnSelect(InterfaceEvent happening) => SendEvents(NavigationTransmissionType.SendOnSelected);

    public void OnSubmit(InterfaceEvent happening)
    {
        if (m_submissionEvent != "") EventRouter.Global.RouteEvent(m_submissionEvent);
    }

    protected override void OnCreated()
    {
        foreach (var direction in s_directions)
            foreach (var handler in HandlersOf(direction))
                if (handler is { IsReciever: true, EventString: not "" }) Listen(OnLinkEvent, handler.EventString);
        if (SelectionEvent != "") Listen((_, _) => OnSelectionEvent(), SelectionEvent);
        Selectable = Owner.Get<Selectable>();
        if (Selectable == null) return;
        m_startNavigation = Selectable.Navigation;
        ShowFocusAsPlatformDoes(Selectable);
    }

    // The first time, this waits until OnStarted, as elements that are built together may not be listening yet.
    protected override void OnEnabled()
    {
        if (m_hasStarted) SendEvents(NavigationTransmissionType.SendOnEnable);
    }

    protected override void OnStarted()
    {
        m_hasStarted = true;
        SendEvents(NavigationTransmissionType.SendOnce);
        SendEvents(NavigationTransmissionType.SendOnEnable);
    }

    protected override void OnFrame()
    {
        if (!m_selectOnEnable || Selectable is not { IsUsable: true }) return;
        m_selectOnEnable = false;
        Game.GameController?.SuggestFirstSelectedItem(Selectable);
    }

    protected override void OnDisabled()
    {
        m_sentEventsHandled.Clear();
        m_recievedEventsHandled.Clear();
        if (Selectable != null) Selectable.Navigation = m_startNavigation;
        m_selectOnEnable = false;
    }

    protected override void OnDestroyed()
    {
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
        m_eventSubscriptions.Clear();
    }

    private void Listen(HandlerString2 handler, string text) =>
        m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, text));

    private void OnSelectionEvent()
    {
        m_selectOnEnable = Selectable is not { IsUsable: true };
        if (!m_selectOnEnable) GamepadController.SetSelectedElement(Selectable);
    }

    private void ShowFocusAsPlatformDoes(Selectable selectable)
    {
        var platform = BraskInput.UI.HasNavigableType ? FocusPlatform.TVOS : FocusPlatform.Android;
        if (Array.Find(AnimationHandlers, handler => handler.HasPlatform(platform)) is not { } found) return;
        selectable.Transition = found.Transition;
        selectable.Triggers = found.Triggers;
    }
}
