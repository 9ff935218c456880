using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Binds the render target of each camera: the window or a texture. At the plainest quality it draws right there, otherwise on a canvas;
/// and always on one where the window has more pixels than are to be painted.
/// </summary>
internal sealed class Easel : IDisposable
{
    private const int k_smoothSamples = 4;

    private readonly World m_world;
    private readonly Backdrop m_backdrop = new();
    private readonly WorldCanvas m_window, m_texture;
    private readonly Film m_depths = new(isOfDepths: true);
    private readonly FocusPainter? m_focus;
    private readonly RetouchPainter? m_retouch;
    private readonly OcclusionPainter? m_occlusion;
    private readonly bool m_hasEffects;
    private readonly int m_quality;
    private DepthPainter? m_depthPainter;
    private WorldCanvas? m_smooth;
    private bool m_hasDepths;

    public Easel(World world, int quality)
    {
        int samples = quality == 2 && world.Screen.HasSmoothEdges ? k_smoothSamples : 0;
        m_world = world;
        m_quality = quality;
        m_window = new WorldCanvas(samples);
        m_texture = new WorldCanvas(samples);
        m_hasEffects = quality > 0 && m_window.IsPossible;
        if (!m_hasEffects) return;
        m_focus = Load(FocusPainter.Shader, "Nothing is drawn out of focus.", () => new FocusPainter(world.Resources, quality));
        m_retouch = Load(RetouchPainter.Shader, "Pictures are shown as they are painted.", () => new RetouchPainter(world.Resources, quality));
        if (quality == 2) m_occlusion = Load(OcclusionPainter.Shader, "Corners get no shade.", () => new OcclusionPainter(world.Resources, quality));
    }

    /// <summary>Of the picture that is being painted, in pixels.</summary>
    public (int Width, int Height) Size { get; private set; }

    /// <summary>None on a card that can't look at its own pictures.</summary>
    public Mirror? Mirror => m_retouch?.Mirror;

    /// <param name="sky">What is seen of it where nothing is drawn.</param>
    public void Begin(Camera camera, Color sky)
    {
        var (width, height) = Size = SizeFor(camera);
        m_hasDepths = false;
        if (CanvasFor(camera) is { } canvas) canvas.Begin(width, height);
        else
        {
            if (camera.Target != null) GraphicsCard.Calm?.Invoke();
            Aim(FramebufferFor(camera), (width, height));
        }
        m_backdrop.Clear(camera.Backdrop ?? sky, keepsPicture: camera.Backdrop is { A: 0 } && camera.Target == null);
    }

    /// <summary>How far away all that is solid lies, to be read while the picture goes on. None without a canvas.</summary>
    public Film? TakeDepths(Camera camera)
    {
        if (!m_hasEffects || CanvasFor(camera) is not { } canvas) return null;
        if (m_hasDepths) return m_depths;
        var (width, height) = SizeFor(camera);
        m_depths.Fit(width, height);
        canvas.CopyTo(m_depths);
        canvas.Begin(width, height);
        m_hasDepths = true;
        return m_depths;
    }

    /// <summary>To be called when all that is solid is there, as the next one is.</summary>
    /// <param name="fade">See <see cref="Atmosphere.CornerFade"/>.</param>
    public void ShadeCorners(Camera camera, in View view, Vector2 fade, PictureStatistics statistics)
    {
        if (m_occlusion == null || camera.Target != null || CanvasFor(camera) is not { } canvas) return;
        if (TakeDepths(camera) is { } depths) m_occlusion.Draw(view, fade, canvas, depths, statistics);
    }

    /// <summary>To be called when all that is solid is there, with the shadows on it. Smoke and ghosts come later: they would be taken for what lies behind them.</summary>
    public void BlurBackground(Camera camera, in View view, PictureStatistics statistics)
    {
        if (m_focus == null || camera.Blur is not { Size: > 0, Strength: > 0 } || CanvasFor(camera) is not { } canvas) return;
        if (TakeDepths(camera) is { } depths) m_focus.DrawBehind(camera.Blur, view, canvas, depths, statistics);
    }

    public void End(Camera camera, in View view, PictureStatistics statistics)
    {
        if (CanvasFor(camera) is not { } canvas) return;
        if (camera.DepthView != DepthView.None) ShowDepths(camera);
        else if (camera.Blur.Whole > 0 && TakeDepths(camera) is { } depths) m_focus?.DrawWhole(camera.Blur, view, canvas, depths, statistics);
        var room = RoomFor(camera);
        if (m_retouch != null && camera is { Target: null, IsRetouched: true, DepthView: DepthView.None, Blur.Whole: < 1 })
            m_retouch.Show(canvas, view, 1 - camera.Blur.Whole, FramebufferFor(camera), room, statistics);
        else canvas.CopyTo(FramebufferFor(camera), room.Width, room.Height);
    }

    /// <summary>Back to the window, as raylib expects it.</summary>
    public void PutDown() => Aim(m_world.Screen.Framebuffer, WindowRoom);

    /// <summary>All that is drawn now lands there.</summary>
    public static void Aim(uint framebuffer, (int Width, int Height) size)
    {
        if (framebuffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, size.Width, size.Height);
    }

    public void Dispose()
    {
        foreach (var part in (ReadOnlySpan<IDisposable?>)[m_window, m_texture, m_smooth, m_depths, m_focus, m_retouch, m_occlusion, m_depthPainter])
            part?.Dispose();
    }

    // Players never see it, so it isn't made before a developer asks for it.
    private void ShowDepths(Camera camera)
    {
        if (TakeDepths(camera) is { } depths) (m_depthPainter ??= new DepthPainter(m_world.Resources, m_quality)).Draw(depths, camera);
    }

    // Luxuries: a graphics card that can't do them shows the world without.
    private T? Load<T>(string shader, string loss, Func<T> load) where T : class
    {
        try
        {
            return load();
        }
        catch (InvalidDataException fault)
        {
            m_world.Screen.RefusedShaders.Add(shader);
            m_world.Log(LogKind.Warning, $"{loss} {fault.Message}");
            return null;
        }
    }

    private WorldCanvas? CanvasFor(Camera camera)
    {
        if (m_window.IsPossible && !m_window.IsSmooth && camera is { HasSmoothEdges: true, Target: null }) return m_smooth ??= new WorldCanvas(k_smoothSamples);
        if (!m_window.IsPossible || !m_hasEffects && SizeFor(camera) == RoomFor(camera)) return null;
        return camera.Target == null ? m_window : m_texture;
    }

    /// <summary>What is painted. Wherever it is shown, it keeps its shape.</summary>
    private (int Width, int Height) SizeFor(Camera camera)
    {
        var (width, height) = RoomFor(camera);
        int most = Math.Min(m_world.Screen.MostLines, (int)(height * m_world.Screen.ShareOfHeight));
        return camera.Target != null || m_world.Screen.IsEnlarged || height <= most || !m_window.IsPossible ? (width, height)
            : (width * most / height, most);
    }

    private (int Width, int Height) RoomFor(Camera camera) => camera.Target is { } target ? (target.Texture.Width, target.Texture.Height) : WindowRoom;

    private uint FramebufferFor(Camera camera) => camera.Target?.Framebuffer ?? m_world.Screen.Framebuffer;

    private (int Width, int Height) WindowRoom => ((int)m_world.Screen.Pixels.X, (int)m_world.Screen.Pixels.Y);
}
