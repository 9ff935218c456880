using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Keeps a vehicle in the picture from its wheels to the mascot's ears, and clear of the instruments. Who drives fast is seen only a little lower. Who gives
/// up on a climb, rolls back into the valley and waits there sees all of it: the road ahead is a wall then, and looking over that would lose the wheels.
/// In the air, the camera is so far down that the place to land and the horizon are in the picture, too.
/// </summary>
internal static class WholeVehicle
{
    // So far from the picture's middle wheels and ears may be, in shares of half its height. The wheels of a slow vehicle stay higher by the last.
    private const float k_foot = 0.95f, k_head = 0.76f, k_slowFoot = 0.12f;
    private const float k_brisk = 12;                   // the speed from which on players look ahead, and not at the vehicle
    private const float k_nearWheels = 1.1f;            // from the vehicle's middle
    private const float k_ears = 1.15f, k_nose = 2.8f;  // above the middle of the mascot, and of a vehicle that stands on its tail
    private const float k_landing = 0.86f;              // from the picture's middle to where the vehicle will land, as above

    /// <summary>The place nearest to the wanted one from which all of it can be seen.</summary>
    /// <param name="place">How far the vehicle should be left of the camera, below it and away from it.</param>
    /// <param name="followed">The height of the followed point, which is behind a vehicle that drives up or down.</param>
    /// <param name="halfWidth">Of the picture, one unit ahead.</param>
    public static Vector3 Fit(TruckController truck, Vector3 place, float followed, float halfWidth, LookAhead look)
    {
        if (truck.IsDead || Game.Course is not { HasRaceStarted: true } course) return place;      // at the start, it still drops onto its wheels
        float slowness = 1 - Math.Clamp(truck.RigidBodyNear.Velocity.X / k_brisk, 0, 1);
        float foot = FindFoot(truck) - followed, head = HeadOf(truck) - followed;
        float half = halfWidth / truck.World.Screen.Aspect, down = float.DegreesToRadians(MainCamera.RaceView.X);
        float below = MathF.Tan(MathF.Atan((k_foot - k_slowFoot * slowness) * half) + down), above = MathF.Tan(MathF.Atan(k_head * half) - down);
        // The more the camera looks ahead, the further from the vehicle it stands.
        float turn = float.DegreesToRadians(look.Turn), aside = MathF.Atan(place.X / place.Z), stretch = MathF.Cos(aside) / MathF.Cos(turn - aside);
        place.Z = MathF.Max(place.Z, slowness * ((head - foot + k_nearWheels * below) / (above + below)) / stretch);
        float depth = place.Z * stretch;
        if (!truck.AreWheelsGrounded)
        {
            float x = Jump.PlaceOfLanding(truck, course.Line), further = (x - truck.PlayerPosition) * MathF.Sin(turn), more = float.DegreesToRadians(look.Down);
            float highest = course.Line.HeightAt(x) - followed + (depth + further) * (k_landing * half + down + more);
            place.Y = MathF.Min(place.Y, place.Z * MathF.Tan(MathF.Atan(highest / place.Z) - more));
        }
        place.Y = MathF.Max(place.Y, head - depth * above);
        place.Y = MathF.Min(place.Y, foot + (depth - k_nearWheels) * below);
        return place;
    }

    /// <summary>How far the camera has to look down, in degrees, to have both the mascot's ears and the place to land in the picture.</summary>
    public static float DownToLanding(TruckController truck, IGroundLine line, Camera camera, float turn)
    {
        float x = Jump.PlaceOfLanding(truck, line), half = camera.HalfWidth / truck.World.Screen.Aspect;
        float depth = camera.Owner.Pose.ToLocal(truck.SeenBody.Position).Z;
        float further = MathF.Max((x - truck.PlayerPosition) * MathF.Sin(float.DegreesToRadians(turn)), 1);
        return float.RadiansToDegrees((HeadOf(truck) - line.HeightAt(x) - (depth * k_head + (depth + further) * k_landing) * half) / further);
    }

    public static float HeadOf(TruckController truck) => MathF.Max((truck.PlaceOfMascot?.Y ?? truck.PlayerHeight) + k_ears, truck.PlayerHeight + k_nose);

    /// <summary>On a slope, some wheels are far below the vehicle's middle.</summary>
    public static float FindFoot(TruckController truck)
    {
        float lowest = truck.PlayerHeight;
        foreach (var axle in truck.m_axles)
            foreach (var side in axle.m_sides) lowest = MathF.Min(lowest, side.m_wheelCollider.Position.Y - axle.m_wheelRadius);
        return lowest;
    }
}
