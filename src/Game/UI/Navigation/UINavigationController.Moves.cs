using Engine;

namespace BobbleRally;

// Moves the focus on from here: back to where it came from, or past elements that are hidden or can't be pressed.
public sealed partial class UINavigationController
{
    private MoveDirection m_memoryMoveDirection = MoveDirection.None;
    private Selectable? m_memorySelectable;

    /// <summary>Moving back returns the focus to the element from which it came, even if the links lead elsewhere.</summary>
    public bool AllowMemoryNavigation { get; set; }

    public void SetMemoryNavigation(MoveDirection moveDirection, Selectable? selectable)
    {
        m_memoryMoveDirection = moveDirection;
        m_memorySelectable = selectable;
    }

    // The element has already moved the focus by itself if its neighbour can be pressed.
    public void OnMove(MoveEvent move)
    {
        if (move.Direction == MoveDirection.None) return;
        var reached = EventSystem.Current?.Selected?.Get<UINavigationController>();
        if (reached != null && reached != this && reached.AllowMemoryNavigation) reached.SetMemoryNavigation(move.Direction, Selectable);
        if (Selectable is not { } selectable) return;
        if (FindWayBack(move.Direction) is { } origin) GamepadController.SetSelectedElement(origin);
        else if (!HasWayBack && selectable.IsSelected) GoOn(selectable, move.Direction);
        SetMemoryNavigation(MoveDirection.None, null);
    }

    private bool HasWayBack => AllowMemoryNavigation && m_memoryMoveDirection != MoveDirection.None && m_memorySelectable.IsAlive();

    private Selectable? FindWayBack(MoveDirection direction) =>
        HasWayBack && direction == m_memoryMoveDirection.Opposite() && m_memorySelectable is { IsUsable: true } ? m_memorySelectable : null;

    // Skips elements that can't be pressed. If the links lead round in a circle, the focus stays.
    private static void GoOn(Selectable from, MoveDirection direction)
    {
        var passed = new HashSet<Selectable>();
        var target = from.Navigation.To(direction);
        while (target.IsAlive() && !target.IsUsable && passed.Add(target)) target = target.Navigation.To(direction);
        if (passed.Count > 0) GamepadController.SetSelectedElement(target is { IsUsable: true } ? target : from);
    }
}
