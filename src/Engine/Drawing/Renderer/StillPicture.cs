using System.Diagnostics;

namespace Engine;

/// <summary>The world as the window showed it last, kept while it rests: in a pause, only the buttons before it are drawn anew.</summary>
internal sealed class StillPicture(Screen screen) : IDisposable
{
    private static readonly TimeSpan s_longest = TimeSpan.FromSeconds(1);

    private readonly PictureCopier m_copier = new();
    private readonly Film m_film = new(isOfDepths: false);
    private long m_taken;

    private (int Width, int Height) Size => ((int)screen.Pixels.X, (int)screen.Pixels.Y);

    /// <summary>Takes it from the window, before anything else is drawn there.</summary>
    public void Take()
    {
        if (!m_copier.IsPossible) return;
        GraphicsCard.Calm?.Invoke();
        m_film.Fit(Size.Width, Size.Height);
        m_copier.Copy(screen.Framebuffer, Size, m_film.Framebuffer, Size, isExact: true);
        m_taken = Stopwatch.GetTimestamp();
        Easel.Aim(screen.Framebuffer, Size);
    }

    /// <returns>False if there is none, or if it is time for a new one.</returns>
    public bool Show()
    {
        if (m_film.Framebuffer == 0 || m_film.Size != screen.Pixels || Stopwatch.GetElapsedTime(m_taken) > s_longest) return false;
        GraphicsCard.Calm?.Invoke();
        m_copier.Copy(m_film.Framebuffer, Size, screen.Framebuffer, Size, isExact: true);
        return true;
    }

    public void Dispose() => m_film.Dispose();
}
