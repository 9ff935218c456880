using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Foresees how a jump goes on.</summary>
public static class Jump
{
    private const float k_step = 0.1f, k_longest = 4;
    private const float k_wheelbase = 3;
    private const float k_lost = 75, k_onRoof = 86, k_fullTurn = 360;       // degrees between the vehicle and the ground

    /// <summary>Until the vehicle comes down again, if nothing is in its way.</summary>
    public static float SecondsLeft(TruckController truck, IGroundLine ground) => FindLanding(truck, ground).Seconds;

    /// <summary>It turns so far that it won't come down on its wheels. Without any pedal it still would.</summary>
    public static bool EndsOnRoof(TruckController truck, IGroundLine ground)
    {
        var (seconds, x) = FindLanding(truck, ground);
        float slope = float.RadiansToDegrees(MathF.Atan2(ground.HeightAt(x + k_wheelbase) - ground.HeightAt(x), k_wheelbase));
        var body = truck.RigidBodyNear;
        float lean = MathF.IEEERemainder(body.Angle - slope, k_fullTurn);
        return MathF.Abs(lean) < k_lost && MathF.Abs(MathF.IEEERemainder(lean + body.AngularVelocity * seconds, k_fullTurn)) > k_onRoof;
    }

    private static (float Seconds, float X) FindLanding(TruckController truck, IGroundLine ground)
    {
        var (place, speed, gravity) = (truck.RigidBodyNear.Position, truck.RigidBodyNear.Velocity, truck.World.Physics.Gravity);
        float time = 0;
        for (; time < k_longest && place.Y > ground.HeightAt(place.X) + truck.m_spawnHeight; time += k_step)
        {
            speed += gravity * k_step;
            place += speed * k_step;
        }
        return (time, place.X);
    }
}
