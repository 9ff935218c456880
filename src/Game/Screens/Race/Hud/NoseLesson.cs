using Engine;

namespace BobbleRally;

/// <summary>
/// Teaches the player to lower the vehicle's nose in a jump, as landing with the nose up costs speed. A finger points at the brake until the vehicle
/// is parallel to the ground on which it will land, and then tells the player to release it. After some good landings, the lessons end.
/// </summary>
internal sealed class NoseLesson(PedalFingers fingers)
{
    private const int k_savedJumps = 2, k_lessons = 8, k_refusals = 2;
    private const float k_shortest = 0.65f, k_patience = 2;                         // seconds; the last one is in real time
    private const float k_raised = 14, k_level = 5, k_lost = 70;                    // degrees between vehicle and ground

    private Step m_step;
    private int m_refusals;
    private double m_flyingSince, m_latest;

    private enum Step { Jump, Press, LetGo, Done }

    private static bool IsWanted =>
        Game.Player is { HasFlipped: true, SavedJumps: >= k_savedJumps, LoweredNoses: < k_lessons }
        && Game.RaceMode.HasLessons && !Game.Settings.InvertedControls;

    public void Begin()
    {
        m_refusals = 0;
        m_step = Step.Jump;
    }

    /// <summary>Also restores the speed of the game, in case the player leaves in the middle of a lesson.</summary>
    public void End()
    {
        if (m_step is Step.Press or Step.LetGo) Finish(World.Current.Time);
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded || truck.IsDead) ComeDown(time);
        else if (m_step == Step.Jump && time.Now > m_flyingSince + AirPedals.k_leaving) Watch(level, truck, time);
        else if (m_step == Step.Press) WaitForBrake(level.Line, truck, time);
        else if (m_step == Step.LetGo && !truck.LeftInput) Finish(time);
    }

    private void Watch(Level level, TruckController truck, Time time)
    {
        var ground = level.Line;
        // One thing at a time: a finger that is there belongs to another lesson.
        if (truck.RightInput || truck.LeftInput || fingers.AreShown || m_refusals >= k_refusals || !IsWanted) return;
        if (Jump.LeanAtLanding(truck, ground) is < k_raised or > k_lost || Jump.SecondsLeft(truck, ground) < k_shortest) return;
        // It would end with "let go of the brake" where the brake is needed next.
        if (level.StopAfter(truck.PlayerPosition) != null) return;
        m_step = Step.Press;
        m_latest = time.RealNow + k_patience;
        LessonTime.Slow(time);
        fingers.Brake.Say("RACE_NOSE_DOWN");
    }

    private void WaitForBrake(IGroundLine ground, TruckController truck, Time time)
    {
        if (truck.LeftInput && Jump.LeanAtLanding(truck, ground) < k_level)
        {
            m_step = Step.LetGo;
            fingers.Brake.SayLetGo();
        }
        else if (truck.RightInput || !truck.LeftInput && time.RealNow > m_latest)
        {
            m_refusals++;
            Finish(time);
        }
    }

    private void ComeDown(Time time)
    {
        if (m_step is Step.Press or Step.LetGo) Finish(time);
        m_step = Step.Jump;
        m_flyingSince = time.Now;
    }

    private void Finish(Time time)
    {
        if (m_step == Step.LetGo) Game.Player.LoweredNoses++;
        m_step = Step.Done;
        fingers.Brake.Vanish();
        LessonTime.LetGo(time);
    }
}
