using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Somebody's first races. The instinct is to hold the gas. Fingers on the screen are obeyed, late and not always, and what they teach is learnt
/// slowly: after signs that helped, and after wrecks, some jumps go well without any. Only the word before an explosion is respected from then on. Now and
/// then the hands do something silly.
/// </summary>
internal sealed class Beginner(int seed, Action<string> note)
{
    private const float k_whims = 1 / 12f;              // a second
    private const float k_secondLook = 1.5f;            // seconds until a sign that was ignored is noticed after all, if it is still there
    private const float k_rearing = 45;                 // degrees at which anybody sees that the nose points to the sky
    private const float k_lesson = 0.08f, k_mostLearnt = 0.9f;
    private const int k_wreckTeaches = 2;               // as much as so many signs
    private const float k_patience = 3, k_backing = 1;  // seconds at a wall

    private readonly SeededRandom m_moods = new((ulong)seed);
    private readonly Queue<(double When, Pedal Pedal)> m_hands = [];
    private float m_obedience, m_learnt, m_furthest;
    private Pedal m_meant, m_whim;
    private string m_sign = "";
    private double m_looksAgain, m_whimEnds, m_since;
    private bool m_fearsStops, m_obeys, m_wasTold, m_remembers, m_wasFlying, m_hasCrashed;

    /// <summary>The finger that is shown, by its word.</summary>
    private static (string Word, Pedal Pedal) FindSign(UIHudScreen race)
    {
        var (finger, pedal) = race.m_airFinger.IsThere() ? (race.m_airFinger.Text, Pedal.Gas) : (race.m_brakeFinger.Text, Pedal.Brake);
        if (!race.m_airFinger.IsThere() && !race.m_brakeFinger.IsThere()) return ("", Pedal.None);
        return (finger.Text, finger.Text == BraskCore.Localise("RACE_LET_GO") || finger.Text == BraskCore.Localise(PedalFinger.k_wait) ? Pedal.None : pedal);
    }

    private static bool IsForStop(string word) => word == BraskCore.Localise(StopLesson.k_brake) || word == BraskCore.Localise(PedalFinger.k_wait);

    public void Begin()
    {
        if (m_obedience == 0) m_obedience = m_moods.Between(0.4f, 0.95f);
        m_hands.Clear();
        (m_meant, m_sign) = (Pedal.Gas, "");
        (m_furthest, m_whimEnds, m_since) = (0, 0, 0);
        (m_obeys, m_wasTold, m_remembers, m_wasFlying, m_hasCrashed) = (false, false, false, false, false);
        Hands.Hold(Pedal.Gas);
    }

    public void Drive(UIHudScreen race, TruckController truck, Time time)
    {
        Learn(truck);
        var (word, pedal) = FindSign(race);
        Read(word, truck, time);
        Mean(Choose(truck, pedal, time), time);
        while (m_hands.TryPeek(out var next) && next.When <= time.RealNow) Hands.Hold(m_hands.Dequeue().Pedal);
    }

    public void End() => Hands.Hold(Pedal.None);

    private void Read(string word, TruckController truck, Time time)
    {
        if (word == m_sign && (word == "" || m_obeys || time.RealNow < m_looksAgain)) return;
        if (word != m_sign && word != "") note($"reads {word} at {truck.CourseDistance:F0} m");
        m_sign = word;
        m_obeys = word != "" && (m_moods.Share() < m_obedience || m_fearsStops && IsForStop(word));
        m_looksAgain = time.RealNow + k_secondLook;
        m_wasTold |= m_obeys && !truck.AreWheelsGrounded;
    }

    private Pedal Choose(TruckController truck, Pedal advised, Time time)
    {
        if (m_obeys) return advised;
        if (time.Now < m_whimEnds) return m_whim;
        if (m_sign == "" && m_moods.Share() < k_whims * World.FrameSeconds) return Fool(truck, time);
        if (truck.AreWheelsGrounded) return IsStuck(truck, time) ? Pedal.Brake : Pedal.Gas;
        bool letsGo = m_remembers && IsRearing(truck) || m_meant == Pedal.Brake;       // nobody brakes on and on without a reason
        return letsGo ? Pedal.None : m_meant;
    }

    /// <summary>A finger slips off, or tries what a pedal does.</summary>
    private Pedal Fool(TruckController truck, Time time)
    {
        m_whim = m_moods.Pick([Pedal.None, Pedal.Brake, Pedal.Gas]);
        m_whimEnds = time.Now + m_moods.Between(0.3f, 0.9f);
        if (m_whim != m_meant) note($"plays with the pedals at {truck.CourseDistance:F0} m: {m_whim}");
        return m_whim;
    }

    private bool IsStuck(TruckController truck, Time time)
    {
        if (truck.PlayerPosition > m_furthest + 1) (m_furthest, m_since) = (truck.PlayerPosition, time.Now);
        if (time.Now > m_since + k_patience + k_backing) m_since = time.Now;
        return time.Now > m_since + k_patience;
    }

    private static bool IsRearing(TruckController truck) => MathF.IEEERemainder(truck.RigidBodyNear.Angle, 360) > k_rearing;

    /// <summary>Whoever came down well after a sign, or turned over with the gas held, thinks of it a little more often.</summary>
    private void Learn(TruckController truck)
    {
        if (m_hasCrashed) return;
        bool isFlying = !truck.AreWheelsGrounded;
        if (truck.IsDead)
        {
            if (m_wasFlying && m_meant == Pedal.Gas) m_learnt += k_wreckTeaches * k_lesson;
            m_fearsStops |= IsForStop(m_sign);
            m_hasCrashed = true;
        }
        else if (isFlying && !m_wasFlying) m_remembers = m_moods.Share() < MathF.Min(m_learnt, k_mostLearnt);
        else if (!isFlying && m_wasTold)
        {
            m_learnt += k_lesson;
            m_wasTold = false;
        }
        m_wasFlying = isFlying;
    }

    /// <summary>What the head wants, the hands do a moment later, and later still when it has to read first.</summary>
    private void Mean(Pedal pedal, Time time)
    {
        if (pedal == m_meant) return;
        m_meant = pedal;
        m_hands.Enqueue((time.RealNow + (m_obeys ? m_moods.Between(0.3f, 1.2f) : m_moods.Between(0.1f, 0.4f)), pedal));
    }
}
