using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class RigTests
{
    [Fact]
    public void Springs_are_pressed_and_arms_and_shafts_follow_when_wheels_move_under_the_body()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        truck.ResetPosition(5, 9, isReplay: false);
        game.Run(0.5);
        var bar = truck.m_axles[0].m_axleTransform!;
        var anchors = truck.Owner.FindAllBelow<SuspensionRodAnchor>();
        var spring = anchors.First(anchor => anchor.m_bHasVisualMesh && anchor.Owner.Parent == bar).Owner;
        var arm = anchors.First(anchor => !anchor.m_bHasVisualMesh && anchor.Owner.Parent == bar).Owner;
        var shafts = truck.Owner.FindBelow<UnderCarriageController>()!;
        float hanging = spring.LocalScale.Y, shaftHanging = HeightOfFrontEnd(shafts);

        foreach (var side in (TruckController.AxleWheel[])[truck.m_axles[0].m_left, truck.m_axles[0].m_right])
        {
            var wheel = side.m_wheelCollider.Require<Body>();
            wheel.Motion = BodyMotion.Kinematic;
            wheel.Place(wheel.Position + new Vector2(0, 0.25f), 0);
        }
        game.World.Frame();
        Assert.InRange(hanging - spring.LocalScale.Y, 0.2f, 0.5f);
        Assert.Equal(0.25f, HeightOfFrontEnd(shafts) - shaftHanging, 0.05f);
        foreach (var rod in truck.Owner.FindAllBelow<SuspensionRodController>())
        {
            var end = anchors.MinBy(anchor => OffLine(rod.Owner, anchor.Owner))!;
            Assert.Equal(0, OffLine(rod.Owner, end.Owner), 0.01f);
        }
        Assert.True(arm.IsActive);
    }

    [Theory]
    [InlineData(100, 0.02f, 0.94f, 12, 88)]
    [InlineData(-600, 0.05f, 0.5f, 100, 0)]         // too fast to be seen, so it moves by half a link
    public void The_links_of_a_track_run_with_its_wheel(float spin, float seconds, float scroll, float halfway, float wholeWay)
    {
        using var game = HeadlessGame.Open();
        var (track, wheels) = AddTrack(game.World);
        track.m_wheelRigidbody!.AngularVelocity = spin;
        game.World.Frame();
        track.m_scrollSpeedAdjust = 0.03f * seconds / game.World.Time.Delta;
        float before = track.BlendShapeScroll;
        game.World.Frame();
        float step = before - track.BlendShapeScroll;
        Assert.Equal(1 - scroll, step - MathF.Floor(step), 0.001f);

        track.SetBlendShapes(scroll);
        Assert.Equal((halfway, wholeWay), (MathF.Round(track.BlendShapeWeights[0]), MathF.Round(track.BlendShapeWeights[1])));
        wheels[2].LocalPosition += new Vector3(0, 0.3f, 0);
        game.World.Frame();
        var mesh = track.Owner.Require<ModelView>().FindMesh()!;
        Assert.Equal((0, 0.3f), (mesh.Positions[0].Y, mesh.Positions[1].Y));
    }

    [Theory]
    [InlineData(false, -90, "Sharp")]
    [InlineData(true, -90, "Blurred")]
    [InlineData(true, 90, null)]            // the wheel hides it
    public void A_hub_shows_the_look_that_it_should_have_from_where_the_camera_is(bool isBlurred, float turn, string? shown)
    {
        using var game = HeadlessGame.Open();
        var camera = Camera.Main!.Owner;
        var hub = game.World.Create("Hub", hub =>
        {
            hub.Add<WheelHubController>().m_blurOn = isBlurred;
            hub.World.Create("Sharp", hub).Add<WheelHubBlurMesh>();
            hub.World.Create("Blurred", hub).Add<WheelHubBlurMesh>().m_type = WheelHubBlurMesh.BlurType.Blurred;
        }, localPose: new Pose(camera.Pose.ToWorld(new Vector3(0, 0, 10)), Pose.Turn(0, -turn), Vector3.One));
        game.World.Frame();
        Assert.Equal(shown, hub.Children.SingleOrDefault(child => child.IsActive)?.Name);
    }

    [Fact]
    public void The_spokes_of_a_fast_wheel_melt_and_are_sharp_again_when_it_stands()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var hub = truck.m_axles[0].m_right.m_hub!.Owner;
        string[] Seen() => [.. hub.Children.Where(child => child.IsActive).Select(child => child.Name)];
        game.Run(1);
        Assert.Equal(["Sharp"], Seen());
        truck.RightInput = true;
        game.Run(6);
        Assert.Equal(["Blurred"], Seen());
        truck.Drop(5);
        truck.RightInput = false;
        game.Run(1);
        Assert.Equal(["Sharp"], Seen());
    }

    /// <summary>Creates a track of two points, over the first and the third wheel.</summary>
    private static (TankTrackController, SceneObject[]) AddTrack(World world)
    {
        var mesh = new Mesh(2, 0);
        mesh.Positions[0] = new Vector3(2, 0, 0);
        mesh.Positions[1] = Vector3.Zero;
        mesh.Shapes.AddRange([new Vector3[2], new Vector3[2]]);
        var wheels = Enumerable.Range(0, 5).Select(number => world.Create("Wheel", _ => { }, localPose: Pose.At(2 - number, 0))).ToArray();
        var turning = world.Create("Turning").Add<Body>();
        turning.Motion = BodyMotion.Kinematic;
        var track = world.Create("Track", track =>
        {
            track.Add<ModelView>().Mesh = mesh;
            var controller = track.Add<TankTrackController>();
            controller.m_wheels = wheels;
            controller.m_wheelRigidbody = turning;
        });
        return (track.Require<TankTrackController>(), wheels);
    }

    private static float HeightOfFrontEnd(UnderCarriageController shafts)
    {
        var end = new Vector3(float.MinValue);
        shafts.Follow();
        foreach (var point in shafts.Renderer!.FindMesh()!.Positions)
            if (point.X > end.X) end = point;
        return end.Y;
    }

    /// <summary>Returns the distance of a point from the line of the rod.</summary>
    private static float OffLine(SceneObject rod, SceneObject point) =>
        rod.Pose.ToLocal(point.Position) is var place ? new Vector2(place.X, place.Z).Length() : 0;
}
