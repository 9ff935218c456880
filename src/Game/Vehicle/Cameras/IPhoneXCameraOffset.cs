using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Beside the race camera: moves it on screens with a notch, so that nothing that matters lies behind that.</summary>
public sealed class IPhoneXCameraOffset : Component
{
    internal Vector3 m_iphoneXCameraOffset;

    protected override void OnStarted()
    {
        if (IPhoneXHelpers.IsIPhoneX() && Owner.Get<TouchLook>() is { } look) look.m_cameraOffset += m_iphoneXCameraOffset;
    }
}
