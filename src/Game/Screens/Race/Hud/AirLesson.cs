using Engine;

namespace BobbleRally;

/// <summary>
/// Teaches what can only be learnt in the air, while time slows down. Before the first flip, a finger tells the player to release the pedal and
/// then to hold the gas. In later jumps, it tells the player to release the pedal before the vehicle lands on its roof or its mascot. After
/// some successful jumps, the help comes only at the last moment, and finally no more. If the player keeps failing on a stage, time almost
/// stops until the player follows the advice.
/// </summary>
internal sealed class AirLesson(PedalFinger gas, PedalFinger brake)
{
    private const int k_toldAtOnce = 5, k_savedJumps = 20, k_refusals = 2;
    private const int k_beginner = 30, k_reminders = 5;         // races, and successful jumps

    // In seconds of the game, except k_patience and k_glory, which are seconds of real time.
    private const float k_takeoff = 0.1f, k_steady = 0.3f, k_turn = 2.2f, k_patience = 2.5f, k_glory = 0.8f;
    private const float k_still = 0.02f, k_patienceWithLosers = 8;
    private const int k_losses = 2;

    /// <summary>The speed of the game during a lesson.</summary>
    public const float k_slow = 0.18f;

    private Step m_step = Step.Over;
    private int m_refusals;
    private double m_flyingSince, m_earliest, m_latest;

    /// <summary>The pedal that has been held since before the take-off.</summary>
    private PedalFinger? m_held;

    /// <summary>
    /// The lesson waits for a jump, then for the player to release the pedal, and then to press the gas. During the flip, the finger stays; after
    /// that, it tells how to land until the wheels touch the ground. If the player doesn't react, the lesson tries once more in a later jump, and
    /// then pauses until the next race.
    /// </summary>
    private enum Step { Over, Jump, LetGo, Hold, Turn, Land, Saved, Refused }

    private static bool IsLosing => Game.Level?.StageInfo is { IsCompleted: false, Runs: > k_losses };

    private static bool IsOver => Game.Player is { HasFlipped: true, SavedJumps: >= k_savedJumps };

    public void Begin()
    {
        m_refusals = 0;
        WaitForJump();
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (truck.IsDead) Remind(truck);
        if (m_step == Step.Over) return;
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded || truck.IsDead) ComeDown(truck, time);
        else if (m_step == Step.Jump && time.Now > m_flyingSince + k_takeoff) Watch(level, truck, time);
        else if (m_step == Step.LetGo && HeldBy(truck) == null) SayHold();
        else if (m_step == Step.Hold && truck.RightInput) GoOn(Step.Turn, time);
        else if (m_step == Step.Land && HeldBy(truck) == null && time.RealNow > m_earliest) GoOn(Step.Saved, time);
        else if (m_step is Step.LetGo or Step.Hold or Step.Land && time.RealNow > m_latest) Refuse();
        else if (m_step is Step.LetGo or Step.Land && HeldBy(truck) is { } pedal) SayLetGo(pedal);
    }

    /// <summary>True for the player's very first flip.</summary>
    public bool Praise(string stunt, TruckController truck)
    {
        if (Game.Player.HasFlipped || stunt is not ("StuntFlip" or "StuntBackFlip")) return false;
        Game.Player.HasFlipped = true;
        Game.Player.SetTutorialSeen(0, true);       // the player has just done what this tutorial explains
        if (Game.RaceMode.HasLessons) Teach(Step.Land, truck, World.Current.Time, k_glory);
        return true;
    }

    /// <summary>Also restores the speed of the game, in case the player leaves in the middle of a lesson.</summary>
    public void End()
    {
        GoOn(Step.Over, World.Current.Time);
        gas.Vanish();
        brake.Vanish();
    }

    /// <summary>If a beginner loses the mascot after all, there will be some more lessons.</summary>
    private static void Remind(TruckController truck)
    {
        const int Reminded = k_savedJumps - k_reminders;
        if (Game.Player.SavedJumps > Reminded && truck.CauseOfDeath == nameof(CauseOfDeath.Mascot) && Game.SetLibrary.TotalNumRuns < k_beginner)
            Game.Player.SavedJumps = Reminded;
    }

    private void WaitForJump()
    {
        End();
        if (!IsOver && (m_refusals < k_refusals || IsLosing) && Game.RaceMode.HasLessons) m_step = Step.Jump;
    }

    private void Refuse()
    {
        m_refusals++;
        End();
        m_step = Step.Refused;
    }

    private void ComeDown(TruckController truck, Time time)
    {
        if (m_step == Step.Saved && !truck.IsDead) Game.Player.SavedJumps++;
        if (m_step != Step.Jump) WaitForJump();
        m_flyingSince = time.Now;
        m_held = HeldBy(truck);
    }

    private void Watch(Level level, TruckController truck, Time time)
    {
        if (HeldBy(truck) != m_held) m_held = null;
        // Gas that is pressed sooner after a take-off without any is still meant for the road, and turns the vehicle too little for a flip.
        bool canFlip = m_held != null || time.Now > m_flyingSince + AirControl.k_leaving;
        if (canFlip && !Game.Player.HasFlipped && Jump.SecondsLeft(truck, level.Line) > k_turn) Teach(Step.LetGo, truck, time);
        else if (m_held != null && time.Now > m_flyingSince + k_steady && IsHelpDue(truck, level.Line)) Teach(Step.Land, truck, time);
    }

    private static bool IsHelpDue(TruckController truck, IGroundLine ground) =>
        Game.Player.SavedJumps < k_savedJumps && Jump.EndsBadly(truck, ground) && (Game.Player.SavedJumps < k_toldAtOnce || Jump.IsHighTime(truck, ground));

    /// <summary>Tells the player to release the pedal. If none is held, only the next step follows.</summary>
    private void Teach(Step step, TruckController truck, Time time, float least = 0)
    {
        bool waits = step == Step.Land && IsLosing;
        m_step = step;
        m_earliest = time.RealNow + least;
        m_latest = time.RealNow + (waits ? k_patienceWithLosers : k_patience);
        time.Scale = waits ? k_still : k_slow;
        if (HeldBy(truck) is { } pedal) SayLetGo(pedal);
    }

    private PedalFinger? HeldBy(TruckController truck) => truck.RightInput ? gas : truck.LeftInput ? brake : null;

    private void SayLetGo(PedalFinger pedal)
    {
        (pedal == gas ? brake : gas).Vanish();
        pedal.SayLetGo();
    }

    private void SayHold()
    {
        m_step = Step.Hold;
        brake.Vanish();
        gas.Say("RACE_NOW_HOLD");
    }

    private void GoOn(Step step, Time time)
    {
        m_step = step;
        LetTimeGo(time);
    }

    /// <summary>Restores the normal speed of the game. If the game is paused, it stays so.</summary>
    public static void LetTimeGo(Time time)
    {
        if (time.Scale is k_slow or k_still) time.Scale = 1;
    }
}
