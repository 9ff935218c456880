using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Where the processor draws, a window takes only pictures that are painted, and the game would wait for that. So each one is painted on a canvas,
/// which a thread of its own copies into the window, while the game begins with the next one: there are half as many pictures again.
/// </summary>
internal sealed unsafe class Presenter : IDisposable
{
    private const int k_moment = 15;                    // milliseconds
    private const double k_margin = 0.002;              // seconds
    private const uint k_raylibBuffers = 5;             // the first ones, for a way to draw that the game never uses: here their 1.4 MB are its own

    private readonly SecondContext m_window;
    private readonly GpuFences m_fences;
    private readonly PictureCopier m_copier = new();
    private readonly Film[] m_canvases = [new(isOfDepths: false), new(isOfDepths: false)];
    private readonly SemaphoreSlim m_isGiven = new(0), m_isShown = new(0);
    private readonly Lock m_driver = new();         // beginning with a picture frees what the last one took, and showing one would still read that
    private readonly Thread m_thread;
    private (int Width, int Height) m_size;
    private int m_turn;
    private Film? m_next;
    private nint m_end;         // of what belongs to it
    private bool m_isRefused;

    private Presenter(SecondContext window, GpuFences fences)
    {
        m_window = window;
        m_fences = fences;
        m_thread = new Thread(Present) { IsBackground = true, Name = "Pictures" };
        m_thread.Start();
    }

    /// <summary>
    /// In seconds: the next picture needn't begin earlier, as it would only wait until this one is painted. What the hands do meanwhile would come too late
    /// for it. 0 unless painting takes longer than all the rest.
    /// </summary>
    public double Lead { get; private set; }

    /// <summary>None where a graphics card draws: its driver never lets the game wait.</summary>
    public static Presenter? Create(GpuFences fences)
    {
        if (!OperatingSystem.IsLinux() || !GraphicsCard.Name().StartsWith("llvmpipe", StringComparison.Ordinal)) return null;
        if (SecondContext.Create() is not { } window) return null;
        for (uint buffer = 1; buffer <= k_raylibBuffers; buffer++) FreshBuffer.Store(buffer, null, 0);
        var presenter = new Presenter(window, fences);
        presenter.Rest();
        if (presenter.m_isRefused) return null;
        GraphicsCard.Calm = presenter.Rest;
        return presenter;
    }

    /// <summary>All that is drawn now belongs to the next picture.</summary>
    /// <param name="meanwhile">Is called every moment until the one before is there. None if this one is painted in one go, and needn't wait for that.</param>
    /// <returns>The next picture's framebuffer.</returns>
    public uint Begin(int width, int height, Action? meanwhile)
    {
        if (meanwhile != null) Await(meanwhile);
        if (m_size != (width, height)) Fit(width, height);
        m_turn ^= 1;
        uint framebuffer = m_canvases[m_turn].Framebuffer;
        Easel.Aim(framebuffer, (width, height));
        lock (m_driver) Rlgl.ClearScreenBuffers();
        return framebuffer;
    }

    /// <summary>The picture has been drawn, and can be painted.</summary>
    /// <param name="meanwhile">Is called every moment if the one before isn't there yet.</param>
    public void End(Action meanwhile)
    {
        Await(meanwhile);
        m_isShown.Wait();
        m_end = m_fences.Mark();
        GraphicsCard.Begin();
        m_next = m_canvases[m_turn];
        m_isGiven.Release();
    }

    public void Dispose()
    {
        GraphicsCard.Calm = null;
        m_isShown.Wait();
        m_next = null;
        m_isGiven.Release();
        m_thread.Join();
        foreach (var canvas in m_canvases) canvas.Dispose();
    }

    /// <summary>Until the next <see cref="End"/>, nothing is shown.</summary>
    private void Rest()
    {
        m_isShown.Wait();
        m_isShown.Release();
    }

    private void Await(Action meanwhile)
    {
        long begun = Stopwatch.GetTimestamp();
        while (!m_isShown.Wait(k_moment)) meanwhile();
        m_isShown.Release();
        Lead = Math.Max(Lead + Stopwatch.GetElapsedTime(begun).TotalSeconds - k_margin, 0);
    }

    private void Fit(int width, int height)
    {
        Rest();
        m_size = (width, height);
        foreach (var canvas in m_canvases) canvas.Fit(width, height);
        uint depths = Rlgl.LoadTextureDepth(width, height, true);
        foreach (var canvas in m_canvases) canvas.BeLikeWindow(depths);
    }

    private void Present()
    {
        m_isRefused = !m_window.Begin();
        m_isShown.Release();
        if (m_isRefused) return;
        uint framebuffer = Rlgl.LoadFramebuffer();      // two threads never share one
        Film.BeginAtTop(framebuffer);
        while (true)
        {
            m_isGiven.Wait();
            if (m_next is not { } canvas) break;
            while (!m_fences.Reach(m_end, isPatient: true)) { }
            Rlgl.FramebufferAttach(framebuffer, canvas.Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            lock (m_driver)
            {
                m_copier.Copy(framebuffer, m_size, 0, m_size, isExact: true);
                m_window.Show();
            }
            m_isShown.Release();
        }
        m_window.End();
    }
}
