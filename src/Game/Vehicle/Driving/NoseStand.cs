using Engine;

namespace BobbleRally;

/// <summary>
/// The brake throws no vehicle over its nose. One that brakes hard rises onto its front wheels; more brake would only turn it over and wouldn't
/// stop it any sooner, so as much is left as holds it there.
/// </summary>
internal static class NoseStand
{
    private const float k_free = 6, k_lowest = 22, k_onItsBack = 120;       // degrees between road and vehicle
    private const float k_soon = 0.2f;              // seconds that it looks ahead

    /// <summary>The share of the brake that a vehicle bears which stands on its front wheels alone, from 0 to 1.</summary>
    public static float BrakeLeft(List<TruckController.Axle> axles, Body shell)
    {
        float dip = MathF.IEEERemainder(RoadDown(axles) - shell.Angle, 360);
        return dip > k_onItsBack ? 1 : Math.Clamp((k_lowest - dip + shell.AngularVelocity * k_soon) / (k_lowest - k_free), 0, 1);
    }

    /// <summary>How steeply the road below the front wheels leads down, as an angle below 0. A road that leads up is no excuse for a low nose.</summary>
    private static float RoadDown(List<TruckController.Axle> axles)
    {
        foreach (var axle in axles)
            foreach (var side in axle.m_sides)
                if (side.IsGrounded && side.m_groundDetector!.GroundNormal is { X: > 0, Y: > 0 } normal)
                    return -float.RadiansToDegrees(Exact.Atan2(normal.X, normal.Y));
        return 0;
    }
}
