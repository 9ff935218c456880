using System.Numerics;

namespace Engine;

/// <summary>A sprite that fills its box. Without one it is a plain colour, or nothing but a hit target.</summary>
public class Picture : Graphic
{
    public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>How much of it shows, 0 to 1.</summary>
    public float FillAmount { get; set => Set(ref field, value); } = 1;

    /// <summary>The side from which it fills.</summary>
    public FillFrom FillFrom { get; set => Set(ref field, value); }

    /// <summary>As large as the box allows, undistorted and centred.</summary>
    public bool KeepsShape { get; set => Set(ref field, value); }

    internal Sprite? StateSprite { get; set => Set(ref field, value); }

    internal override void Build(MeshBuilder mesh)
    {
        var shown = FindShown();
        if ((StateSprite ?? Sprite) is { } sprite) mesh.AddSprite(FindArea(sprite), sprite, shown);
        else mesh.AddFill(new Rect(Box.Area.At(shown.Min), Box.Size * shown.Size));
    }

    // What a camera drew is large, and nobody shows it after this.
    protected override void OnDestroyed()
    {
        if (Sprite?.Texture is { IsLive: true } film) film.LeaveCard();
    }

    private Rect FindArea(Sprite sprite)
    {
        var area = Box.Area;
        if (!KeepsShape) return area;
        var size = sprite.Size * MathF.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        return new Rect(area.Center - size / 2, size);
    }

    private Rect FindShown()
    {
        float fill = Math.Clamp(FillAmount, 0, 1);
        return FillFrom switch
        {
            FillFrom.Right => new Rect(1 - fill, 0, fill, 1),
            FillFrom.Bottom => new Rect(0, 0, 1, fill),
            FillFrom.Top => new Rect(0, 1 - fill, 1, fill),
            _ => new Rect(Vector2.Zero, new Vector2(fill, 1)),
        };
    }
}

public enum FillFrom { Left, Right, Bottom, Top }
