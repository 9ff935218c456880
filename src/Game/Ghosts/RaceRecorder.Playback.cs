using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class RaceRecorder
{
    // A run that ended within this distance of the finish counts as finished.
    private const float k_atFinish = 3;

    /// <summary>The next sample and the next event to be replayed.</summary>
    private int m_currSample, m_currEvent;

    /// <summary>The run was stopped before the finish because it had already won. The vehicle isn't wrecked at the end, but rolls on.</summary>
    public bool EndsWell { get; set; }

    /// <summary>The last sample but one has been reached, and the vehicle has been let go.</summary>
    public bool HasCompletedReplay => m_currSample >= m_raceData.m_numSamples - 1;

    /// <summary>Moves the vehicle to its pose after the next physics step.</summary>
    public void Apply()
    {
        if (m_finished || !m_truckController.IsAlive()) return;
        if (HasCompletedReplay) LetGo(m_truckController);
        else Follow(m_truckController, TimeAfter(World.Physics.Steps + 1 - m_startTime));
    }

    private void Rewind()
    {
        m_startTime = World.Physics.Steps;
        m_currSample = 0;
        m_currEvent = 0;
        m_finished = false;
        if (!m_truckController.IsAlive()) return;
        m_truckController.LeftInput = false;
        m_truckController.RightInput = false;
        if (HasCompletedReplay) LetGo(m_truckController);
        else Follow(m_truckController, 0);
    }

    private void Follow(TruckController truck, float time)
    {
        truck.SetAntennaInvincibility(true);
        while (m_currSample < m_raceData.m_numSamples - 1 && time >= m_raceData.m_samples[m_currSample].Time) m_currSample++;
        m_currSample = Math.Max(m_currSample, 1);
        var (near, farY, angle) = PoseAt(time, m_raceData.m_samples[m_currSample - 1], m_raceData.m_samples[m_currSample]);
        if (time > 0) Move(truck, near, farY, angle);
        else Place(truck, near, farY, angle);
        ReplayEvents(truck, time);
    }

    private static (Vector2 Near, float FarY, float Angle) PoseAt(float time, in Sample before, in Sample after)
    {
        float length = after.Time - before.Time;
        float share = length > 0 ? Math.Clamp((time - before.Time) / length, 0, 1) : 1;
        float turn = MathF.IEEERemainder(after.Rotation - before.Rotation, 360);
        return (Exact.Lerp(before.NearPos, after.NearPos, share), Exact.Lerp(before.FarY, after.FarY, share), before.Rotation + turn * share);
    }

    private static void Move(TruckController truck, Vector2 near, float farY, float angle)
    {
        truck.RigidBodyNear.MoveTo(near, angle);
        truck.RigidBodyFar.MoveTo(near with { Y = farY }, angle);
    }

    private static void Place(TruckController truck, Vector2 near, float farY, float angle)
    {
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        truck.RigidBodyNear.Place(near, angle);
        truck.RigidBodyFar.Place(near with { Y = farY }, angle);
        truck.ResetAntennaSections();
        truck.SetAntennaInvincibility(true);
    }

    private void ReplayEvents(TruckController truck, float time)
    {
        for (; m_currEvent < m_raceData.m_numEvents && time >= m_raceData.m_events[m_currEvent].Time; m_currEvent++)
        {
            if (m_raceData.m_events[m_currEvent].Kind == Event.Type.RightInputChanged) truck.RightInput = !truck.RightInput;
            else truck.LeftInput = !truck.LeftInput;
        }
    }

    /// <summary>Stops guiding the vehicle, which then rolls on by itself. If the recorded run failed, the antenna breaks here, too.</summary>
    private void LetGo(TruckController truck)
    {
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        var velocity = LastVelocity();
        foreach (var body in truck.AllRigidbodies) body.Velocity = velocity;
        if (EndsWell || HasReachedFinish()) truck.SetAntennaInvincibility(false);
        else truck.ForceAntennaBreak(1);
        m_finished = true;
    }

    private Vector2 LastVelocity()
    {
        if (m_currSample < 2) return Vector2.Zero;
        var before = m_raceData.m_samples[m_currSample - 2];
        var after = m_raceData.m_samples[m_currSample - 1];
        return after.Time > before.Time ? (after.NearPos - before.NearPos) / (after.Time - before.Time) : Vector2.Zero;
    }

    private bool HasReachedFinish() =>
        HasData && m_raceData.m_samples[m_raceData.m_numSamples - 1].NearPos.X >= (Game.Course?.GetLevelDistance() ?? 0) - k_atFinish;
}
