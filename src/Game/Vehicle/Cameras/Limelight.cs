using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Beside a camera: whatever is behind the player's vehicle and mascot, they stand clear of it.</summary>
public sealed class Limelight : Component
{
    private const float k_around = 5;                       // from vehicle and mascot to where the land is as clear as everywhere
    private const float k_start = 6, k_end = 13;            // behind the vehicle: the road stays sharp

    // From the camera to the vehicle: up close it is large enough, and friends behind it are seen.
    private const float k_close = 10.5f, k_usual = 15;

    private Camera m_camera = null!;

    protected override void OnCreated() => m_camera = Owner.Require<Camera>();

    protected override void OnDisabled() => m_camera.Clearing = default;

    protected override void OnAfterFrame() => m_camera.Clearing = Level.PlayerTruck?.TruckController is { } truck ? Around(truck) : default;

    private Clearing Around(TruckController truck)
    {
        Vector3 body = truck.SeenBody.Position, mascot = truck.PlaceOfMascot ?? body;
        return new Clearing((body + mascot) / 2, Vector3.Distance(body, mascot) / 2 + k_around, k_start, k_end)
        {
            Strength = Math.Clamp((body.Z - Owner.Position.Z - k_close) / (k_usual - k_close), 0, 1),
        };
    }
}
