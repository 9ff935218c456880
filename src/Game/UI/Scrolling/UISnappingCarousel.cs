using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A vertical wheel of texts, such as years of birth. The first and the last text can't be chosen; they only fill the ends. The chosen one always
/// stands where the second was in the layout.
/// </summary>
public sealed class UISnappingCarousel : ScrollView
{
    // Rows per second. Up to this speed, the wheel moves exactly as far as the player drags. Beyond it, it moves further: twice as far at double the speed.
    private const float k_calm = 1.8f;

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

    /// <summary>If there is no such text, the first one that can be chosen is taken.</summary>
    public void SelectText(string text) => SelectIndex(Array.FindIndex(m_texts, label => label.Text == text));

    public void Scroll(int itemCount) => SelectIndex(m_selectedIndex + itemCount);

    /// <summary>Selects the text that is nearest to the middle, or one that is a number of rows further.</summary>
    public void SelectNearest(int further = 0) => SelectIndex(Array.IndexOf(m_texts, FindNearest()) + further);

    /// <summary>The text that is nearest to the middle. Empty if there are no texts.</summary>
    [ForPhones] public string GetTextFromComponentAtPosition() => FindNearest()?.Text ?? "";

    /// <summary>
    /// Quick drags move the wheel further than the pointer, so one drag can reach any text. At the slow end of the drag, the
    /// player can stop exactly at the right one.
    /// </summary>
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

    /// <summary>The position of the content when this text is chosen.</summary>
    private float PlaceOf(int index) => m_texts[1].Box.AnchoredPosition.Y - m_texts[index].Box.AnchoredPosition.Y;

    private Label? FindNearest()
    {
        float middle = (Viewport ?? Box).Owner.Position.Y;
        return m_texts.MinBy(label => MathF.Abs(label.Owner.Position.Y - middle));
    }

    // A label on another one only adorns it.
    protected override void OnCreated() => m_texts = [.. Owner.FindAllBelow<Label>().Where(static label => label.Owner.Parent!.Get<Label>() == null)];
}
