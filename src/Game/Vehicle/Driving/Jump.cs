using Engine;

namespace BobbleRally;

/// <summary>Foresees how a jump goes on.</summary>
public static class Jump
{
    private const float k_step = 0.1f, k_longest = 4;
    private const float k_wheelbase = 3;
    private const float k_lost = 120, k_onTail = 80, k_fullTurn = 360;      // degrees between the vehicle and the ground
    private const float k_afterwards = 0.25f;                               // seconds for which it turns on while and after the pedal is let go
    private const float k_settling = 45, k_notice = 0.9f;                   // degrees a second without any pedal, and how long players need to react

    /// <summary>Until the vehicle comes down again, if nothing is in its way.</summary>
    public static float SecondsLeft(TruckController truck, IGroundLine ground) => FindLanding(truck, ground).Seconds;

    /// <summary>The x at which it comes down.</summary>
    public static float PlaceOfLanding(TruckController truck, IGroundLine ground) => FindLanding(truck, ground).X;

    /// <summary>It turns so far that its roof or its mascot comes down before the wheels. Without any pedal it would turn back.</summary>
    public static bool EndsBadly(TruckController truck, IGroundLine ground)
    {
        var (lean, seconds) = FindLean(truck, ground);
        return MathF.Abs(lean) < k_lost && MathF.Abs(MathF.IEEERemainder(lean + truck.RigidBodyNear.AngularVelocity * seconds, k_fullTurn)) > k_onTail;
    }

    /// <summary>This is the last moment: with the pedals let go any later, the vehicle wouldn't be back on its wheels when it lands.</summary>
    public static bool IsHighTime(TruckController truck, IGroundLine ground) =>
        SecondsLeft(truck, ground) < k_notice + MathF.Abs(AirControl.ExcessOf(truck.RigidBodyNear.Angle)) / k_settling;

    /// <summary>In degrees against the ground, when the pedals are let go in a moment: more than 0 with the nose up.</summary>
    public static float LeanAtLanding(TruckController truck, IGroundLine ground)
    {
        var (lean, seconds) = FindLean(truck, ground);
        return lean + truck.RigidBodyNear.AngularVelocity * MathF.Min(seconds, k_afterwards);
    }

    /// <summary>How the vehicle leans now against the ground on which it comes down, and when that is.</summary>
    private static (float Lean, float Seconds) FindLean(TruckController truck, IGroundLine ground)
    {
        var (seconds, x) = FindLanding(truck, ground);
        float slope = float.RadiansToDegrees(Exact.Atan2(ground.HeightAt(x + k_wheelbase) - ground.HeightAt(x), k_wheelbase));
        return (MathF.IEEERemainder(truck.RigidBodyNear.Angle - slope, k_fullTurn), seconds);
    }

    private static (float Seconds, float X) FindLanding(TruckController truck, IGroundLine ground)
    {
        var place = truck.RigidBodyNear.Position;
        var speed = truck.RigidBodyNear.Velocity;
        var gravity = truck.World.Physics.Gravity;
        float time = 0;
        for (; time < k_longest && place.Y > ground.HeightAt(place.X) + truck.m_spawnHeight; time += k_step)
        {
            speed += gravity * k_step;
            place += speed * k_step;
        }
        return (time, place.X);
    }
}
