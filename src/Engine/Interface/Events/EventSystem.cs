// Tells elements what pointer, keys and gamepad do to them. Devices are read by the input module beside it, which can be
// replaced. Switched off, nothing reaches any element and there is no current event system.
using System.Numerics;

namespace Engine;

[Order(-800)]
public sealed class EventSystem : Component
{
    private readonly InterfaceEvent m_plain = new();
    private readonly HitTest m_hitTest = new();
    private SceneObject? m_selected;
    private bool m_isSelecting;

    /// <summary>None while it is switched off.</summary>
    public static EventSystem? Current
    {
        get
        {
            var all = World.Current.FindAll<EventSystem>();
            for (int i = 0; i < all.Count; i++)
                if (all[i].IsRunning) return (EventSystem)all[i];
            return null;
        }
    }

    /// <summary>Takes the selection when the event system is switched on, and when a direction is pressed with none.</summary>
    public SceneObject? FirstSelected { get; set; }

    public SceneObject? Selected => m_selected.IsAlive() ? m_selected : null;

    /// <summary>Off: keys and gamepad neither move the selection nor press the selected element.</summary>
    public bool SendsNavigation { get; set; } = true;

    /// <summary>The player moves by keys or gamepad, so the selected element shows it. A pointer needs no such mark.</summary>
    public bool ShowsSelection { get; private set; }

    /// <summary>The topmost element under the mouse. That alone selects nothing.</summary>
    public SceneObject? Pointed { get; internal set; }

    /// <summary>The selection has changed.</summary>
    public event Action? SelectionChanged;

    public void Select(SceneObject? element)
    {
        if (m_isSelecting || element == m_selected) return;
        m_isSelecting = true;
        var before = Selected;
        m_selected = element;
        if (before != null) Send<ISelectionHandler, InterfaceEvent>(before, Plain(), static (to, it) => to.OnDeselect(it));
        if (element.IsAlive()) Send<ISelectionHandler, InterfaceEvent>(element, Plain(), static (to, it) => to.OnSelect(it));
        m_isSelecting = false;
        SelectionChanged?.Invoke();
    }

    /// <summary>All hit targets under a point of the canvas, the topmost first.</summary>
    public void FindHits(Vector2 onCanvas, List<Graphic> hits) => m_hitTest.Find(World, onCanvas, hits);

    /// <summary>To every component of this element alone that takes it. False when none does.</summary>
    public static bool Send<THandler, TEvent>(SceneObject element, TEvent happening, Action<THandler, TEvent> tell) where THandler : class
    {
        bool isTaken = false;
        for (int i = 0; i < element.Components.Count; i++)
        {
            var component = element.Components[i];
            if (component is not THandler handler || !component.IsRunning) continue;
            isTaken = true;
            try { tell(handler, happening); }
            catch (Exception error) { component.Report(error); }
        }
        return isTaken;
    }

    /// <summary>To the nearest element, here or above, that takes it; answers with that one.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? element, TEvent happening, Action<THandler, TEvent> tell)
        where THandler : class
    {
        var taker = FindTaker<THandler>(element);
        if (taker != null) Send(taker, happening, tell);
        return taker;
    }

    /// <summary>The nearest element, here or above, with a running component of this kind.</summary>
    public static SceneObject? FindTaker<THandler>(SceneObject? element) where THandler : class
    {
        for (; element.IsAlive(); element = element.Parent)
            for (int i = 0; i < element.Components.Count; i++)
                if (element.Components[i] is THandler && element.Components[i].IsRunning) return element;
        return null;
    }

    protected override void OnEnabled()
    {
        m_selected = null;
        Select(FirstSelected);
    }

    protected override void OnDisabled() => Select(null);

    protected override void OnFrame()
    {
        if (m_selected is { IsActive: false }) Select(null);
        for (int i = 0; i < Owner.Components.Count; i++)
            if (Owner.Components[i] is InputModule { IsRunning: true } module)
            {
                module.Process(this);
                return;
            }
    }

    /// <summary>For code that knows better than the pointer's last move what the player's hands are on.</summary>
    public void ShowSelection(bool shows)
    {
        if (ShowsSelection == shows) return;
        ShowsSelection = shows;
        Selected?.Get<Selectable>()?.RefreshLook();
        for (var pointed = Pointed; pointed.IsAlive(); pointed = pointed.Parent) pointed.Get<Selectable>()?.RefreshLook();
    }

    /// <summary>What keys act on now. When they take over from a mouse, that is what it points at, else what is selected.</summary>
    internal SceneObject? TakeOverFromPointer()
    {
        var pointed = ShowsSelection || !Pointed.IsAlive() ? null : Pointed.FindAbove<Selectable>();
        if (pointed is not { IsUsable: true }) pointed = null;
        if (pointed is { Navigation.Mode: not NavigationMode.None }) pointed.Select();
        ShowSelection(true);
        return pointed?.Owner ?? Selected;
    }

    private InterfaceEvent Plain()
    {
        m_plain.Renew();
        return m_plain;
    }
}
