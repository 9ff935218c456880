using System.Numerics;

namespace Engine;

/// <summary>
/// A text in a box. It never leaves the box: what is too long gets smaller, or goes on in another line where that is allowed.
/// </summary>
public sealed class Label : Graphic
{
    // Nobody reads more at once, but a stranger may have a name of a million letters.
    private const int k_mostLetters = 10_000;

    private readonly TextLayout m_layout = new();
    private Vector2 m_arrangedFor;
    private bool m_isArranged;

    public Label() => IsHitTarget = false;

    public string Text { get; set => Set(ref field, value); } = "";

    /// <summary>None: nothing is shown.</summary>
    public Font? Font { get; set => Set(ref field, value); }

    /// <summary>The height of its letters, from the highest to the lowest.</summary>
    public float Size { get; set => Set(ref field, value); } = 28;

    public TextStyle Style { get; set => Set(ref field, value); } = TextStyle.White;
    public Align Align { get; set => Set(ref field, value); } = Align.Middle;
    public Align AlignAlong { get; set => Set(ref field, value); } = Align.Middle;
    public bool Wraps { get; set => Set(ref field, value); }

    /// <summary>In a stack it takes only the room that its text needs, and gives way to its neighbours when there is too little.</summary>
    public bool FitsText { get; set => Set(ref field, value); }

    /// <summary>What the text takes in one line, at its full size.</summary>
    public float Width => Font?.Measure(Shown, Size) ?? 0;

    /// <summary>The height that its letters have got in their box.</summary>
    public float ShownSize => Arranged.Size;

    /// <summary>Some of the text isn't seen, however small it got.</summary>
    public bool IsCut => Arranged.IsCut;

    /// <summary>What is really on the screen, line by line.</summary>
    internal TextLayout Arranged
    {
        get
        {
            if (m_isArranged && m_arrangedFor == Box.Size) return m_layout;
            m_isArranged = true;
            m_arrangedFor = Box.Size;
            if (Font != null) m_layout.Arrange(Shown, Font, Size, Box.Size, Wraps);
            return m_layout;
        }
    }

    private string Shown => World.Own<TextTrial>().Apply(Spell(Text.Length > k_mostLetters ? Text[..k_mostLetters] : Text));

    /// <summary>After a change that it can't notice by itself.</summary>
    public void Rearrange()
    {
        m_isArranged = false;
        Change();
        if (FitsText) Layout.Touch(Box);
    }

    /// <summary>The height of the whole text when it may be this wide.</summary>
    public float HeightFor(float width)
    {
        if (Font == null) return 0;
        m_isArranged = false;
        m_layout.Arrange(Shown, Font, Size, new Vector2(width, 0), Wraps);
        return m_layout.Extent.Y;
    }

    /// <summary>How far into the line the caret stands before this letter, from the left edge of the box.</summary>
    public float CaretAt(int letter)
    {
        var layout = Arranged;
        if (Font == null || layout.Lines.Count == 0) return Share(Align) * Box.Size.X;
        var line = layout.Lines[0];
        int until = Math.Clamp(Spell(Text[..Math.Min(letter, Text.Length)]).Length - line.Start, 0, line.Length);
        return Share(Align) * (Box.Size.X - line.Width) + Font.Measure(layout.Text.AsSpan(line.Start, until), layout.Size);
    }

    internal static float Share(Align align) => align switch
    {
        Align.Middle => 0.5f,
        Align.End => 1,
        _ => 0,
    };

    internal override void Build(MeshBuilder mesh) => mesh.AddText(Box.Area, this);

    private string Spell(string text) => Font?.Spell(text) ?? text;

    private new void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Rearrange();
    }
}
