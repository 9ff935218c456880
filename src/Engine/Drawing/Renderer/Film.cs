using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>A picture that shaders draw into and then read: colours, or how far away things are.</summary>
internal sealed unsafe class Film(bool isOfDepths) : IDisposable
{
    private const uint k_texture = 0x0DE1, k_depths = 0x1902, k_number = 0x1405;
    private const uint k_blueFirst = 0x80E1, k_byte = 0x1401, k_framebuffer = 0x8D40, k_fromTop = 0x8BBB;
    private const int k_depth24 = 0x81A6, k_any = 0x1908, k_none = 0;
    private const int k_wrapAcross = 0x2802, k_wrapUp = 0x2803, k_shrink = 0x2801, k_grow = 0x2800, k_clamp = 0x812F, k_linear = 0x2601;

    private readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> m_giveRoom =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glTexImage2D");

    private static readonly delegate* unmanaged<uint, uint, int, void> s_setFramebuffer =
        (delegate* unmanaged<uint, uint, int, void>)GraphicsCard.Find("glFramebufferParameteri");

    private readonly delegate* unmanaged<uint, void> m_drawInto = (delegate* unmanaged<uint, void>)GraphicsCard.Find("glDrawBuffer");
    private readonly delegate* unmanaged<uint, void> m_readFrom = (delegate* unmanaged<uint, void>)GraphicsCard.Find("glReadBuffer");

    private int m_width, m_height;

    public bool IsOfDepths => isOfDepths;

    public uint Framebuffer { get; private set; }
    public uint Texture { get; private set; }

    /// <summary>In pixels.</summary>
    public Vector2 Size => new(m_width, m_height);

    /// <summary>After a change of size the picture is lost.</summary>
    public void Fit(int width, int height)
    {
        if (width == m_width && height == m_height) return;
        Dispose();
        m_width = width;
        m_height = height;
        Framebuffer = Rlgl.LoadFramebuffer();
        Texture = isOfDepths ? LoadDepths() : LoadColors();
        var place = isOfDepths ? FramebufferAttachType.Depth : FramebufferAttachType.ColorChannel0;
        Rlgl.FramebufferAttach(Framebuffer, Texture, place, FramebufferAttachTextureType.Texture2D, 0);
        if (isOfDepths) ExpectNoColors();
    }

    /// <summary>
    /// Gives it depths, too, and lays it out as windows are: then a processor that draws only moves its pixels there, instead of painting the picture again.
    /// To be called after a change of size.
    /// </summary>
    /// <param name="depths">A renderbuffer of the same size.</param>
    public void BeLikeWindow(uint depths)
    {
        Rlgl.EnableTexture(Texture);
        m_giveRoom(k_texture, 0, k_any, m_width, m_height, 0, k_blueFirst, k_byte, null);
        Rlgl.DisableTexture();
        Rlgl.FramebufferAttach(Framebuffer, depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        BeginAtTop(Framebuffer);
    }

    /// <summary>Its first row is the upper one, as in windows. Only some drivers can do it; for all others, nothing changes.</summary>
    public static void BeginAtTop(uint framebuffer)
    {
        if (s_setFramebuffer == null) return;
        Rlgl.EnableFramebuffer(framebuffer);
        s_setFramebuffer(k_framebuffer, k_fromTop, 1);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>All that is drawn now lands here.</summary>
    public void Begin()
    {
        GraphicsCard.Calm?.Invoke();
        Rlgl.EnableFramebuffer(Framebuffer);
        Rlgl.Viewport(0, 0, m_width, m_height);
    }

    public void Dispose()
    {
        if (Framebuffer == 0) return;
        Rlgl.UnloadFramebuffer(Framebuffer);        // with the depths that belong to it
        if (!isOfDepths) Rlgl.UnloadTexture(Texture);
        Framebuffer = 0;
        Texture = 0;
        m_width = 0;
    }

    // Otherwise drivers that know only OpenGL 3.3 miss the colours, and refuse to draw or copy anything.
    private void ExpectNoColors()
    {
        Rlgl.EnableFramebuffer(Framebuffer);
        m_drawInto(k_none);
        m_readFrom(k_none);
        Rlgl.DisableFramebuffer();
    }

    private uint LoadColors()
    {
        uint texture = Rlgl.LoadTexture(null, m_width, m_height, PixelFormat.UncompressedR8G8B8A8, 1);
        foreach (int side in (ReadOnlySpan<int>)[k_wrapAcross, k_wrapUp]) Rlgl.TextureParameters(texture, side, k_clamp);
        foreach (int way in (ReadOnlySpan<int>)[k_shrink, k_grow]) Rlgl.TextureParameters(texture, way, k_linear);
        return texture;
    }

    // Depths can be copied only between equal formats, and raylib leaves theirs to the driver.
    private uint LoadDepths()
    {
        uint texture = Rlgl.LoadTextureDepth(m_width, m_height, false);
        Rlgl.EnableTexture(texture);
        m_giveRoom(k_texture, 0, k_depth24, m_width, m_height, 0, k_depths, k_number, null);
        Rlgl.DisableTexture();
        return texture;
    }
}
