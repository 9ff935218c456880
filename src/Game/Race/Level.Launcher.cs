using System.Numerics;
using Engine;

namespace BobbleRally;

// Some tracks begin with a push.
public sealed partial class Level
{
    private const int k_launcherDuration = 15, k_atRest = 0;

    /// <summary>Of the player's vehicle.</summary>
    internal float m_launcherForceScale = 1;

    /// <summary>Physics steps that are left of the push.</summary>
    private int m_launcherTimer = k_atRest;

    // The ghost isn't pushed: it knows from its recording how that went.
    private void Launch()
    {
        if (m_launcherTimer == k_atRest) return;
        m_launcherTimer--;
        if (!m_truckController.IsAlive()) return;
        var (y, x) = MathF.SinCos(float.DegreesToRadians(Track.m_startAngle));
        var push = new Vector2(x, y) * (Track.m_launcherForce * m_launcherForceScale);
        foreach (var body in m_truckController.AllRigidbodies) body.AddForce(push);
    }
}
