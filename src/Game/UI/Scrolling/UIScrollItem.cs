using Engine;

namespace BobbleRally;

/// <summary>An item of a list that becomes more transparent the further it is to the side of a reference, usually the middle of the list.</summary>
public class UIScrollItem : UIElement
{
    private Group? m_canvasGroup;

    /// <summary>How much it fades over a distance of its own width.</summary>
    public float AlphaMultiplier { get; set; } = 0.5f;

    public Box RectTransform { get; private set; } = null!;

    /// <summary>The object from which the distance is measured. If it is null, the parent of the list's content is used.</summary>
    protected SceneObject? ReferenceTransform { get; set; }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        LocaliseTextComponents();
        m_canvasGroup = Owner.Get<Group>();
        RectTransform = Owner.Require<Box>();
    }

    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (ReferenceTransform.IsAlive()) Fade(ReferenceTransform);
        else ReferenceTransform = Owner.Parent?.Parent;
    }

    // Before the first layout the item has no width, so there is no distance yet.
    private void Fade(SceneObject reference)
    {
        float width = RectTransform.Size.X * Owner.Pose.Scale.X;
        if (m_canvasGroup != null && width > 0)
            m_canvasGroup.Alpha = 1 - MathF.Abs(Owner.Position.X - reference.Position.X) * AlphaMultiplier / width;
    }
}
