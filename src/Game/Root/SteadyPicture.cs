using Engine;

namespace BobbleRally;

/// <summary>
/// Keeps races fluent on machines that can't draw everything. The name of the graphics card says how to begin; where a race shows that it is
/// too much, the picture gets simpler. It stays so, also after the next start, until the player asks for another with "--quality".
/// </summary>
internal sealed class SteadyPicture : Component
{
    private const double k_fluent = 40, k_share = 0.8;      // pictures a second, or that much of what the screen shows

    // From the plainest on. Smaller means that the world is painted smaller and spread over the window; texts and buttons stay sharp.
    private static readonly (int Quality, bool IsSmooth, float Size)[] s_steps =
        [(0, false, 0.67f), (0, false, 1), (1, false, 0.67f), (1, false, 1), (2, false, 1), (2, true, 1)];

    private readonly SlownessWatch m_watch = new();
    private int m_step;
    private string m_card = "";

    // What is too much for the whole display may be nothing in a window.
    private string Key => World.Screen.IsFullscreen ? $"Picture on {m_card}, full screen" : $"Picture on {m_card}";

    /// <summary>Before anything is made that looks different at another quality.</summary>
    public void Choose()
    {
        m_card = World.Screen.GraphicsCard;
        IsEnabled = World.MayChooseQuality;
        if (!IsEnabled)
        {
            World.Preferences.Delete(Key);
            return;
        }
        int quality = Math.Clamp(BraskCore.GetDevicePowerIndex() - 1, 0, 2);
        int first = Array.FindLastIndex(s_steps, step => step.Quality == quality);
        Take(Math.Clamp(World.Preferences.GetInt(Key, first), 0, first));
    }

    protected override void OnFrame()
    {
        if (m_card != World.Screen.GraphicsCard) ChooseAnew();
        if (m_step == 0 || !World.Screen.HasFocus || Game.Level is not { IsInRace: true } || Time.Scale == 0)
        {
            m_watch.Rest();
            return;
        }
        // By the machine's clock: where a picture takes very long, the game's own runs slower, too.
        double wanted = Math.Min(k_fluent, World.Screen.Rhythm * k_share);
        if (m_watch.Look(Environment.TickCount64 / 1000.0, World.Screen.Statistics.Pictures, wanted) is not { } rate) return;
        int halvings = (int)Math.Log2(wanted / Math.Max(rate, 1));
        Take(Math.Max(m_step - 1 - halvings, 0));
        World.Preferences.SetInt(Key, m_step);
        BraskCore.Log($"Only {rate:F0} pictures a second: the picture gets simpler ({m_step} of {s_steps.Length - 1}).");
    }

    /// <summary>The window has opened on another graphics card than last time.</summary>
    private void ChooseAnew()
    {
        BraskCore.Log($"GPU: {World.Screen.GraphicsCard}");
        int before = World.Quality;
        Choose();
        if (World.Quality != before) Game.Manager<StageLoader>().LoadAnew();
    }

    private void Take(int step)
    {
        m_step = step;
        (World.Quality, World.Screen.HasSmoothEdges, World.Screen.ShareOfHeight) = s_steps[step];
    }
}
