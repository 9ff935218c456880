/*
 * Measures frames per second by how far the screen's picture count has grown in at least half a
 * second. OnFrame measures and calls Show only when the value differs from the previous one; Show
 * then updates the label and both extremes. Hiding the label doesn't stop the measuring.
 */
using System.Diagnostics;
using Engine;

namespace BobbleRally;

/// <summary>Frames per second, updated twice a second.</summary>
internal sealed class FPSCounter : Component
{
    private const double k_interval = 0.5;
    private const int k_enough = 58;

    private static readonly TextStyle s_good = new(0x58E070, 0x58E070, Outline: 0.12f), s_bad = new(0xFF5040, 0xFF5040, Outline: 0.12f);

    private readonly Stopwatch m_watch = Stopwatch.StartNew();
    private Label m_text = null!;
    private int m_pictures, m_previousFPS;

    public int MinSinceLastReset { get; private set; }
    public int MaxSinceLastReset { get; private set; }

    public bool IsShowing { get => m_text.IsEnabled; set => m_text.IsEnabled = value; }

    public void Reset() => MinSinceLastReset = MaxSinceLastReset = 0;

    protected override void OnCreated()
    {
        m_text = Owner.GetOrAdd<Label>();
        m_text.Font = World.Resources.Find<Font>("fonts/Fredoka");
        m_text.Size = 22;
        IsShowing = false;
    }

    protected override void OnFrame()
    {
        double seconds = m_watch.Elapsed.TotalSeconds;
        if (seconds < k_interval) return;
        // Divides by the time that has really passed, not by the interval: 31 pictures in 0.52
        // seconds give 59.6, shown as 60.
        int shown = World.Screen.Statistics.Pictures, fps = (int)Math.Round((shown - m_pictures) / seconds);
        // If the count has started over, the difference would be negative, so this round only
        // takes the new starting point.
        bool hasBegunAnew = shown < m_pictures;
        m_pictures = shown;
        m_watch.Restart();
        if (!hasBegunAnew && fps != m_previousFPS) Show(fps);
    }

    private void Show(int fps)
    {
        m_previousFPS = fps;
        // Zero stands for no value yet; Math.Min alone would keep it for good.
        MinSinceLastReset = MinSinceLastReset == 0 ? fps : Math.Min(fps, MinSinceLastReset);
        MaxSinceLastReset = Math.Max(fps, MaxSinceLastReset);
        m_text.Text = $"FPS: {fps}";
        m_text.Style = fps < k_enough ? s_bad : s_good;
    }
}
