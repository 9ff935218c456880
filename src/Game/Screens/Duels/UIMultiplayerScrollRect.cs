using Engine;

namespace BobbleRally;

/// <summary>A list that is reloaded when the player pulls it down far enough. This happens only once per drag.</summary>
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

    /// <summary>Scrolls to the top without animation.</summary>
    public void ResetScroll()
    {
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = 0 };
        StopMovement();
    }
}
