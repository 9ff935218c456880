using Engine;

namespace BobbleRally;

/// <summary>A list that asks for news when it is pulled down far enough: once a drag.</summary>
public sealed class UIMultiplayerScrollRect : UIScrollRect
{
    internal float m_refreshDragThreshold = 120;

    private bool m_allowDrag = true;

    public event Action? OnRefresh;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        m_allowDrag = true;
        base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (!m_allowDrag) return;
        base.OnDrag(pointer);
        if (Content.AnchoredPosition.Y > -m_refreshDragThreshold) return;
        m_allowDrag = false;
        ResetScroll();
        OnRefresh?.Invoke();
    }

    /// <summary>To the top, at once.</summary>
    public void ResetScroll()
    {
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = 0 };
        StopMovement();
    }
}
