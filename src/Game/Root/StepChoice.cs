using System.Globalization;

namespace BobbleRally;

/// <summary>
/// Which step of the picture suits a machine; 0 is the plainest. In a race it only goes down, and back to where it was if that didn't help.
/// It goes up between two starts, after some fluent races. Each race that was too slow makes this wait four times as long.
/// </summary>
internal sealed class StepChoice
{
    private const double k_help = 1.15;         // so much faster, or it wasn't worth it
    private const int k_fluentRaces = 3, k_longer = 4;

    private readonly int m_best;
    private int m_slowRaces, m_fluentRaces, m_limit;        // pictures a second that something other than the picture allows
    private int m_stepBefore;
    private bool m_hasTriedInVain;
    private (int Step, double Rate)? m_trial;

    /// <param name="usual">Where a machine begins.</param>
    /// <param name="best">What it can reach if races are fluent.</param>
    /// <param name="saved">From <see cref="ToString"/>; empty at the very first start.</param>
    public StepChoice(int usual, int best, string saved)
    {
        int[] values = [.. saved.Split(' ').Select(part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : -1)];
        m_best = best;
        Step = values[0] < 0 ? usual : Math.Min(values[0], best);
        if (values is [_, >= 0 and var slowRaces, >= 0 and var fluentRaces, >= 0 and var limit])
            (m_slowRaces, m_fluentRaces, m_limit) = (slowRaces, fluentRaces, limit);
        if (Step < best && m_fluentRaces >= RacesAfter(m_slowRaces))
        {
            Step++;
            m_fluentRaces = 0;
            HasRisen = true;
        }
        m_stepBefore = Step;
    }

    public int Step { get; private set; }

    /// <summary>This start tries a better picture than the last one.</summary>
    public bool HasRisen { get; }

    /// <summary>Nothing needs to be remembered.</summary>
    public bool IsUsual => Step == m_best && m_slowRaces == 0 && m_limit == 0;

    /// <summary>How many pictures a second are enough. There is no use in wanting more than there can be.</summary>
    public double EnoughOf(double wanted) => m_limit == 0 ? wanted : Math.Min(wanted, m_limit / k_help);

    /// <summary>A second that was fluent enough.</summary>
    public void Praise(double rate, double wanted)
    {
        m_trial = null;
        if (m_limit > 0) m_limit = rate < wanted ? Math.Max(m_limit, (int)rate) : 0;
    }

    /// <summary>Some seconds in a row were too slow.</summary>
    public void Complain(double rate, double enough)
    {
        if (m_trial is { } trial && rate < trial.Rate * k_help)
        {
            // Some displays show every second picture until the card is twice as fast, so one step isn't enough to judge by.
            if (Step > 0 && trial.Step - Step == 1) Step--;
            else GiveUp(trial.Step, rate);
        }
        else if (Step == 0) m_limit = (int)Math.Round(rate);
        else if (!m_hasTriedInVain)
        {
            m_trial = (Step, rate);
            Step = Math.Max(Step - 1 - (int)Math.Log2(enough / Math.Max(rate, 1)), 0);
        }
    }

    public void EndRace(bool wasFluent)
    {
        if (Step < m_stepBefore)
        {
            m_slowRaces++;
            m_fluentRaces = 0;
        }
        else if (wasFluent && (Step < m_best || m_slowRaces > 0)) m_fluentRaces++;
        m_stepBefore = Step;
        if (Step < m_best || m_fluentRaces < RacesAfter(m_slowRaces + 1)) return;
        m_slowRaces--;          // it was only busy then
        m_fluentRaces = 0;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Step} {m_slowRaces} {m_fluentRaces} {m_limit}");

    private static int RacesAfter(int slowRaces) => k_fluentRaces * (int)Math.Pow(k_longer, Math.Clamp(slowRaces - 1, 0, 9));

    private void GiveUp(int step, double rate)
    {
        Step = step;
        m_limit = (int)Math.Round(rate);
        m_trial = null;
        m_hasTriedInVain = true;
    }
}
