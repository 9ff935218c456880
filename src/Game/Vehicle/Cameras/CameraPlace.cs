using System.Numerics;

namespace BobbleRally;

/// <summary>
/// Where the race camera should be. It stays near, and steps back only a little with speed, on steep roads and from a flying vehicle: <see cref="LookAhead"/>
/// shows what comes. On a climb the vehicle is lower and nearer to the middle, so that the wall under the road doesn't fill the picture. The camera sinks
/// before a descent and below a jump. When the vehicle falls into a gap, it sinks too, and has it in the middle of the picture.
/// </summary>
internal static class CameraPlace
{
    // What the distance grows by: a share of itself for each unit of speed, and units for each unit of height and of steepness.
    private const float k_speedReach = 0.01f, k_heightReach = 0.36f, k_steepReach = 0.5f, k_mostSteepReach = 2.5f;
    private const float k_ahead = 18, k_steep = 2;          // so far ahead, a difference in height up to the second isn't steep
    // A wider picture is lower: from as near, it would cut off jumps. A taller one is taken from higher up, or the wall under the road would fill it.
    private const float k_usualAspect = 16 / 9f;

    // What the camera's height above the vehicle changes by, for each unit that the road rises or falls ahead.
    private const float k_hillShare = 0.32f, k_mostRise = 2.6f, k_dipShare = 0.25f, k_mostSink = 2;

    // For each unit of speed with which the vehicle comes down, it is a little further away. Otherwise, players would see the place to land only when it
    // is too late to turn the vehicle.
    private const float k_landingReach = 0.22f;
    private const float k_tooLate = 0.35f;                  // to turn it, in seconds before it lands

    // How far left of the picture's middle the vehicle is, in shares of half the width.
    private const float k_place = 0.37f, k_speedPlace = 0.008f, k_mostPlace = 0.58f, k_backPlace = 0.06f;
    private const float k_climbPlace = 0.065f, k_mostClimb = 7;         // less for each unit that the road rises ahead

    // The slower a long vehicle is, the further away and right, so that its rear wheels aren't on the pedal either. At speed, it needs the room ahead.
    private const float k_usualRear = 2.1f, k_rearSide = 3.4f, k_rearDistance = 4, k_fast = 30;

    private const float k_freeHeight = 2, k_mostHeight = 30, k_fallDepth = 2.5f;

    // Before the race, the whole vehicle stands beside the pedal, with ground below its wheels. Long ones have the room for that already.
    private static readonly Vector3 s_forStart = new(-0.6f, -0.4f, 1.3f);

    // Where a bridge falls behind the vehicle, more of what lies behind.
    private static readonly Vector3 s_forShow = new(-2, 0.9f, 2);

    // Where the driver has to brake, the danger must be in the picture early enough, and stay there while the vehicle waits.
    private static readonly Vector3 s_forStop = new(1, 1.4f, 5);

    // What will fall on the road must be in the picture as a whole, below the instruments.
    private static readonly Vector3 s_forLoad = new(0, 1.8f, 6);

    // In a gap, the splash must be in the picture: the followed point stays above the water.
    private static readonly Vector3 s_forFall = new(0, -2, 5);

    /// <summary>How far the vehicle should be left of the picture's middle, below the camera and away from it.</summary>
    /// <param name="followed">The followed point.</param>
    /// <param name="halfWidth">Of the picture, one unit ahead.</param>
    /// <param name="fall">As in <see cref="FallOf"/>.</param>
    /// <param name="spectacle">What the vehicle drives through.</param>
    public static Vector3 Find(TruckController truck, Vector2 followed, float fall, Course.Spectacle? spectacle, LookAhead look, float halfWidth)
    {
        float width = MathF.Max(truck.World.Screen.Aspect / k_usualAspect, 1);
        if (spectacle is { } seen) return new Vector3(seen.Distance * width * halfWidth * seen.Left, seen.Above, seen.Distance * width);
        float reach = 1 + truck.RigidBodyNear.Velocity.Length() * k_speedReach;         // the same all the way around a loop
        float height = HeightOf(truck), rise = RiseAhead(truck);
        float steepness = Math.Clamp((MathF.Abs(rise) - k_steep) * k_steepReach, 0, k_mostSteepReach);
        float descent = IsLanding(truck) ? 0 : Math.Clamp(-truck.RigidBodyNear.Velocity.Y, 0, height);
        float room = RoomBehind(truck);
        float distance = width * (-MainCamera.RaceOffset.Z * reach + height * k_heightReach + steepness + descent * k_landingReach + room * k_rearDistance);
        float above = MainCamera.RaceOffset.Y * reach * Math.Clamp(k_usualAspect / truck.World.Screen.Aspect, 1, 2) + HillShare(rise);
        float left = distance * halfWidth * (PlaceOf(truck) - Math.Clamp(rise, 0, k_mostClimb) * k_climbPlace);
        var extra = ExtraFor(truck);
        // Right of the middle, a short vehicle would be seen from far behind.
        left = MathF.Max(left + extra.X, 0) - room * k_rearSide;
        var place = WholeVehicle.Fit(truck, new Vector3(left, above + extra.Y, distance + extra.Z), followed.Y, halfWidth, look);
        return place with { X = left * (1 - fall) } + s_forFall * fall;
    }

    /// <summary>As in <see cref="Course.SpectacleAt"/>, for a vehicle that still drives.</summary>
    public static Course.Spectacle? SpectacleOf(TruckController truck, Vector2 place) =>
        truck.IsDead ? null : Game.Course?.SpectacleAt(place, truck.IsPlayer);

    /// <summary>Above the track: in a jump, and in a loop.</summary>
    public static float HeightOf(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return Math.Clamp(truck.PlayerHeight - line.HeightAt(truck.PlayerPosition) - k_freeHeight, 0, k_mostHeight);
    }

    /// <summary>It is still in the air, but whatever the player does now comes too late.</summary>
    public static bool IsLanding(TruckController truck) =>
        !truck.AreWheelsGrounded && Game.Course?.Line is { } line && Jump.SecondsLeft(truck, line) < k_tooLate;

    /// <summary>How far a vehicle has fallen into a gap, from 0 to 1 for deep below its edges.</summary>
    public static float FallOf(TruckController truck)
    {
        if (Game.Course is not { } course || course.WaterAt(truck.PlayerPosition) == null || truck is { AreWheelsGrounded: true, IsDead: false }) return 0;
        return Math.Clamp((course.Line.HeightAt(truck.PlayerPosition) - truck.PlayerHeight) / k_fallDepth, 0, 1);
    }

    /// <summary>In the air, the same pedal turns the vehicle.</summary>
    public static bool Brakes(TruckController truck) => truck.IsBraking && HeightOf(truck) == 0;

    /// <summary>The driver has to brake for something, now or soon: at full speed, it would be too late to turn to it when it is in sight.</summary>
    public static bool IsBeforeStop(TruckController truck)
    {
        if (Game.Course is not { } course) return false;
        float x = truck.PlayerPosition, soon = x + MathF.Max(truck.RigidBodyNear.Velocity.X, 0) * LookAhead.k_secondsAhead;
        return (course.StopAfter(x) ?? course.StopAfter(soon)) != null;
    }

    private static float RiseAhead(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return line.HeightAt(truck.PlayerPosition + k_ahead) - line.HeightAt(truck.PlayerPosition);
    }

    private static float HillShare(float rise) => rise > 0 ? MathF.Min(rise * k_hillShare, k_mostRise) : MathF.Max(rise * k_dipShare, -k_mostSink);

    /// <summary>A driver who reverses wants to see where to. A loop leads back for only a moment, and the whole land would swing to and fro.</summary>
    private static float PlaceOf(TruckController truck)
    {
        float speed = truck.RigidBodyNear.Velocity.X;
        if (speed > 0) return MathF.Min(k_place + speed * k_speedPlace, k_mostPlace);
        return truck.DrivesUpright ? MathF.Max(k_place + speed * k_backPlace, 0) : k_place;
    }

    /// <summary>Units by which the rear wheels are further back than those of other vehicles, as far as that matters now.</summary>
    private static float RoomBehind(TruckController truck)
    {
        var last = truck.m_axles[^1];
        float slowness = Brakes(truck) ? 1 : 1 - MathF.Min(MathF.Abs(truck.RigidBodyNear.Velocity.X) / k_fast, 1);
        return MathF.Max(last.m_wheelRadius - last.Mount - k_usualRear, 0) * slowness;
    }

    private static Vector3 ExtraFor(TruckController truck) => Game.Course is not { } course ? Vector3.Zero
        : IsBeforeStop(truck) ? s_forStop
        : course.HasLoadOverhead(truck.PlayerPosition) ? s_forLoad
        : course.HasShowBehind(truck.PlayerPosition) ? s_forShow
        : !course.HasRaceStarted ? s_forStart * (1 - MathF.Min(RoomBehind(truck), 1))
        : Vector3.Zero;
}
