namespace Engine;

/// <summary>A texture seen through a window that can wander over it, its UV rectangle: patterns, and what another camera takes.</summary>
public sealed class RawPicture : Graphic
{
    public Texture? Texture
    {
        get;
        set
        {
            if (value != null) value.Repeats = true;
            Set(ref field, value);
        }
    }

    /// <summary>The window, in widths and heights of the texture.</summary>
    public Rect Shown { get; set => Set(ref field, value); } = new(0, 0, 1, 1);

    internal override void Build(MeshBuilder mesh)
    {
        if (Texture != null) mesh.AddTexture(Box.Area, Texture, Shown);
    }
}
