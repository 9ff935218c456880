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
    private string m_text = "";
    private Font? m_font;
    private float m_size = 28;
    private bool m_wraps, m_fitsText;
    private TextStyle m_style = TextStyle.White;
    private Align m_align = Align.Middle, m_alignAlong = Align.Middle;
    private Vector2 m_arrangedFor;
    private bool m_isArranged;

    public Label() => IsHitTarget = false;

    public string Text { get => m_text; set => Set(ref m_text, value); }

    /// <summary>None: nothing is shown.</summary>
    public Font? Font { get => m_font; set => Set(ref m_font, value); }

    /// <summary>The height of its letters, from the highest to the lowest.</summary>
    public float Size { get => m_size; set => Set(ref m_size, value); }

    public TextStyle Style { get => m_style; set => Set(ref m_style, value); }
    public Align Align { get => m_align; set => Set(ref m_align, value); }
    public Align AlignAlong { get => m_alignAlong; set => Set(ref m_alignAlong, value); }
    public bool Wraps { get => m_wraps; set => Set(ref m_wraps, value); }

    /// <summary>In a stack it takes only the room that its text needs, and gives way to its neighbours when there is too little.</summary>
    public bool FitsText { get => m_fitsText; set => Set(ref m_fitsText, value); }

    /// <summary>What the text takes in one line, at its full size.</summary>
    public float Width => m_font?.Measure(Shown, m_size) ?? 0;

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
            if (m_font != null) m_layout.Arrange(Shown, m_font, m_size, Box.Size, m_wraps);
            return m_layout;
        }
    }

    private string Shown => World.Own<TextTrial>().Apply(Spell(m_text.Length > k_mostLetters ? m_text[..k_mostLetters] : m_text));

    /// <summary>After a change that it can't notice by itself.</summary>
    public void Rearrange()
    {
        m_isArranged = false;
        Change();
        if (m_fitsText) Layout.Touch(Box);
    }

    /// <summary>The height of the whole text when it may be this wide.</summary>
    public float HeightFor(float width)
    {
        if (m_font == null) return 0;
        m_isArranged = false;
        m_layout.Arrange(Shown, m_font, m_size, new Vector2(width, 0), m_wraps);
        return m_layout.Extent.Y;
    }

    /// <summary>How far into the line the caret stands before this letter, from the left edge of the box.</summary>
    public float CaretAt(int letter)
    {
        var layout = Arranged;
        if (m_font == null || layout.Lines.Count == 0) return Share(m_align) * Box.Size.X;
        var line = layout.Lines[0];
        int until = Math.Clamp(Spell(m_text[..Math.Min(letter, m_text.Length)]).Length - line.Start, 0, line.Length);
        return Share(m_align) * (Box.Size.X - line.Width) + m_font.Measure(layout.Text.AsSpan(line.Start, until), layout.Size);
    }

    internal static float Share(Align align) => align switch
    {
        Align.Middle => 0.5f,
        Align.End => 1,
        _ => 0,
    };

    internal override void Build(MeshBuilder mesh) => mesh.AddText(Box.Area, this);

    private string Spell(string text) => m_font?.Spell(text) ?? text;

    private new void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Rearrange();
    }
}
