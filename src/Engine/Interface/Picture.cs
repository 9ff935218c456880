namespace Engine;

/// <summary>A sprite that fills its box. Without one it is a plain colour, or nothing but a hit target.</summary>
public class Picture : Graphic
{
    public Sprite? Sprite { get; set; }

    /// <summary>How much of it shows, 0 to 1.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>The side from which it fills.</summary>
    public FillFrom FillFrom { get; set; }

    /// <summary>As large as the box allows, undistorted and centred.</summary>
    public bool KeepsShape { get; set; }

    internal Sprite? StateSprite { get; set; }
}

public enum FillFrom { Left, Right, Bottom, Top }
