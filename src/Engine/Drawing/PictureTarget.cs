using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>A render texture: what a camera draws into instead of the window. It can stand wherever a picture can.</summary>
public sealed class PictureTarget(int width, int height)
{
    private uint m_framebuffer;
    private int m_window;

    ~PictureTarget() => Finish();

    public Texture Texture { get; } = new(width, height);
    public Vector2 Size => Texture.Size;

    /// <summary>Takes one picture and keeps it.</summary>
    public bool IsStill { get; init; }

    /// <summary>A still one is until it has been taken.</summary>
    public bool IsWanted { get; private set; } = true;

    /// <summary>No camera needs it for now: frees what only drawing takes. The picture stays.</summary>
    public void Finish()
    {
        if (m_framebuffer != 0) GpuGarbage.AddFramebuffer(m_framebuffer, m_window);
        m_framebuffer = 0;
    }

    /// <summary>Only the window's thread may ask for it.</summary>
    internal uint Framebuffer
    {
        get
        {
            if (m_framebuffer == 0) Create();
            return m_framebuffer;
        }
    }

    internal void Taken() => IsWanted = !IsStill;

    private void Create()
    {
        m_framebuffer = Rlgl.LoadFramebuffer();
        m_window = GpuGarbage.Window;
        uint color = Texture.ForDrawing().Id, depth = Rlgl.LoadTextureDepth(Texture.Width, Texture.Height, true);
        Rlgl.FramebufferAttach(m_framebuffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(m_framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }
}
