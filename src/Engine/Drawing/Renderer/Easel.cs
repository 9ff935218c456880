using Raylib_cs;

namespace Engine;

/// <summary>Binds the render target of each camera: the window or a texture. At the plainest quality it draws right there, otherwise on a canvas.</summary>
internal sealed class Easel : IDisposable
{
    private readonly Backdrop m_backdrop = new();
    private readonly WorldCanvas? m_window, m_texture;
    private readonly Film m_depths = new(isOfDepths: true);
    private readonly FocusPainter? m_focus;

    public Easel(World world, int quality)
    {
        const int SmoothSamples = 4;
        if (quality == 0) return;
        int samples = quality == 2 ? SmoothSamples : 0;
        var (window, texture) = (new WorldCanvas(samples), new WorldCanvas(samples));
        if (!window.IsPossible) return;
        (m_window, m_texture) = (window, texture);
        m_focus = LoadFocus(world, quality);
    }

    public void Begin(Camera camera)
    {
        var (width, height) = SizeFor(camera);
        if (CanvasFor(camera) is { } canvas) canvas.Begin(width, height);
        else Bind(FramebufferFor(camera));
        Rlgl.Viewport(0, 0, width, height);
        m_backdrop.Clear(camera.Backdrop ?? Color.Black, keepsPicture: camera.Backdrop is { A: 0 } && camera.Target == null);
    }

    /// <summary>How far away all that is solid lies, to be read while the picture goes on. None without a canvas.</summary>
    public Film? TakeDepths(Camera camera)
    {
        if (CanvasFor(camera) is not { } canvas) return null;
        var (width, height) = SizeFor(camera);
        m_depths.Fit(width, height);
        canvas.CopyTo(m_depths);
        canvas.Begin(width, height);
        return m_depths;
    }

    public void End(Camera camera, PictureStatistics statistics)
    {
        if (CanvasFor(camera) is not { } canvas) return;
        if (camera.Blur.Shows) m_focus?.Draw(canvas, camera, statistics);
        canvas.CopyTo(FramebufferFor(camera));
    }

    /// <summary>Back to the window, as raylib expects it.</summary>
    public static void PutDown()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public void Dispose()
    {
        m_window?.Dispose();
        m_texture?.Dispose();
        m_depths.Dispose();
        m_focus?.Dispose();
    }

    // A luxury: on a graphics card that can't do it, everything stays sharp.
    private static FocusPainter? LoadFocus(World world, int quality)
    {
        try
        {
            return new FocusPainter(world.Resources, quality);
        }
        catch (InvalidDataException fault)
        {
            world.Log(LogKind.Warning, $"Nothing is drawn out of focus. {fault.Message}");
            return null;
        }
    }

    private WorldCanvas? CanvasFor(Camera camera) => camera.Target == null ? m_window : m_texture;

    private static (int Width, int Height) SizeFor(Camera camera) =>
        camera.Target is { } target ? (target.Texture.Width, target.Texture.Height) : (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    private static uint FramebufferFor(Camera camera) => camera.Target?.Framebuffer ?? 0;

    private static void Bind(uint framebuffer)
    {
        if (framebuffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(framebuffer);
    }
}
