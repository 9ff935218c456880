using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Items in a scroll view. Can scroll back to the start, and remove objects that were only needed for the layout.</summary>
public sealed class UIGrid : UIElement
{
    private ScrollView? m_parentScrollRect;

    /// <summary>Set this to scroll back to the start in the next frame.</summary>
    public bool ResetParentScrollRect { get; set; }
    public float ParentScrollRectDefaultVerticalNormalizedPosition { get; set; }
    public float ParentScrollRectDefaultHorizontalNormalizedPosition { get; set; }

    /// <summary>Objects that are destroyed when the grid is switched on.</summary>
    public List<SceneObject> KillList { get; } = [];

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_parentScrollRect = Owner.Parent?.Get<ScrollView>();
    }

    protected override void OnEnableCallback()
    {
        if (KillList.Count > 0) Run(Kill());
    }

    protected override void LateUpdateCallback()
    {
        if (!ResetParentScrollRect) return;
        ResetParentScrollRect = false;
        Run(ResetScroll());
    }

    private IEnumerator Kill()
    {
        yield return Wait.FrameEnd;
        foreach (var item in KillList) item.Destroy();
        KillList.Clear();
    }

    // The new items get their places only in the next frame.
    private IEnumerator ResetScroll()
    {
        yield return null;
        if (!m_parentScrollRect.IsAlive()) yield break;
        m_parentScrollRect.StopMovement();
        m_parentScrollRect.VerticalPosition = ParentScrollRectDefaultVerticalNormalizedPosition;
        m_parentScrollRect.HorizontalPosition = ParentScrollRectDefaultHorizontalNormalizedPosition;
    }
}
