using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A wheel of texts, such as years of birth. The first and the last only fill the ends: the chosen one always stands where the
/// second was laid out.
/// </summary>
public sealed class UISnappingCarousel : ScrollView
{
    // Texts a second: up to so many it follows the hand exactly, and a hand twice as fast moves it twice as far.
    private const float k_calm = 2.5f;

    private const float k_longestGlide = 1600;

    private Label[] m_texts = [];
    private bool m_layoutComplete;
    private int m_selectedIndex;

    public void SelectIndex(int index)
    {
        if (m_texts.Length == 0) return;
        m_selectedIndex = Math.Max(Math.Min(Math.Max(index, 1), m_texts.Length - 2), 0);
        if (m_layoutComplete && m_texts.Length > 1) Content.AnchoredPosition = new Vector2(Content.AnchoredPosition.X, PlaceOf(m_selectedIndex));
        StopMovement();
    }

    /// <summary>The first choice when there is no such text.</summary>
    public void SelectText(string text) => SelectIndex(Array.FindIndex(m_texts, label => label.Text == text));

    public void Scroll(int itemCount) => SelectIndex(m_selectedIndex + itemCount);

    /// <summary>What stands nearest to the middle after a drag, or so many further.</summary>
    public void SelectNearest(int further = 0) => SelectIndex(Array.IndexOf(m_texts, FindNearest()) + further);

    /// <summary>What stands nearest to the middle; empty for an empty wheel.</summary>
    public string GetTextFromComponentAtPosition() => FindNearest()?.Text ?? "";

    /// <summary>A quick hand turns it further than it moves itself: one pull leads to any text, and its calm end to the right one.</summary>
    public override void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || m_texts.Length < 2) return;
        float speed = MathF.Abs(pointer.Move.Y) / Time.RealDelta / m_texts[0].Box.Size.Y;
        float place = Content.AnchoredPosition.Y + pointer.Move.Y * MathF.Max(speed / k_calm, 1);
        Content.AnchoredPosition = new Vector2(Content.AnchoredPosition.X, Math.Clamp(place, PlaceOf(1), PlaceOf(m_texts.Length - 2)));
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        Velocity = Vector2.Clamp(Velocity, new(-k_longestGlide), new(k_longestGlide));
    }

    public override void OnLayoutFinished()
    {
        base.OnLayoutFinished();
        m_layoutComplete = true;
        SelectIndex(m_selectedIndex);
    }

    /// <summary>Of the content, when this text is chosen.</summary>
    private float PlaceOf(int index) => m_texts[1].Box.AnchoredPosition.Y - m_texts[index].Box.AnchoredPosition.Y;

    private Label? FindNearest()
    {
        float middle = (Viewport ?? Box).Owner.Position.Y;
        return m_texts.MinBy(label => MathF.Abs(label.Owner.Position.Y - middle));
    }

    protected override void OnCreated() => m_texts = [.. Owner.FindAllBelow<Label>()];
}
