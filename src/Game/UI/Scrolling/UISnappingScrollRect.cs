// A horizontal strip that always stops with an item in its middle: after a drag, the item that it would have reached; with keys and
// gamepad, the next one. It needs a UIScrollRect on the same object, whose content holds the items.
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UISnappingScrollRect : Selectable
{
    // In canvas units per second. If the strip glides faster, a tap only stops it.
    private const float k_fastestTap = 25;

    private UIScrollRect m_scrollRect = null!;
    private Box? m_selectedChild;
    private Vector2 m_moveSpeed;
    private float m_originalDecelerationRate;
    private bool m_isDragging;

    /// <summary>False: the strip doesn't move to the selected item.</summary>
    public bool ScrollToSelectedChild { get; set; } = true;

    /// <summary>Gives the index of the item.</summary>
    public event Action<int>? ChildSelected;

    private IReadOnlyList<SceneObject> Items => m_scrollRect.Content.Owner.Children;

    public SceneObject? GetChild(int index) => index >= 0 && index < Items.Count ? Items[index] : null;

    public void SelectNextChild(SceneObject? child) => SelectBeside(child, 1);

    public void SelectPreviousChild(SceneObject? child) => SelectBeside(child, -1);

    /// <summary>Ignores an index beyond the ends.</summary>
    public void SelectChild(int index)
    {
        if (GetChild(index) is { } child && child != m_selectedChild?.Owner) Choose(child, index);
    }

    /// <summary>
    /// Selects an item by the part of its name after the first "_". With a repeat index, the item has this number in its name (counted from 1);
    /// without one, the last item of that name is taken.
    /// </summary>
    [ForPhones] public void SelectChild(string childName, int repeatIndex = -1)
    {
        string wanted = repeatIndex >= 0 ? $"{childName}{repeatIndex + 1}" : childName;
        int matches = 0;
        for (int i = 0; i < Items.Count; i++)
        {
            string name = Items[i].Name;
            if (name[(name.IndexOf('_') + 1)..] != wanted) continue;
            Choose(Items[i], i);
            if (repeatIndex >= 0 && ++matches > repeatIndex) return;
        }
    }

    public void BeginDrag()
    {
        m_isDragging = true;
        m_selectedChild = null;
        m_scrollRect.DecelerationRate = m_originalDecelerationRate;
    }

    public void EndDrag() => m_isDragging = false;

    /// <summary>A tap on another item selects it.</summary>
    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (!m_allowScroll || !IsInteractable || pointer.IsDragging || m_selectedChild == null || m_moveSpeed.Length() > k_fastestTap) return;
        if (ItemAt(pointer.Hit) is { } item && ScreenCollection.CanSwipeSelect()) SelectChild(IndexOf(item));
    }

    protected override void OnCreated()
    {
        m_scrollRect = Owner.Require<UIScrollRect>();
        m_originalDecelerationRate = m_scrollRect.DecelerationRate;
        // The first and last item can be moved to the middle, too, which is further than a scroll view usually allows.
        m_scrollRect.Movement = ScrollMovement.Free;
        m_scrollRect.DragBegan += BeginDrag;
        m_scrollRect.DragEnded += EndDrag;
    }

    // The items need their places before the first one can be selected.
    protected override void OnStarted() => Layout.FinishAll();

    protected override void OnAfterFrame()
    {
        if (m_isDragging || Items.Count == 0) return;
        var content = m_scrollRect.Content;
        var middle = content.Size * new Vector2(0.5f, -0.5f) - content.AnchoredPosition - ProjectedTravel();
        if (!m_selectedChild.IsAlive()) SelectNearest(middle);
        if (ScrollToSelectedChild && m_selectedChild is { } selected) MoveTo(content.AnchoredPosition + middle - selected.AnchoredPosition);
        m_scrollRect.StopMovement();
    }

    // How far the strip would still glide. Without deceleration it would never stop.
    private Vector2 ProjectedTravel()
    {
        float left = MathF.Pow(m_scrollRect.DecelerationRate, Time.RealDelta);
        return left < 1 ? m_scrollRect.Velocity * Time.RealDelta / (1 - left) : Vector2.Zero;
    }

    private void MoveTo(Vector2 place)
    {
        var content = m_scrollRect.Content;
        content.AnchoredPosition = Damping.Step(content.AnchoredPosition, place, ref m_moveSpeed, m_scrollRect.Elasticity, Time.RealDelta);
    }

    private void SelectNearest(Vector2 place)
    {
        int nearest = 0;
        for (int i = 1; i < Items.Count; i++)
            if (DistanceOf(i) < DistanceOf(nearest)) nearest = i;
        Choose(Items[nearest], nearest);

        float DistanceOf(int index) => Vector2.DistanceSquared(Items[index].Require<Box>().AnchoredPosition, place);
    }

    private void SelectBeside(SceneObject? child, int step)
    {
        if (child.IsAlive()) SelectChild(IndexOf(child) + step);
    }

    private void Choose(SceneObject child, int index)
    {
        m_selectedChild = child.Require<Box>();
        ChildSelected?.Invoke(index);
    }

    private int IndexOf(SceneObject child)
    {
        for (int i = 0; i < Items.Count; i++)
            if (Items[i] == child) return i;
        return -1;
    }

    // The pointer may be over a part of the item.
    private SceneObject? ItemAt(SceneObject? hit)
    {
        while (hit.IsAlive() && hit.Parent != m_scrollRect.Content.Owner) hit = hit.Parent;
        return hit.IsAlive() ? hit : null;
    }
}
