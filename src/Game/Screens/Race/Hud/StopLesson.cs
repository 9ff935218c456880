namespace BobbleRally;

/// <summary>
/// Teaches what the red sign means: here you have to brake, and wait. Until the player has got past some of them, a finger points at the brake as soon as
/// the vehicle would come too early, and then keeps him from the gas: whoever is told nothing more believes that the way is free.
/// </summary>
internal sealed class StopLesson(PedalFingers fingers)
{
    public const string k_brake = "RACE_BRAKE";

    /// <summary>After a loss, the next two are explained again: some stages have two of them.</summary>
    private const int k_signs = 5, k_reminders = 2;
    private const float k_moving = 3, k_room = 3;

    /// <summary>
    /// Braking itself takes a good part of the time that has to pass. Who begins earlier stops so far away that there is nothing to be seen of what the
    /// player waits for.
    /// </summary>
    private const float k_share = 0.8f;

    /// <summary>So far before the place, and so far behind its beginning, it can hurt the player: the water below a bridge is wide.</summary>
    private const float k_before = 12, k_behind = 30;

    /// <summary>Where the player hasn't got past yet.</summary>
    private float? m_place;
    private Step m_step;

    private enum Step { Drive, Brake, Wait }

    public void Begin()
    {
        m_place = null;
        Tell(Step.Drive);
    }

    public void Follow(Level level, TruckController truck)
    {
        if (!Game.RaceMode.HasLessons) return;
        var stop = truck.IsDead ? null : level.StopAfter(truck.PlayerPosition);
        Learn(truck);
        m_place ??= truck.PlayerPosition + stop?.Way;
        if (Game.Player.SeenStops < k_signs || m_step != Step.Drive) Tell(stop is { } ahead ? Choose(ahead, truck) : Step.Drive);
    }

    /// <summary>Who loses there after all is told once more.</summary>
    private void Learn(TruckController truck)
    {
        if (truck.IsDead && truck.PlayerPosition > m_place - k_before) Game.Player.SeenStops = Math.Min(Game.Player.SeenStops, k_signs - k_reminders);
        else if (truck.PlayerPosition > m_place + k_behind) Game.Player.SeenStops++;
        else if (!truck.IsDead) return;
        m_place = null;
    }

    private Step Choose(Course.Stop stop, TruckController truck)
    {
        float speed = truck.RigidBodyNear.Velocity.X;
        float seconds = stop.IsClearing ? stop.Seconds : k_share * stop.Seconds;
        bool isTold = m_step != Step.Drive, isTooFast = stop.Way < speed * seconds + k_room;
        // In the air, the brake only lowers the nose. And whoever has begun to brake goes on until the way begins to clear.
        if (speed > k_moving && (isTold ? isTooFast || !stop.IsClearing : isTooFast && truck.AreWheelsGrounded)) return Step.Brake;
        return isTold && stop.IsClearing ? Step.Wait : Step.Drive;
    }

    private void Tell(Step step)
    {
        // Before a bad landing, another lesson takes the fingers. After it, this one speaks again.
        if (!IsStillShown) m_step = Step.Drive;
        if (step == m_step || m_step == Step.Drive && fingers.AreShown) return;
        m_step = step;
        if (step == Step.Brake) SayBrake();
        else if (step == Step.Wait) fingers.SayWait();
        else fingers.Vanish();
    }

    private bool IsStillShown => m_step == Step.Brake ? fingers.Brake.IsSaying(k_brake) : m_step == Step.Wait && fingers.Gas.IsSaying(PedalFinger.k_wait);

    private void SayBrake()
    {
        fingers.Gas.Vanish();
        fingers.Brake.Say(k_brake);
    }
}
