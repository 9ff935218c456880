using Engine;

namespace BobbleRally.Studio;

/// <summary>A driver who looks where the wheels will land.</summary>
internal sealed class Pilot(TruckController truck, Func<float, float> heightAt)
{
    private const float k_foresight = 0.35f, k_tolerance = 12, k_mostNoseLift = 30;

    public void Steer()
    {
        var body = truck.RigidBodyNear;
        float ahead = body.Position.X + body.Velocity.X * k_foresight;
        float slope = float.RadiansToDegrees(Exact.Atan2(heightAt(ahead + 1) - heightAt(ahead - 1), 2));
        float lift = MathF.IEEERemainder(body.Angle + body.AngularVelocity * k_foresight - slope, 360);
        truck.RightInput = lift < (truck.AreWheelsGrounded ? k_mostNoseLift : -k_tolerance);
        truck.LeftInput = !truck.AreWheelsGrounded && lift > k_tolerance;
    }
}
