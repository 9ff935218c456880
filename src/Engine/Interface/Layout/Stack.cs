using System.Numerics;

namespace Engine;

public enum Align { Start, Middle, End, Fill }

/// <summary>Children one after the other, in their order: from the top, or from the left.</summary>
public sealed class Stack : Layout
{
    private readonly List<Box> m_children = [];
    private bool m_isAcross, m_fitsContent;
    private float m_gap, m_padding, m_longest = float.PositiveInfinity;
    private Align m_align, m_alignAcross = Align.Middle;

    /// <summary>From the left instead of from the top.</summary>
    public bool IsAcross { get => m_isAcross; set => Set(ref m_isAcross, value); }

    public float Gap { get => m_gap; set => Set(ref m_gap, value); }

    /// <summary>Free on all four sides.</summary>
    public float Padding { get => m_padding; set => Set(ref m_padding, value); }

    /// <summary>Where they stand when there is more room than they need.</summary>
    public Align Align { get => m_align; set => Set(ref m_align, value); }

    /// <summary>The same in the other direction.</summary>
    public Align AlignAcross { get => m_alignAcross; set => Set(ref m_alignAcross, value); }

    /// <summary>The box grows and shrinks with what is in it.</summary>
    public bool FitsContent { get => m_fitsContent; set => Set(ref m_fitsContent, value); }

    /// <summary>Where such a box ends to grow, and its labels give way.</summary>
    public float Longest { get => m_longest; set => Set(ref m_longest, value); }

    protected override void Arrange()
    {
        FindChildren(m_children);
        FitLabels();
        float length = FindLength();
        if (m_fitsContent) Box.Resize(m_isAcross ? Box.Size with { X = length } : Box.Size with { Y = length });
        float at = m_padding + Share(m_align) * (Along(Box.Size) - length);
        foreach (var child in m_children)
        {
            PlaceAt(child, at);
            at += Along(child.Size) + m_gap;
        }
    }

    private float FindLength()
    {
        float length = 2 * m_padding + m_gap * Math.Max(m_children.Count - 1, 0);
        foreach (var child in m_children) length += Along(child.Size);
        return length;
    }

    // Labels take what their text needs. Side by side with others, they alone give way when there is too little room.
    private void FitLabels()
    {
        float taken = 0;
        foreach (var child in m_children)
        {
            if (child.Owner.Get<Label>() is not { FitsText: true } label) continue;
            child.Size = m_isAcross ? child.Size with { X = label.Width } : child.Size with { Y = label.HeightFor(Across(Box.Size) - 2 * m_padding) };
            taken += Along(child.Size);
        }
        float excess = FindLength() - (m_fitsContent ? m_longest : Along(Box.Size));
        if (!m_isAcross || taken == 0 || excess <= 0) return;
        foreach (var child in m_children)
            if (child.Owner.Get<Label>() is { FitsText: true }) child.Size *= new Vector2(MathF.Max(1 - excess / taken, 0), 1);
    }

    private void PlaceAt(Box child, float at)
    {
        float breadth = Across(Box.Size) - 2 * m_padding;
        float own = m_alignAcross == Align.Fill ? breadth : Across(child.Size);
        float aside = m_padding + Share(m_alignAcross) * (breadth - own);
        if (m_isAcross) Place(child, at, aside, new Vector2(child.Size.X, own));
        else Place(child, aside, at, new Vector2(own, child.Size.Y));
    }

    private float Along(Vector2 v) => m_isAcross ? v.X : v.Y;

    private float Across(Vector2 v) => m_isAcross ? v.Y : v.X;

    private static float Share(Align align) => align switch
    {
        Align.Middle => 0.5f,
        Align.End => 1,
        _ => 0,
    };
}
