using System.Numerics;

namespace Engine;

/// <summary>A sprite that fills its box. Without one it is a plain colour, or nothing but a hit target.</summary>
public class Picture : Graphic
{
    private Sprite? m_sprite, m_stateSprite;
    private float m_fillAmount = 1;
    private FillFrom m_fillFrom;
    private bool m_keepsShape;

    public Sprite? Sprite { get => m_sprite; set => Set(ref m_sprite, value); }

    /// <summary>How much of it shows, 0 to 1.</summary>
    public float FillAmount { get => m_fillAmount; set => Set(ref m_fillAmount, value); }

    /// <summary>The side from which it fills.</summary>
    public FillFrom FillFrom { get => m_fillFrom; set => Set(ref m_fillFrom, value); }

    /// <summary>As large as the box allows, undistorted and centred.</summary>
    public bool KeepsShape { get => m_keepsShape; set => Set(ref m_keepsShape, value); }

    internal Sprite? StateSprite { get => m_stateSprite; set => Set(ref m_stateSprite, value); }

    internal override void Build(MeshBuilder mesh)
    {
        var shown = FindShown();
        if ((m_stateSprite ?? m_sprite) is { } sprite) mesh.AddSprite(FindArea(sprite), sprite, shown);
        else mesh.AddFill(new Rect(Box.Area.At(shown.Min), Box.Size * shown.Size));
    }

    private Rect FindArea(Sprite sprite)
    {
        var area = Box.Area;
        if (!m_keepsShape) return area;
        var size = sprite.Size * MathF.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        return new Rect(area.Center - size / 2, size);
    }

    private Rect FindShown()
    {
        float fill = Math.Clamp(m_fillAmount, 0, 1);
        return m_fillFrom switch
        {
            FillFrom.Right => new Rect(1 - fill, 0, fill, 1),
            FillFrom.Bottom => new Rect(0, 0, 1, fill),
            FillFrom.Top => new Rect(0, 1 - fill, 1, fill),
            _ => new Rect(Vector2.Zero, new Vector2(fill, 1)),
        };
    }
}

public enum FillFrom { Left, Right, Bottom, Top }
