using Engine;

namespace BobbleRally;

/// <summary>
/// A wheel of texts, such as years of birth. The first and the last only fill the ends: the chosen one always stands where the
/// second was laid out.
/// </summary>
public sealed class UISnappingCarousel : ScrollView
{
    private Label[] m_texts = [];
    private bool m_layoutComplete;
    private int m_selectedIndex;

    public void SelectIndex(int index)
    {
        if (m_texts.Length == 0) return;
        m_selectedIndex = Math.Max(Math.Min(Math.Max(index, 1), m_texts.Length - 2), 0);
        if (m_layoutComplete && m_texts.Length > 1)
            Content.AnchoredPosition = m_texts[1].Box.AnchoredPosition - m_texts[m_selectedIndex].Box.AnchoredPosition;
        StopMovement();
    }

    /// <summary>The first choice when there is no such text.</summary>
    public void SelectText(string text) => SelectIndex(Array.FindIndex(m_texts, label => label.Text == text));

    public void Scroll(int itemCount) => SelectIndex(m_selectedIndex + itemCount);

    /// <summary>What stands nearest to the middle after a drag, or so many further.</summary>
    public void SelectNearest(int further = 0) => SelectIndex(Array.IndexOf(m_texts, FindNearest()) + further);

    /// <summary>What stands nearest to the middle; empty for an empty wheel.</summary>
    public string GetTextFromComponentAtPosition() => FindNearest()?.Text ?? "";

    public override void OnLayoutFinished()
    {
        base.OnLayoutFinished();
        m_layoutComplete = true;
        SelectIndex(m_selectedIndex);
    }

    private Label? FindNearest()
    {
        float middle = (Viewport ?? Box).Owner.Position.Y;
        return m_texts.MinBy(label => MathF.Abs(label.Owner.Position.Y - middle));
    }

    protected override void OnCreated() => m_texts = [.. Owner.FindAllBelow<Label>()];
}
