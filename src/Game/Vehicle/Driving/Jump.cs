using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Foresees how a jump goes on.</summary>
public static class Jump
{
    private const float k_step = 0.1f, k_longest = 4;
    private const float k_wheelbase = 3;
    private const float k_lost = 120, k_onRoof = 86, k_fullTurn = 360;      // degrees between the vehicle and the ground
    private const float k_afterwards = 0.25f;                               // seconds for which it turns on while and after the pedal is let go
    private const float k_settling = 45, k_notice = 0.9f;                   // degrees a second without any pedal, and how long players need to react
    private const float k_mascotSize = 0.42f;

    /// <summary>Until the vehicle comes down again, if nothing is in its way.</summary>
    public static float SecondsLeft(TruckController truck, IGroundLine ground) => FindLanding(truck, ground).Seconds;

    /// <summary>It turns so far that its roof or its mascot comes down before the wheels. Without any pedal it would turn back.</summary>
    public static bool EndsBadly(TruckController truck, IGroundLine ground) =>
        EndsOnRoof(truck, ground) || DragsMascot(truck, ground, turn: 0, truck.RigidBodyNear.AngularVelocity)
            && !DragsMascot(truck, ground, turn: -AirControl.ExcessOf(truck.RigidBodyNear.Angle), spin: 0);

    /// <summary>This is the last moment: with the pedals let go any later, the vehicle wouldn't be back on its wheels when it lands.</summary>
    public static bool IsHighTime(TruckController truck, IGroundLine ground) =>
        SecondsLeft(truck, ground) < k_notice + MathF.Abs(AirControl.ExcessOf(truck.RigidBodyNear.Angle)) / k_settling;

    /// <summary>In degrees against the ground, when the pedals are let go in a moment: more than 0 with the nose up.</summary>
    public static float LeanAtLanding(TruckController truck, IGroundLine ground)
    {
        var (lean, seconds) = FindLean(truck, ground);
        return lean + truck.RigidBodyNear.AngularVelocity * MathF.Min(seconds, k_afterwards);
    }

    private static bool EndsOnRoof(TruckController truck, IGroundLine ground)
    {
        var (lean, seconds) = FindLean(truck, ground);
        return MathF.Abs(lean) < k_lost && MathF.Abs(MathF.IEEERemainder(lean + truck.RigidBodyNear.AngularVelocity * seconds, k_fullTurn)) > k_onRoof;
    }

    /// <summary>How the vehicle leans now against the ground on which it comes down, and when that is.</summary>
    private static (float Lean, float Seconds) FindLean(TruckController truck, IGroundLine ground)
    {
        var (seconds, x) = FindLanding(truck, ground);
        float slope = float.RadiansToDegrees(Exact.Atan2(ground.HeightAt(x + k_wheelbase) - ground.HeightAt(x), k_wheelbase));
        return (MathF.IEEERemainder(truck.RigidBodyNear.Angle - slope, k_fullTurn), seconds);
    }

    /// <summary>The mascot, high up behind, can reach a slope while the vehicle is still above it.</summary>
    /// <param name="turn">How much further it has turned by now, in degrees.</param>
    private static bool DragsMascot(TruckController truck, IGroundLine ground, float turn, float spin)
    {
        if (truck.PlaceOfMascot is not { } mascot) return false;
        var place = truck.RigidBodyNear.Position;
        var speed = truck.RigidBodyNear.Velocity;
        var gravity = truck.World.Physics.Gravity;
        var reach = new Vector2(mascot.X, mascot.Y) - place;
        for (float time = 0; time < k_longest; time += k_step)
        {
            var top = place + Exact.Transform(reach, float.DegreesToRadians(turn + spin * time));
            if (top.Y < ground.HeightAt(top.X) + k_mascotSize) return true;
            if (place.Y <= ground.HeightAt(place.X) + truck.m_spawnHeight) return false;
            speed += gravity * k_step;
            place += speed * k_step;
        }
        return false;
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
