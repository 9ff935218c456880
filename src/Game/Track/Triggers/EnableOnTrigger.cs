/*
 * Hides its objects at the start and remembers where their bodies are. The first touch shows them;
 * a level reset puts the bodies back at once, but OnFrame hides the objects only when m_reset has
 * counted down.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows hidden objects when something touches the trigger. They are hidden again for the next run.</summary>
public sealed class EnableOnTrigger : Component
{
    private const int k_framesToHide = 2;

    internal SceneObject[] m_objectsToEnable = [];

    /// <summary>
    /// X and Y hold the position, Z the angle.
    /// </summary>
    private readonly Dictionary<Body, Vector3> m_rigidBodyInitialPositions = [];
    private RouterSubscription? m_levelRestartSub;
    private bool m_triggered;
    private int m_reset;

    protected override void OnStarted()
    {
        foreach (var hidden in m_objectsToEnable)
        {
            hidden.SetActive(false);
            foreach (var body in hidden.FindAllBelow<Body>(withInactive: true))
                m_rigidBodyInitialPositions[body] = new Vector3(body.Position, body.Angle);
        }
        m_levelRestartSub = EventRouter.Global.Subscribe(OnRestart, GameEventCode.Level_Reset);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (!overlap.IsNew) return;
        // While m_reset counts down the objects are still visible, so a touch then only sets
        // m_triggered, which keeps OnFrame from hiding them.
        if (!m_triggered && m_reset == 0) Show(true);
        m_triggered = true;
    }

    protected override void OnFrame()
    {
        if (m_reset == 0) return;
        m_reset--;
        if (m_reset == 0 && !m_triggered) Show(false);
    }

    protected override void OnDestroyed() => m_levelRestartSub?.Dispose();

    private void OnRestart()
    {
        // Without a touch the objects are still hidden, and there is nothing to put back.
        if (!m_triggered) return;
        foreach (var (body, place) in m_rigidBodyInitialPositions)
        {
            body.Place(new Vector2(place.X, place.Y), place.Z);
            body.Stop();
        }
        m_triggered = false;
        m_reset = k_framesToHide;
    }

    private void Show(bool isShown)
    {
        foreach (var hidden in m_objectsToEnable) hidden.SetActive(isShown);
    }
}
