using System.Numerics;

namespace Engine;

/// <summary>Turns the positions and presses of one pointer into events: enter, exit, down, up, click, drag, scroll.</summary>
internal sealed class PointerTracker(int id)
{
    // A finger is never quite still: less than this is a tap. On the canvas.
    private const float k_dragFrom = 10;

    // Presses count as one double tap up to here.
    private const double k_tapSeconds = 0.35;

    private const int k_restingLook = 5;

    private readonly PointerEvent m_event = new() { Id = id };
    private readonly List<Graphic> m_hits = [];
    private SceneObject? m_hovered, m_pressed, m_dragged;
    private double m_lastTap = double.NegativeInfinity;
    private bool m_isDown;

    public void Process(EventSystem events, Vector2 position, bool isDown, float scroll)
    {
        m_event.Move = position - m_event.Position;
        m_event.Position = position;
        m_event.Scroll = scroll;
        bool hasMoved = m_event.Move != Vector2.Zero;
        if (hasMoved || scroll != 0 || isDown != m_isDown || HasWaited(events.World)) FindHit(events);
        if (isDown && !m_isDown) Press(events.World);
        else if (isDown && hasMoved) Drag();
        else if (!isDown && m_isDown) Release();
        if (scroll != 0) Send<IScrollHandler>(m_event.Hit, static (to, it) => to.OnScroll(it));
        m_isDown = isDown;
    }

    /// <summary>A button that is held already presses nothing: it was meant for what was there before.</summary>
    public void Begin(bool isHeld) => m_isDown = isHeld;

    /// <summary>Lets go of everything without a click.</summary>
    public void Cancel()
    {
        LetGo();
        EndDrag();
        Hover(null);
        m_isDown = false;
    }

    // Things also move away from under a pointer that rests. A few frames later is soon enough.
    private bool HasWaited(World world) => m_hovered != null && world.Time.Frame % k_restingLook == 0;

    private void FindHit(EventSystem events)
    {
        events.FindHits(m_event.Position, m_hits);
        m_event.Hit = events.Pointed = m_hits.Count > 0 ? m_hits[0].Owner : null;
        Hover(m_event.Hit);
    }

    // Enter and exit reach the whole way up: a row stays hovered while the pointer is over its button.
    private void Hover(SceneObject? hit)
    {
        if (hit == m_hovered) return;
        var before = m_hovered;
        m_hovered = hit;
        for (var left = before; left.IsAlive(); left = left.Parent)
            if (!IsAtOrAbove(left, hit)) Tell<IHoverHandler>(left, static (to, it) => to.OnPointerExit(it));
        for (var entered = hit; entered.IsAlive(); entered = entered.Parent)
            if (!IsAtOrAbove(entered, before)) Tell<IHoverHandler>(entered, static (to, it) => to.OnPointerEnter(it));
    }

    private void Press(World world)
    {
        double now = world.Time.RealNow;
        m_event.TapCount = now - m_lastTap < k_tapSeconds ? m_event.TapCount + 1 : 1;
        m_lastTap = now;
        m_event.PressedAt = m_event.Position;
        m_pressed = Send<IPressHandler>(m_event.Hit, static (to, it) => to.OnPointerDown(it))
            ?? EventSystem.FindTaker<IClickHandler>(m_event.Hit);
        m_event.ForgivesWobble = true;
        m_dragged = Send<IDragHandler>(m_event.Hit, static (to, it) => to.OnGrab(it));
    }

    private void Drag()
    {
        if (!m_dragged.IsAlive()) return;
        if (!m_event.IsDragging)
        {
            var way = m_event.Position - m_event.PressedAt;
            float forgiven = m_event.ForgivesWobble ? k_dragFrom : 0;
            if (way.Length() <= forgiven) return;
            m_event.DraggedFrom = m_event.PressedAt + way * (forgiven / way.Length());
            m_event.IsDragging = true;
            if (m_pressed != m_dragged) LetGo();
            Tell<IDragHandler>(m_dragged, static (to, it) => to.OnBeginDrag(it));
        }
        Tell<IDragHandler>(m_dragged, static (to, it) => to.OnDrag(it));
    }

    private void Release()
    {
        var pressed = m_pressed;
        LetGo();
        if (pressed.IsAlive() && !m_event.IsDragging && (IsStill || EventSystem.FindTaker<IClickHandler>(m_event.Hit) == pressed))
            Tell<IClickHandler>(pressed, static (to, it) => to.OnPointerClick(it));
        EndDrag();
    }

    // What was pressed may have moved away under it, as in a list that scrolls. It was meant all the same.
    private bool IsStill => Vector2.Distance(m_event.Position, m_event.PressedAt) < k_dragFrom;

    private void LetGo()
    {
        var pressed = m_pressed;
        m_pressed = null;
        if (pressed.IsAlive()) Tell<IPressHandler>(pressed, static (to, it) => to.OnPointerUp(it));
    }

    private void EndDrag()
    {
        var dragged = m_dragged;
        m_dragged = null;
        if (!m_event.IsDragging) return;
        if (dragged.IsAlive()) Tell<IDragHandler>(dragged, static (to, it) => to.OnEndDrag(it));
        m_event.IsDragging = false;
    }

    private SceneObject? Send<THandler>(SceneObject? element, Action<THandler, PointerEvent> tell) where THandler : class
    {
        m_event.Renew();
        return EventSystem.SendUp(element, m_event, tell);
    }

    private void Tell<THandler>(SceneObject element, Action<THandler, PointerEvent> tell) where THandler : class
    {
        m_event.Renew();
        EventSystem.Send(element, m_event, tell);
    }

    private static bool IsAtOrAbove(SceneObject element, SceneObject? below)
    {
        for (; below.IsAlive(); below = below.Parent)
            if (below == element) return true;
        return false;
    }
}
