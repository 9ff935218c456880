using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Moves the focus between elements by their positions: to the nearest one within a lane in the pressed direction. While it is enabled, the elements'
/// own links are ignored. It needs a <see cref="BraskUIPulseScroller"/> on the same object.
/// </summary>
public sealed class BraskUIBetterAutoNav : Component
{
    public enum ENavDirection { UP, DOWN, LEFT, RIGHT }

    private readonly List<HintHistoryEntry> m_hintHistory = [];
    private BraskUIPulseScroller? m_scroller;

    public List<Selectable> Selectables { get; } = [];

    /// <summary>Uses all elements below this object if none are given.</summary>
    public bool AutoAddSelectables { get; set; }

    /// <summary>The width of the lane for moves up and down, and its height for moves to the sides.</summary>
    public Vector2 LaneSize { get; set; }

    /// <summary>For two elements that aren't in a common lane: this direction leads from dest back to source.</summary>
    [ForPhones] public void AppendHistory(ENavDirection direction, SceneObject source, SceneObject dest) =>
        m_hintHistory.Add(new HintHistoryEntry(direction, source, dest));

    /// <summary>The element in this direction from the selected one. Null if there is none, and no hint either.</summary>
    public SceneObject? Nearest(ENavDirection direction, Vector2 from)
    {
        var reference = Current();
        SceneObject? nearest = null;
        float shortest = float.PositiveInfinity;
        foreach (var candidate in Selectables)
        {
            if (candidate is not { IsUsable: true } || !IsInLane(PlaceOf(candidate.Owner) - PlaceOf(reference), direction)) continue;
            float distance = Vector2.DistanceSquared(PlaceOf(candidate.Owner), from);
            if (distance >= shortest) continue;
            nearest = candidate.Owner;
            shortest = distance;
        }
        return nearest ?? HintedFrom(reference, direction);
    }

    protected override void OnEnabled()
    {
        if (EventSystem.Current != null) BraskCore.Log("AutoNav Events Off");
        GamepadController.RefreshNavigation();
    }

    protected override void OnDisabled()
    {
        if (EventSystem.Current != null) BraskCore.Log("AutoNav Events On");
        GamepadController.RefreshNavigation();
    }

    protected override void OnStarted()
    {
        m_scroller = Owner.Get<BraskUIPulseScroller>();
        if (Selectables.Count == 0 && AutoAddSelectables) AddAllBelow();
        if (Selectables.Count > 0) EventSystem.Current?.Select(Selectables[0].Owner);
    }

    protected override void OnFrame()
    {
        if (Selectables.Count == 0 || PulsedDirection() is not { } direction || EventSystem.Current is not { } events) return;
        var current = Current();
        var target = Selectables.Exists(selectable => selectable.Owner == current) ? Nearest(direction, PlaceOf(current)) : null;
        target ??= FoundInHistory(direction, current);
        if (target != null) events.Select(target);
    }

    private void AddAllBelow()
    {
        Selectables.AddRange(Owner.FindAllBelow<Selectable>().Where(selectable => selectable.Owner != Owner && selectable.IsEnabled));
        foreach (var selectable in Selectables) selectable.Navigation = selectable.Navigation with { Mode = NavigationMode.None };
    }

    private SceneObject Current() => EventSystem.Current?.Selected ?? Selectables[0].Owner;

    private ENavDirection? PulsedDirection() => m_scroller switch
    {
        { ScrollUp: true } => ENavDirection.UP,
        { ScrollDown: true } => ENavDirection.DOWN,
        { ScrollLeft: true } => ENavDirection.LEFT,
        { ScrollRight: true } => ENavDirection.RIGHT,
        _ => null,
    };

    private bool IsInLane(Vector2 way, ENavDirection direction) => direction switch
    {
        ENavDirection.UP => way.Y > 0 && MathF.Abs(way.X) < LaneSize.X / 2,
        ENavDirection.DOWN => way.Y < 0 && MathF.Abs(way.X) < LaneSize.X / 2,
        ENavDirection.LEFT => way.X < 0 && MathF.Abs(way.Y) < LaneSize.Y / 2,
        _ => way.X > 0 && MathF.Abs(way.Y) < LaneSize.Y / 2,
    };

    private static SceneObject? HintedFrom(SceneObject element, ENavDirection direction)
    {
        var hint = element.Get<IBraskUINavHint>();
        var target = direction switch
        {
            ENavDirection.UP => hint?.Up,
            ENavDirection.DOWN => hint?.Down,
            ENavDirection.LEFT => hint?.Left,
            _ => hint?.Right,
        };
        return target is { IsUsable: true } ? target.Owner : null;
    }

    private SceneObject? FoundInHistory(ENavDirection direction, SceneObject current)
    {
        var entry = m_hintHistory.Find(entry => entry.Direction == direction && entry.Dest == current && entry.Source.IsActive);
        if (entry.Source != null) BraskCore.Log($"Found historical nav entry.  Moving to: {entry.Source.Name}");
        return entry.Source;
    }

    private static Vector2 PlaceOf(SceneObject element) => new(element.Position.X, element.Position.Y);

    private readonly record struct HintHistoryEntry(ENavDirection Direction, SceneObject Source, SceneObject Dest);
}
