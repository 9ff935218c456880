using Engine;

namespace BobbleRally;

// Sends this element's links to others, and links up with elements that have sent theirs.
public sealed partial class UINavigationController
{
    private static readonly MoveDirection[] s_directions =
        [MoveDirection.Up, MoveDirection.Down, MoveDirection.Left, MoveDirection.Right];

    // The smallest priority so far for each name, as long as the element is active.
    private readonly Dictionary<string, int> m_sentEventsHandled = [], m_recievedEventsHandled = [];

    private NavigationHandler[] HandlersOf(MoveDirection direction) => direction switch
    {
        MoveDirection.Up => UpHandlers,
        MoveDirection.Down => DownHandlers,
        MoveDirection.Left => LeftHandlers,
        _ => RightHandlers,
    };

    private void SendEvents(NavigationTransmissionType transmissionType)
    {
        if (Selectable is not { } selectable) return;
        foreach (var direction in s_directions)
            foreach (var handler in HandlersOf(direction))
                if (handler.EventString != "" && handler.TransmissionType == transmissionType) Send(handler, selectable);
    }

    private void Send(NavigationHandler handler, Selectable selectable)
    {
        if (IsOutdone(m_sentEventsHandled, handler)) return;
        if (handler.InteractabilityType == NavigationInteractabilityType.InteractableOnly && !selectable.IsUsable) return;
        handler.Selectable = selectable;
        EventRouter.Global.RouteEvent(handler.EventString, handler);
        m_sentEventsHandled[handler.EventString] = handler.Priority;
    }

    private void OnLinkEvent(string name, object? parameter)
    {
        if (parameter is not NavigationHandler { Selectable: { } sender } sent || Selectable is not { } receiver) return;
        if (!sender.IsAlive() || IsOutdone(m_recievedEventsHandled, sent)) return;
        foreach (var direction in s_directions)
        {
            if (Array.Find(HandlersOf(direction), handler => handler.EventString == name) is not { } own) continue;
            if (own.IsSelf || own.IsTwoWay || sent.IsTwoWay) Link(receiver, direction, sender);
            if (sent.IsSelf || sent.IsTwoWay || own.IsTwoWay) Link(sender, direction.Opposite(), receiver);
        }
        m_recievedEventsHandled[sent.EventString] = sent.Priority;
    }

    private static bool IsOutdone(Dictionary<string, int> handled, NavigationHandler handler) =>
        handled.TryGetValue(handler.EventString, out int priority) && priority < handler.Priority;

    private static void Link(Selectable from, MoveDirection direction, Selectable to) =>
        from.Navigation = from.Navigation.With(direction, to);
}
