using Engine;

namespace BobbleRally;

/// <summary>An entry of a list that fades with its distance to the side of a reference, usually the middle of the list.</summary>
public class UIScrollItem : UIElement
{
    private Group? m_canvasGroup;

    /// <summary>How much it fades on a way as long as it is wide.</summary>
    public float AlphaMultiplier { get; set; } = 0.5f;

    public Box RectTransform { get; private set; } = null!;

    /// <summary>What it measures its distance from. None: what holds the list's content.</summary>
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

    // Before the first layout it has no width, and no distance can be told.
    private void Fade(SceneObject reference)
    {
        float width = RectTransform.Size.X * Owner.Pose.Scale.X;
        if (m_canvasGroup != null && width > 0)
            m_canvasGroup.Alpha = 1 - MathF.Abs(Owner.Position.X - reference.Position.X) * AlphaMultiplier / width;
    }
}
