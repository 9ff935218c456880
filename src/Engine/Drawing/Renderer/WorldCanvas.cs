using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// What the world is painted on before it is shown, so that effects can look at the finished picture and its depths. With four samples
/// for each pixel (MSAA) its edges are smooth; raylib could only open the whole window so, and never change it.
/// </summary>
internal sealed unsafe class WorldCanvas(int samples) : IDisposable
{
    private const uint k_renderbuffer = 0x8D41, k_framebuffer = 0x8D40;
    private const uint k_rgba8 = 0x8058, k_depth24 = 0x81A6, k_colorPlace = 0x8CE0, k_depthPlace = 0x8D00;

    private readonly delegate* unmanaged<int, uint*, void> m_make =
        (delegate* unmanaged<int, uint*, void>)GraphicsCard.Find("glGenRenderbuffers");
    private readonly delegate* unmanaged<int, uint*, void> m_delete =
        (delegate* unmanaged<int, uint*, void>)GraphicsCard.Find("glDeleteRenderbuffers");
    private readonly delegate* unmanaged<uint, uint, void> m_bind =
        (delegate* unmanaged<uint, uint, void>)GraphicsCard.Find("glBindRenderbuffer");
    private readonly delegate* unmanaged<uint, int, uint, int, int, void> m_giveRoom =
        (delegate* unmanaged<uint, int, uint, int, int, void>)GraphicsCard.Find("glRenderbufferStorageMultisample");
    private readonly delegate* unmanaged<uint, uint, uint, uint, void> m_attach =
        (delegate* unmanaged<uint, uint, uint, uint, void>)GraphicsCard.Find("glFramebufferRenderbuffer");

    private readonly PictureCopier m_copier = new();
    private readonly Film m_flat = new(isOfDepths: false);
    private uint m_picture, m_colors, m_depths;
    private int m_width, m_height;

    /// <summary>In pixels.</summary>
    public Vector2 Size => new(m_width, m_height);

    public bool IsSmooth => samples > 0;

    /// <summary>A driver has all of these functions or none.</summary>
    public bool IsPossible => m_copier.IsPossible;

    public void Begin(int width, int height)
    {
        GraphicsCard.Calm?.Invoke();
        if (width != m_width || height != m_height) Create(width, height);
        Rlgl.EnableFramebuffer(m_picture);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Hands the finished picture on, with each pixel the mean of its samples.</summary>
    /// <param name="width">Of what takes it. A picture of another size is spread over it.</param>
    public void CopyTo(uint framebuffer, int width, int height)
    {
        if (width == m_width && height == m_height) Copy(m_picture, framebuffer, (width, height), isExact: true);
        else if (!IsSmooth) Copy(m_picture, framebuffer, (width, height));
        else
        {
            m_flat.Fit(m_width, m_height);      // smooth edges can't be spread while they are copied
            CopyTo(m_flat);
            Copy(m_flat.Framebuffer, framebuffer, (width, height));
        }
    }

    /// <summary>The picture so far, or how far away everything in it is, at the size that the film has. Without smooth edges any will do.</summary>
    public void CopyTo(Film film) =>
        Copy(m_picture, film.Framebuffer, ((int)film.Size.X, (int)film.Size.Y), isExact: film.IsOfDepths || IsSmooth, film.IsOfDepths);

    public void Dispose()
    {
        m_flat.Dispose();
        if (m_picture == 0) return;
        Rlgl.UnloadFramebuffer(m_picture);
        uint* buffers = stackalloc uint[] { m_colors, m_depths };
        m_delete(2, buffers);
        m_picture = 0;
        m_width = 0;
    }

    private void Copy(uint picture, uint framebuffer, (int Width, int Height) size, bool isExact = false, bool isOfDepths = false) =>
        m_copier.Copy(picture, (m_width, m_height), framebuffer, size, isExact, isOfDepths);

    private void Create(int width, int height)
    {
        Dispose();
        m_width = width;
        m_height = height;
        m_picture = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(m_picture);
        m_colors = Attach(k_rgba8, k_colorPlace);
        m_depths = Attach(k_depth24, k_depthPlace);
    }

    private uint Attach(uint format, uint place)
    {
        uint buffer;
        m_make(1, &buffer);
        m_bind(k_renderbuffer, buffer);
        m_giveRoom(k_renderbuffer, samples, format, m_width, m_height);
        m_attach(k_framebuffer, place, k_renderbuffer, buffer);
        return buffer;
    }
}
