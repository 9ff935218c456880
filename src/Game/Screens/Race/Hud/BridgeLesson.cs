using Engine;

namespace BobbleRally;

/// <summary>
/// Out of a bridge that hangs low, nobody comes who lets go whenever the nose rises: he slides back again and again, however long his run-up is. A
/// finger tells him to hold the gas, until he is across.
/// </summary>
internal sealed class BridgeLesson(PedalFingers fingers)
{
    private const float k_patience = 4;     // seconds in which he comes no further

    private const float k_sliding = 1;      // metres a second

    private LevelSection? m_bridge;
    private float m_furthest;
    private double m_since;
    private bool m_isShown;

    public void Begin() => Enter(null);

    public void Follow(Level level, TruckController truck, Time time)
    {
        float x = truck.PlayerPosition;
        if (BridgeAt(level, x) is var bridge && bridge != m_bridge || truck.IsDead) Enter(bridge);
        if (x > m_furthest) (m_furthest, m_since) = (x, time.Now);
        // Told while he slides back, he has a run-up when he obeys.
        bool isDue = time.Now > m_since + k_patience && truck.RigidBodyNear.Velocity.X < -k_sliding;
        if (m_bridge != null && (m_isShown || isDue)) Tell();
    }

    private static LevelSection? BridgeAt(Level level, float x)
    {
        foreach (var section in level.m_levelSections)
            if (x > section.m_startPos.X && x < section.m_endPos.X) return section.HasRopeBridge ? section : null;
        return null;
    }

    private void Enter(LevelSection? bridge)
    {
        if (m_isShown) fingers.Gas.Vanish();
        m_isShown = false;
        m_bridge = bridge;
        m_furthest = float.NegativeInfinity;
    }

    /// <summary>Again after another lesson that has needed the fingers.</summary>
    private void Tell()
    {
        if (fingers.AreShown) return;
        m_isShown = true;
        fingers.SayHoldGas();
    }
}
