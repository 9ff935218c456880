using Engine;

namespace BobbleRally;

/// <summary>A track turns all its wheels as fast as the slowest that has ground under it.</summary>
internal static class TankTrack
{
    public static void JoinWheels(List<TruckController.Axle> axles, bool areWheelsGrounded)
    {
        float spin = float.PositiveInfinity;
        foreach (var axle in axles)
            foreach (var side in axle.m_sides)
                if (!areWheelsGrounded || side.IsGrounded) spin = Slower(spin, side.m_wheelJoint?.Connected);
        if (float.IsInfinity(spin)) return;
        foreach (var axle in axles)
            foreach (var side in axle.m_sides) side.m_wheelJoint!.Connected!.AngularVelocity = spin;
    }

    private static float Slower(float spin, Body? wheel) =>
        wheel != null && MathF.Abs(wheel.AngularVelocity) < MathF.Abs(spin) ? wheel.AngularVelocity : spin;
}
