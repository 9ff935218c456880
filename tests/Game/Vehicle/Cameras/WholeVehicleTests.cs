/*
 * Checks that the camera keeps the vehicle visible from its wheels to the mascot's ears, clear of
 * the display above and of both pedals. One test lets a truck roll back down a climb and sums up
 * the time in which a part is hidden, the other looks once at a truck that has settled on the
 * start line. Both advance a real world frame by frame and then measure through ExtentOf and
 * IsOnPedal. These read Camera.Main and the current world's screen, so the world has to be entered
 * first.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class WholeVehicleTests
{
    private const float k_up = 9, k_patience = 5;           // units up the climb, and seconds to get there
    private const float k_rolls = 4.5f, k_backs = 2;        // seconds
    private const float k_settles = 3, k_ground = 0.04f;    // seconds, and a share of the picture's height
    private const float k_ears = 1.15f;                     // above the mascot's middle
    private const float k_bar = 0.09f;                      // of the picture's height: the display above

    // The pedal's place in a picture of this size, from the lower left corner.
    private static readonly Vector2 s_picture = new(1280, 720), s_pedalFrom = new(20, 20), s_pedalTo = new(136, 132);

    [Theory]
    [InlineData("Forest9", "Vossik", 342)]
    [InlineData("Forest18", "Bouncer", 756)]        // the tallest
    public void Who_gives_up_on_a_climb_and_rolls_back_is_seen_from_wheels_to_ears(string stage, string vehicle, float foot)
    {
        using var race = Race.Prepare(stage, vehicle, [1, 1, 1, 1], quality: 0);
        using var visit = race.World.Enter();
        var truck = race.Truck;
        truck.ResetPosition(foot + k_up, race.Level.Line!.HeightAt(foot + k_up) + truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        // Gas is held for at most five seconds, and for less if the truck gets nine units past the
        // foot of the climb.
        for (float time = 0; time < k_patience && truck.PlayerPosition < foot + k_up; time += World.FrameSeconds) Press(gas: true, brake: false);
        float unseen = 0;
        for (float time = 0; time < k_rolls + k_backs; time += World.FrameSeconds)
        {
            // Without a pedal the truck rolls for 4.5 seconds, then the brake is held for the
            // remaining 2.
            Press(gas: false, brake: time > k_rolls);
            var (lowest, highest) = ExtentOf(truck);
            // Shares count from the top edge: above 1 a wheel is below the picture, under 0.09 the
            // ears are behind the display.
            if (lowest > 1 || highest < k_bar || IsOnPedal(truck)) unseen += World.FrameSeconds;
        }
        Assert.False(truck.IsDead);
        Assert.True(truck.PlayerPosition < foot);
        Assert.Equal(0, unseen, 0.05f);

        void Press(bool gas, bool brake)
        {
            (truck.RightInput, truck.LeftInput) = (gas, brake);
            race.World.Frame();
        }
    }

    [Theory]
    [InlineData("Vossik")]
    [InlineData("Bouncer")]
    [InlineData("BigRig")]          // the longest
    public void On_the_start_line_all_of_it_stands_beside_the_pedal_above_some_ground(string vehicle)
    {
        using var world = new World(Drive.Setup with { Quality = 0 });
        using var visit = world.Enter();
        StartLine.Open(world, "Forest3", vehicle);
        for (float time = 0; time < k_settles; time += World.FrameSeconds) world.Frame();
        var truck = Game.Player.Truck!.TruckController!;
        var (lowest, highest) = ExtentOf(truck);
        Assert.False(Game.Level!.HasRaceStarted);
        // At most 0.96, so that at least 4 percent of the picture remains below the wheels.
        Assert.InRange(lowest, 0, 1 - k_ground);
        Assert.InRange(highest, k_bar, 1);
        Assert.False(IsOnPedal(truck));
    }

    /// <summary>Where the lowest wheel and the mascot's ears are, in shares of the picture's height from above.</summary>
    private static (float Lowest, float Highest) ExtentOf(TruckController truck)
    {
        var camera = Camera.Main!;
        float height = World.Current.Screen.Size.Y;
        // Screen y grows downwards, so the largest value belongs to the wheel whose lower rim is
        // seen lowest.
        float lowest = truck.m_axles.SelectMany(axle => axle.m_sides, (axle, side) => side.m_wheelCollider.Position - new Vector3(0, axle.m_wheelRadius, 0))
            .Max(foot => camera.ToScreen(foot).Y);
        float ears = camera.ToScreen((truck.PlaceOfMascot ?? truck.SeenBody.Position) + new Vector3(0, k_ears, 0)).Y;
        return (lowest / height, ears / height);
    }

    /// <summary>
    /// A wheel covers a pedal if the point of the pedal's rectangle nearest to its middle is closer
    /// than its radius.
    /// </summary>
    private static bool IsOnPedal(TruckController truck) => truck.m_axles.Exists(axle => Array.Exists(axle.m_sides, side =>
    {
        var place = side.m_wheelCollider.Position;
        var middle = OnPicture(place);
        float radius = OnPicture(place + new Vector3(0, axle.m_wheelRadius, 0)).Y - middle.Y;
        // Mirroring lets one rectangle serve both pedals: x = 1200 becomes 80, which is between 20
        // and 136.
        middle.X = MathF.Min(middle.X, s_picture.X - middle.X);         // the gas is at the other side
        return Vector2.Distance(middle, Vector2.Clamp(middle, s_pedalFrom, s_pedalTo)) < radius;
    }));

    /// <summary>
    /// Scales to a picture of 1280 by 720 and turns y upwards: on a screen of 1920 by 1080, the
    /// point (960, 270) becomes (640, 540).
    /// </summary>
    private static Vector2 OnPicture(Vector3 place)
    {
        var seen = Camera.Main!.ToScreen(place);
        var size = World.Current.Screen.Size;
        return new Vector2(seen.X, size.Y - seen.Y) / size * s_picture;
    }
}
