using Engine;

namespace BobbleRally;

// The race camera and the vehicle know each other.
public sealed partial class TruckController
{
    internal TouchLook? m_touchLook;

    protected override void OnStarted()
    {
        if (Game.GameCamera is not { } camera) return;
        if (IsPlayer) camera.Subject = TransformNear;
        camera.Owner.FindBelow<TouchLook>()?.Register(this);
    }

    /// <summary>What falls into a ravine falls out of the picture.</summary>
    private void LoseCamera()
    {
        if (IsPlayer && m_touchLook.IsAlive()) m_touchLook.m_trackTarget = false;
    }

    private void WinCameraBack()
    {
        if (IsPlayer && m_touchLook.IsAlive()) m_touchLook.m_trackTarget = m_touchLook.m_resetSpring = true;
    }
}
