using System.Numerics;

namespace BobbleRally;

/// <summary>
/// Keeps a vehicle in the picture from its wheels to the mascot's ears, and clear of the instruments. Who drives fast is seen only a little lower. Who gives
/// up on a climb, rolls back into the valley and waits there sees all of it: the road ahead is a wall then, and looking over that would lose the wheels.
/// </summary>
internal static class WholeVehicle
{
    // So far from the picture's middle wheels and ears may be, in shares of half its height. The wheels of a slow vehicle stay higher by the last.
    private const float k_foot = 0.95f, k_head = 0.72f, k_slowFoot = 0.12f;
    private const float k_brisk = 12;                   // the speed from which on players look ahead, and not at the vehicle
    private const float k_nearWheels = 1.1f;            // from the vehicle's middle
    private const float k_ears = 1.15f;                 // above the mascot's middle
    private const float k_freedom = 5;                  // units by which the mascot of a fast vehicle may be higher, as in a jump

    /// <summary>The place nearest to the wanted one from which all of it can be seen.</summary>
    /// <param name="place">How far the vehicle should be left of the camera, below it and away from it.</param>
    /// <param name="followed">The height of the followed point, which is behind a vehicle that drives up or down.</param>
    /// <param name="halfWidth">Of the picture, one unit ahead.</param>
    /// <param name="turn">As in <see cref="LookAhead.Turn"/>.</param>
    public static Vector3 Fit(TruckController truck, Vector3 place, float followed, float halfWidth, float turn)
    {
        if (truck.IsDead || Game.Course is not { HasRaceStarted: true }) return place;      // at the start, it still drops onto its wheels
        float slowness = 1 - Math.Clamp(truck.RigidBodyNear.Velocity.X / k_brisk, 0, 1);
        float foot = FindFoot(truck) - followed, head = (truck.PlaceOfMascot?.Y ?? truck.PlayerHeight) + k_ears - followed;
        float half = halfWidth / truck.World.Screen.Aspect, down = float.DegreesToRadians(MainCamera.RaceView.X);
        float below = MathF.Tan(MathF.Atan((k_foot - k_slowFoot * slowness) * half) + down), above = MathF.Tan(MathF.Atan(k_head * half) - down);
        // The more the camera looks ahead, the further from the vehicle it stands.
        float aside = MathF.Atan(place.X / place.Z), stretch = MathF.Cos(aside) / MathF.Cos(float.DegreesToRadians(turn) - aside);
        place.Z = MathF.Max(place.Z, slowness * ((head - foot + k_nearWheels * below) / (above + below)) / stretch);
        float depth = place.Z * stretch;
        place.Y = MathF.Max(place.Y, head - depth * above - (1 - slowness) * k_freedom);
        place.Y = MathF.Min(place.Y, foot + (depth - k_nearWheels) * below);
        return place;
    }

    /// <summary>On a slope, some wheels are far below the vehicle's middle.</summary>
    private static float FindFoot(TruckController truck)
    {
        float lowest = truck.PlayerHeight;
        foreach (var axle in truck.m_axles)
            foreach (var side in axle.m_sides) lowest = MathF.Min(lowest, side.m_wheelCollider.Position.Y - axle.m_wheelRadius);
        return lowest;
    }
}
