using System.Numerics;

namespace Engine;

public enum Align { Start, Middle, End, Fill }

/// <summary>Children one after the other, in their order: from the top, or from the left.</summary>
public sealed class Stack : Layout
{
    private readonly List<Box> m_children = [];

    /// <summary>From the left instead of from the top.</summary>
    public bool IsAcross { get; set => Set(ref field, value); }

    public float Gap { get; set => Set(ref field, value); }

    /// <summary>Free on all four sides.</summary>
    public float Padding { get; set => Set(ref field, value); }

    /// <summary>Where they stand when there is more room than they need.</summary>
    public Align Align { get; set => Set(ref field, value); }

    /// <summary>The same in the other direction.</summary>
    public Align AlignAcross { get; set => Set(ref field, value); } = Align.Middle;

    /// <summary>The box grows and shrinks with what is in it.</summary>
    public bool FitsContent { get; set => Set(ref field, value); }

    /// <summary>Where such a box ends to grow, and its labels give way.</summary>
    public float Longest { get; set => Set(ref field, value); } = float.PositiveInfinity;

    protected override void Arrange()
    {
        FindChildren(m_children);
        FitLabels();
        float length = FindLength();
        if (FitsContent) Box.Resize(IsAcross ? Box.Size with { X = length } : Box.Size with { Y = length });
        float at = Padding + Share(Align) * (Along(Box.Size) - length);
        foreach (var child in m_children)
        {
            PlaceAt(child, at);
            at += Along(child.Size) + Gap;
        }
    }

    private float FindLength()
    {
        float length = 2 * Padding + Gap * Math.Max(m_children.Count - 1, 0);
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
            child.Size = IsAcross ? child.Size with { X = label.Width } : child.Size with { Y = label.HeightFor(Across(Box.Size) - 2 * Padding) };
            taken += Along(child.Size);
        }
        float excess = FindLength() - (FitsContent ? Longest : Along(Box.Size));
        if (!IsAcross || taken == 0 || excess <= 0) return;
        foreach (var child in m_children)
            if (child.Owner.Get<Label>() is { FitsText: true }) child.Size *= new Vector2(MathF.Max(1 - excess / taken, 0), 1);
    }

    private void PlaceAt(Box child, float at)
    {
        float breadth = Across(Box.Size) - 2 * Padding;
        float own = AlignAcross == Align.Fill ? breadth : Across(child.Size);
        float aside = Padding + Share(AlignAcross) * (breadth - own);
        if (IsAcross) Place(child, at, aside, new Vector2(child.Size.X, own));
        else Place(child, aside, at, new Vector2(own, child.Size.Y));
    }

    private float Along(Vector2 v) => IsAcross ? v.X : v.Y;

    private float Across(Vector2 v) => IsAcross ? v.Y : v.X;

    private static float Share(Align align) => align switch
    {
        Align.Middle => 0.5f,
        Align.End => 1,
        _ => 0,
    };
}
