using Engine;

namespace BobbleRally;

/// <summary>
/// Tells the player to release the pedal before the vehicle lands on its roof or its mascot, while time slows down: as often as that threatens, even
/// if the player has ignored it before. After some successful jumps, the help comes only at the last moment, and finally no more. Whoever has lost
/// on a stage is told early there, and time almost stops until the pedal has been released.
/// </summary>
internal sealed class LandingLesson(PedalFingers fingers)
{
    private const int k_toldAtOnce = 5, k_savedJumps = 20;
    private const int k_beginner = 30, k_reminders = 5;         // races, and successful jumps
    private const float k_steady = 0.3f;                        // seconds of the game for which a pedal has been held in the air

    // In seconds of real time.
    private const float k_patience = 2.5f, k_patienceWithLosers = 8, k_glory = 0.8f;

    private Step m_step = Step.Jump;
    private double m_earliest, m_latest, m_heldSince;
    private PedalFinger? m_held;

    /// <summary>The finger stays until the wheels touch the ground, so that the player doesn't press the pedal again too soon.</summary>
    private enum Step { Jump, LetGo, Saved }

    private static bool HasLostHere => Game.Level?.StageInfo is { IsCompleted: false, Runs: > 1 };

    /// <summary>Also restores the speed of the game, in case the player leaves in the middle of the lesson.</summary>
    public void End()
    {
        if (m_step == Step.Jump) return;
        m_step = Step.Jump;
        fingers.Vanish();
        LessonTime.LetGo(World.Current.Time);
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (truck.IsDead) Remind(truck);
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded || truck.IsDead) ComeDown(truck, time);
        // Who falls into a gap is past help, and would only have to watch that in slow motion.
        else if (CameraPlace.FallOf(truck) > 0) End();
        else if (m_step == Step.LetGo) WaitForHand(truck, time);
        else Watch(level.Line, truck, time);
        // Just before a red sign, nobody should believe that he mustn't brake.
        if (m_step == Step.Saved && level.StopAfter(truck.PlayerPosition) != null) fingers.Brake.Vanish();
    }

    /// <summary>The player first has a moment to enjoy the flip.</summary>
    public void TellAfterFlip(TruckController truck) => Tell(truck, World.Current.Time, k_glory);

    /// <summary>If a beginner loses the mascot after all, there will be some more lessons.</summary>
    private static void Remind(TruckController truck)
    {
        const int Reminded = k_savedJumps - k_reminders;
        if (Game.Player.SavedJumps > Reminded && truck.CauseOfDeath == nameof(CauseOfDeath.Mascot) && Game.SetLibrary.TotalNumRuns < k_beginner)
            Game.Player.SavedJumps = Reminded;
    }

    private void ComeDown(TruckController truck, Time time)
    {
        if (m_step == Step.Saved && !truck.IsDead) Game.Player.SavedJumps++;
        End();
        m_held = fingers.HeldBy(truck);
        m_heldSince = time.Now;
    }

    private void Watch(IGroundLine ground, TruckController truck, Time time)
    {
        if (fingers.HeldBy(truck) is var held && held != m_held) (m_held, m_heldSince) = (held, time.Now);
        if (m_held == null || time.Now < m_heldSince + k_steady || time.Scale != 1) return;      // time is slow during another lesson
        if (IsHelpDue(truck, ground)) Tell(truck, time);
    }

    private static bool IsHelpDue(TruckController truck, IGroundLine ground) =>
        Game.RaceMode.HasLessons && Game.Player.SavedJumps < k_savedJumps && Jump.EndsBadly(truck, ground)
        && (Game.Player.SavedJumps < k_toldAtOnce || HasLostHere || Jump.IsHighTime(truck, ground));

    private void Tell(TruckController truck, Time time, float least = 0)
    {
        m_step = Step.LetGo;
        m_earliest = time.RealNow + least;
        m_latest = time.RealNow + (HasLostHere ? k_patienceWithLosers : k_patience);
        if (HasLostHere) LessonTime.HoldStill(time);
        else LessonTime.Slow(time);
        if (fingers.HeldBy(truck) is { } pedal) fingers.SayLetGo(pedal);
    }

    /// <summary>If the player doesn't react, time runs on, but the finger stays.</summary>
    private void WaitForHand(TruckController truck, Time time)
    {
        if (fingers.HeldBy(truck) is { } pedal) fingers.SayLetGo(pedal);
        else if (time.RealNow > m_earliest) m_step = Step.Saved;
        if (m_step == Step.Saved || time.RealNow > m_latest) LessonTime.LetGo(time);
    }
}
