using Engine;

namespace BobbleRally;

/// <summary>
/// Keeps races fluent on machines that can't draw everything. The name of the graphics card says how to begin; where a race shows that it is
/// too much, the picture gets simpler. <see cref="StepChoice"/> remembers that for the next start, unless the player asks for another picture
/// with "--quality".
/// </summary>
internal sealed class SteadyPicture : Component
{
    private const double k_fluent = 40, k_share = 0.8;      // pictures a second, or that much of what the screen shows
    private const double k_quiteFluent = 60, k_greaterShare = 0.9;          // nobody should notice that a luxury costs anything
    private const int k_longRace = 10;          // seconds: a shorter one tells nothing

    // From the plainest on. Smaller means that the world is painted smaller and spread over the window; texts and buttons stay sharp.
    private static readonly (int Quality, bool IsSmooth, float Size)[] s_steps =
        [(0, false, 0.67f), (0, false, 1), (1, false, 0.67f), (1, false, 1), (2, false, 1), (2, true, 1), (2, true, 1)];

    // On a very large display, the last step paints every pixel, which only fast cards can do. So no machine begins there.
    private static readonly int s_luxury = s_steps.Length - 1;

    private readonly SlownessWatch m_watch = new();
    private StepChoice m_choice = new(usual: 0, best: 0, saved: "");
    private int m_fluentSeconds;
    private bool m_isInRace, m_wasSlow;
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
        int usual = Array.FindLastIndex(s_steps, s_luxury - 1, step => step.Quality == quality);
        bool mayHaveAll = quality == 2 && World.Screen.Pixels.Y > FinalBlitToScreen.UsualLines(quality);
        m_choice = new StepChoice(usual, mayHaveAll ? s_luxury : usual, World.Preferences.GetString(Key));
        if (m_choice.HasRisen) Log("Races have been fluent: the picture gets better");
        Take();
    }

    protected override void OnFrame()
    {
        if (m_card != World.Screen.GraphicsCard) ChooseAnew();
        // Before the start the machine may still be busy with all that was loaded.
        if (Game.Level is not { IsInRace: true, HasRaceStarted: true }) EndRace();
        else if (World.Screen.HasFocus && Time.Scale > 0) Look();
        else m_watch.Rest();
    }

    private void Look()
    {
        m_isInRace = true;
        double wanted = m_choice.Step == s_luxury ? Math.Min(k_quiteFluent, World.Screen.Rhythm) * k_greaterShare
            : Math.Min(k_fluent, World.Screen.Rhythm * k_share);
        double enough = m_choice.EnoughOf(wanted);
        // By the machine's clock: where a picture takes very long, the game's own runs slower, too.
        double? slowRate = m_watch.Look(Environment.TickCount64 / 1000.0, World.Screen.Statistics.Pictures, enough);
        if (m_watch.FluentRate is { } fluentRate)
        {
            m_fluentSeconds++;
            m_choice.Praise(fluentRate, wanted);
        }
        if (slowRate is { } rate) Change(rate, enough);
    }

    private void Change(double rate, double enough)
    {
        m_wasSlow = true;
        int before = m_choice.Step;
        m_choice.Complain(rate, enough);
        if (m_choice.Step == before) return;
        Log(m_choice.Step < before ? $"Only {rate:F0} pictures a second: the picture gets simpler"
            : $"Still {rate:F0} pictures a second: something else holds them back, and the picture is as before");
        Take();
        Save();
    }

    private void EndRace()
    {
        if (!m_isInRace) return;
        m_choice.EndRace(wasFluent: !m_wasSlow && m_fluentSeconds >= k_longRace);
        Save();
        m_watch.Rest();
        m_fluentSeconds = 0;
        m_isInRace = m_wasSlow = false;
    }

    /// <summary>The window has opened on another graphics card than last time.</summary>
    private void ChooseAnew()
    {
        BraskCore.Log($"GPU: {World.Screen.GraphicsCard}");
        int before = World.Quality;
        Choose();
        if (World.Quality != before) Game.Manager<StageLoader>().LoadAnew();
    }

    private void Take()
    {
        (World.Quality, World.Screen.HasSmoothEdges, World.Screen.ShareOfHeight) = s_steps[m_choice.Step];
        World.Screen.HasAllLines = m_choice.Step == s_luxury;
    }

    private void Save()
    {
        if (m_choice.IsUsual) World.Preferences.Delete(Key);
        else World.Preferences.SetString(Key, m_choice.ToString());
    }

    private void Log(string what) => BraskCore.Log($"{what} ({m_choice.Step} of {s_luxury}).");
}
