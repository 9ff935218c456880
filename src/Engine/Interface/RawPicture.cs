namespace Engine;

/// <summary>A texture seen through a window that can wander over it, its UV rectangle: patterns, and what another camera takes.</summary>
public sealed class RawPicture : Graphic
{
    private Texture? m_texture;
    private Rect m_shown = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => m_texture;
        set
        {
            if (value != null) value.Repeats = true;
            Set(ref m_texture, value);
        }
    }

    /// <summary>The window, in widths and heights of the texture.</summary>
    public Rect Shown { get => m_shown; set => Set(ref m_shown, value); }

    internal override void Build(MeshBuilder mesh)
    {
        if (m_texture != null) mesh.AddTexture(Box.Area, m_texture, m_shown);
    }
}
