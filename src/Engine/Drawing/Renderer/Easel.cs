using Raylib_cs;

namespace Engine;

/// <summary>Binds the render target of each camera: the window or a texture, at the full quality with smooth edges.</summary>
internal sealed class Easel : IDisposable
{
    private readonly Backdrop m_backdrop = new();
    private readonly SmoothCanvas m_smoothWindow = new(), m_smoothTexture = new();

    /// <summary>Nobody looks at the world: only screens are drawn.</summary>
    public void ClearWindow() => m_backdrop.Clear(Color.Black, keepsPicture: false);

    public void Begin(Camera camera, int quality)
    {
        var (width, height) = SizeFor(camera);
        if (CanvasFor(camera, quality) is { } smooth) smooth.Begin(width, height);
        else Bind(FramebufferFor(camera));
        Rlgl.Viewport(0, 0, width, height);
        m_backdrop.Clear(camera.Backdrop ?? Color.Black, keepsPicture: camera.Backdrop is { A: 0 } && camera.Target == null);
    }

    public void End(Camera camera, int quality) => CanvasFor(camera, quality)?.CopyTo(FramebufferFor(camera));

    /// <summary>Back to the window, as raylib expects it.</summary>
    public static void PutDown()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public void Dispose()
    {
        m_smoothWindow.Dispose();
        m_smoothTexture.Dispose();
    }

    private SmoothCanvas? CanvasFor(Camera camera, int quality) =>
        quality < 2 || !m_smoothWindow.IsPossible ? null : camera.Target == null ? m_smoothWindow : m_smoothTexture;

    private static (int Width, int Height) SizeFor(Camera camera) =>
        camera.Target is { } target ? (target.Texture.Width, target.Texture.Height) : (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    private static uint FramebufferFor(Camera camera) => camera.Target?.Framebuffer ?? 0;

    private static void Bind(uint framebuffer)
    {
        if (framebuffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(framebuffer);
    }
}
