using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Some tracks begin with a push. The ghost needs none: it knows from its recording how that went.</summary>
internal sealed class Launcher(Track track)
{
    private const int k_duration = 15;

    /// <summary>Physics steps that are left of the push.</summary>
    private int m_timer;

    /// <summary>How strongly the player's vehicle is pushed.</summary>
    public float ForceScale { get; set; } = 1;

    public void Start()
    {
        if (track.m_useLauncher) m_timer = k_duration;
    }

    public void Rest() => m_timer = 0;

    /// <summary>To be called in each physics step.</summary>
    public void Push(TruckController? vehicle)
    {
        if (m_timer == 0) return;
        m_timer--;
        if (!vehicle.IsAlive()) return;
        var (y, x) = Exact.SinCos(float.DegreesToRadians(track.m_startAngle));
        var push = new Vector2(x, y) * (track.m_launcherForce * ForceScale);
        foreach (var body in vehicle.AllRigidbodies) body.AddForce(push);
    }
}
