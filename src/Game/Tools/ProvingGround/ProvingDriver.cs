/*
 * Each frame the pedals go straight to the player's truck and into a queue that feeds the ghost.
 * Once the drive is over, BeginAnew waits a moment and calls Restart, which empties the queue,
 * resets the track and puts both trucks at the start. SetUp must come before the first frame,
 * since OnFrame uses the level and both trucks.
 */
using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Passes the player's input on to the vehicle, and a little later to the ghost. Starts over after a death and at the end.</summary>
public sealed class ProvingDriver : Component
{
    private const float k_start = 4, k_end = 20, k_mourning = 2.2f;
    private const int k_delay = 12;     // frames

    private readonly Queue<(bool Gas, bool Brake)> m_onTheWay = new();
    private TruckController m_player = null!, m_ghost = null!;
    private Level m_level = null!;
    private bool m_isEnding;

    internal void SetUp(Level level, TruckController player, TruckController ghost)
    {
        m_level = level;
        m_player = player;
        m_ghost = ghost;
        Restart();
    }

    protected override void OnFrame()
    {
        bool gas = BraskInput.DragRacer.IsAcceleratePressed, brake = BraskInput.DragRacer.IsBrakePressed;
        m_player.RightInput = gas;
        m_player.LeftInput = brake;
        m_onTheWay.Enqueue((gas, brake));
        // The first 12 frames only fill the queue. The input of frame 1 reaches the ghost in frame
        // 13.
        if (m_onTheWay.Count > k_delay) (m_ghost.RightInput, m_ghost.LeftInput) = m_onTheWay.Dequeue();
        // Restart sets the time to -1, and the first pedal sets it to 0.
        if ((gas || brake) && !m_level.HasRaceStarted) m_level.m_raceTime = 0;
        bool isOver = m_player.IsDead || m_player.PlayerPosition > m_level.GetLevelDistance() - k_end || m_player.FuelLevel <= 0;
        // The drive stays over during the wait, so without the flag each frame would begin another
        // restart.
        if (isOver && !m_isEnding) Run(BeginAnew());
    }

    private IEnumerator BeginAnew()
    {
        m_isEnding = true;
        yield return Wait.Seconds(k_mourning);
        m_isEnding = false;
        Restart();
    }

    private void Restart()
    {
        m_onTheWay.Clear();
        m_level.ResetTrack();
        m_level.m_raceTime = -1;
        Place(m_player, k_start);
        Place(m_ghost, k_start);
    }

    private void Place(TruckController truck, float x)
    {
        truck.ResetPosition(x, m_level.Line!.HeightAt(x) + truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
    }
}
