using Engine;

namespace BobbleRally;

/// <summary>
/// Until the first flip: in a jump that is high enough for one, time slows down, and a finger at the gas says when to let go and when to hold.
/// </summary>
internal sealed class FlipLesson(Component finger, Label text)
{
    // Seconds of the game, but for the patience: that is the player's own time.
    private const float k_takeoff = 0.1f, k_turn = 2.1f, k_patience = 2.5f;
    private const float k_slow = 0.35f;

    private Step m_step = Step.Over;
    private double m_flyingSince, m_end;

    /// <summary>It waits for a jump, then for the gas to be let go and pressed again. While the vehicle turns the finger stays.</summary>
    private enum Step { Over, Jump, LetGo, Hold, Turn }

    public void Begin()
    {
        End();
        if (!Game.Player.HasFlipped && !Game.RaceMode.IsReplay) m_step = Step.Jump;
    }

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (m_step == Step.Over) return;
        if (truck.AreWheelsGrounded || truck.AreShellsGrounded || truck.IsDead)
        {
            m_flyingSince = time.Now;
            if (m_step != Step.Jump) Begin();
        }
        else if (m_step == Step.Jump && time.Now > m_flyingSince + k_takeoff && Jump.SecondsLeft(truck, level.Line) > k_turn) Teach(time);
        else if (m_step == Step.LetGo && !truck.RightInput) Say(Step.Hold, "RACE_FLIP_HOLD");
        else if (m_step == Step.Hold && truck.RightInput) GoOn(Step.Turn, time);
        else if (m_step is Step.LetGo or Step.Hold && time.RealNow > m_end) End();
    }

    /// <summary>True for the first flip of all.</summary>
    public bool Praise(string stunt)
    {
        if (Game.Player.HasFlipped || stunt is not ("StuntFlip" or "StuntBackFlip")) return false;
        End();
        return Game.Player.HasFlipped = true;
    }

    /// <summary>Whoever leaves in the middle of it takes the game along at its usual pace.</summary>
    public void End()
    {
        GoOn(Step.Over, World.Current.Time);
        finger.Vanish();
    }

    private void Teach(Time time)
    {
        m_end = time.RealNow + k_patience;
        time.Scale = k_slow;
        finger.Appear();
        Say(Step.LetGo, "RACE_FLIP_LET_GO");
    }

    private void Say(Step step, string key) => (m_step, text.Text) = (step, BraskCore.Localise(key));

    private void GoOn(Step step, Time time)
    {
        m_step = step;
        if (time.Scale == k_slow) time.Scale = 1;       // a pause is none of its business
    }
}
