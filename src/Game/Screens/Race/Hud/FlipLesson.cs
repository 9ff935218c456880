using Engine;

namespace BobbleRally;

/// <summary>
/// Teaches the first flip in the first jump that is high enough, while time slows down: release the pedal, then hold the gas. Whoever ignores
/// this is asked once more in a later jump, and then not before the next race.
/// </summary>
internal sealed class FlipLesson(PedalFingers fingers, LandingLesson landing)
{
    private const int k_refusals = 2;

    // In seconds of the game. A flip takes two of them, and then there must be time to let go.
    private const float k_takeoff = 0.1f, k_turn = 2.8f, k_tooLate = 2.45f;

    // In seconds of real time.
    private const float k_calm = 0.7f, k_patience = 2.5f;

    private Step m_step = Step.Jump;
    private int m_refusals;
    private double m_flyingSince, m_calmUntil, m_latest;

    /// <summary>
    /// After the pedal has been released, there is no finger for a moment, so that the player sees what that does. During the flip, the finger stays.
    /// </summary>
    private enum Step { Jump, LetGo, Calm, Hold, Turn, Refused }

    /// <summary>The player holds the gas because the lesson says so.</summary>
    public bool IsTurning => m_step == Step.Turn;

    public void Begin()
    {
        m_refusals = 0;
        End();
    }

    /// <summary>Also restores the speed of the game, in case the player leaves in the middle of the lesson.</summary>
    public void End()
    {
        if (m_step is Step.LetGo or Step.Calm or Step.Hold or Step.Turn) BreakOff(World.Current.Time);
        m_step = Step.Jump;
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (Game.Player.HasFlipped || !Game.RaceMode.HasLessons) return;
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded || truck.IsDead)
        {
            End();
            m_flyingSince = time.Now;
        }
        else if (m_step == Step.Jump) Watch(level.Line, truck, time);
        else if (m_step == Step.Turn) WatchFlip(truck, time);
        else if (m_step != Step.Refused) Teach(level.Line, truck, time);
    }

    /// <summary>True for the player's very first flip, after which the next thing to learn is how to land.</summary>
    public bool Praise(string stunt, TruckController truck)
    {
        if (Game.Player.HasFlipped || stunt is not ("StuntFlip" or "StuntBackFlip")) return false;
        End();
        Game.Player.HasFlipped = true;
        Game.Player.SetTutorialSeen(0, true);       // the player has just done what this tutorial explains
        if (Game.RaceMode.HasLessons) landing.TellAfterFlip(truck);
        return true;
    }

    private void Watch(IGroundLine ground, TruckController truck, Time time)
    {
        bool isHeld = fingers.HeldBy(truck) != null;
        // Gas that is pressed sooner after a take-off without any is still meant for the road, and turns the vehicle too little for a flip.
        if (time.Now < m_flyingSince + (isHeld ? k_takeoff : AirPedals.k_leaving)) return;
        if (fingers.AreShown || m_refusals >= k_refusals || Jump.SecondsLeft(truck, ground) < k_turn) return;
        LessonTime.Slow(time);
        GoOn(isHeld ? Step.LetGo : Step.Hold, time);
    }

    private void Teach(IGroundLine ground, TruckController truck, Time time)
    {
        var held = fingers.HeldBy(truck);
        if (m_step == Step.LetGo && held == null) LetSee(time);
        else if (m_step == Step.Calm && time.RealNow > m_calmUntil) GoOn(Step.Hold, time);
        else if (m_step == Step.Hold && truck is { RightInput: true, LeftInput: false }) LetTurn(time);
        else if (m_step == Step.Hold && held != null) GoOn(Step.LetGo, time);
        else if (time.RealNow > m_latest) Refuse(time);
        else if (Jump.SecondsLeft(truck, ground) < k_tooLate) BreakOff(time);
        else if (m_step == Step.LetGo) fingers.SayLetGo(held!);
    }

    private void GoOn(Step step, Time time)
    {
        m_step = step;
        m_latest = time.RealNow + k_patience;
        if (step == Step.Hold) fingers.SayHoldGas();
    }

    private void LetSee(Time time)
    {
        fingers.Vanish();
        GoOn(Step.Calm, time);
        m_calmUntil = time.RealNow + k_calm;
    }

    private void LetTurn(Time time)
    {
        m_step = Step.Turn;
        LessonTime.LetGo(time);
    }

    /// <summary>Whoever lets go before the flip is done comes down on the wheels, and needn't hold anything any more.</summary>
    private void WatchFlip(TruckController truck, Time time)
    {
        if (truck is { RightInput: false } or { LeftInput: true }) BreakOff(time);
    }

    private void Refuse(Time time)
    {
        m_refusals++;
        BreakOff(time);
    }

    private void BreakOff(Time time)
    {
        m_step = Step.Refused;
        fingers.Vanish();
        LessonTime.LetGo(time);
    }
}
