/*
 * Checks how the camera moves between home and race, what it shows at home, and how a close-up
 * answers to the hand. SetMainMenuRotation takes it home and StartCameraPan sends it back to the
 * race, a swing that needs about a second of running frames. The tests therefore look at it once
 * on the way and once after the end.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GameCameraTests
{
    [Fact]
    public void It_looks_at_the_vehicle_at_home_and_swings_to_the_race_in_a_second()
    {
        using var game = HeadlessGame.Open();
        var truck = Game.Player.Truck!.TruckController!;
        var camera = Game.GameCamera!;
        // The other two views would move the same camera, so they are switched off and only the
        // swing is measured.
        game.Find<TouchLook>().m_trackTarget = game.Find<HomeView>().IsEnabled = false;
        camera.SetMainMenuRotation();
        var ahead = Vector3.Transform(Vector3.UnitZ, camera.Owner.Pose.Rotation);
        var way = truck.TransformNear!.Position + camera.CameraOffset - camera.Owner.Position;
        // Two directions of length 1 have the product 1 only when they are the same, so the camera
        // looks straight at the offset point by the vehicle.
        Assert.Equal(1, Vector3.Dot(ahead, Vector3.Normalize(way)), 0.0001f);

        var race = Pose.Turn(camera.m_mainCameraGameRotation.X, camera.m_mainCameraGameRotation.Y, camera.m_mainCameraGameRotation.Z);
        camera.StartCameraPan();
        game.Run(0.5);
        Assert.InRange(Quaternion.Dot(race, camera.Owner.LocalRotation), 0, 0.99999f);
        game.Run(0.6);
        Assert.Equal(1, Quaternion.Dot(race, camera.Owner.LocalRotation), 0.00001f);

        camera.StartCameraPan();
        // Going home must end the swing under way; otherwise it would turn the camera on during
        // the next 1.5 s.
        camera.SetMainMenuRotation();       // the player goes home while the camera still moves
        var home = camera.Owner.LocalRotation;
        game.Run(1.5);
        Assert.Equal(home, camera.Owner.LocalRotation);
    }

    [Fact]
    public void It_stands_near_the_vehicle_at_home_and_is_back_at_the_race_within_a_second()
    {
        using var game = HeadlessGame.Open();
        var camera = Game.GameCamera!.Owner;
        game.Run(0.5);
        var race = camera.Position;
        Game.GameCamera!.SetMainMenuRotation();
        game.Run(0.5);
        var vehicle = Game.Player.Truck!.TruckController!.TransformNear!.Position;
        Assert.InRange(Vector3.Distance(camera.Position, vehicle), 5, 11);
        Game.GameCamera!.StartCameraPan();
        game.Run(1.1);
        Assert.Equal(0, Vector3.Distance(race, camera.Position), 0.01f);
    }

    [Fact]
    public void No_ghost_stands_at_home_also_after_the_stage_was_reset_there()
    {
        using var game = HeadlessGame.Open();
        game.LetPlayerIn();
        game.Run(2);
        var level = Game.Level!;
        var ghost = level.OpponentTruckController!.Owner;
        // The reset must not bring the ghost's models back while the camera is at home. They
        // return with the start of the swing, before any frame has run.
        level.Reset();
        game.World.Frame();
        Assert.DoesNotContain(ghost.FindAllBelow<ModelView>(), static part => part.IsEnabled);
        Game.GameCamera!.StartCameraPan();
        Assert.Contains(ghost.FindAllBelow<ModelView>(), static part => part.IsEnabled);
    }

    [Fact]
    public void A_swipe_spins_the_view_of_a_vehicle_within_its_limits_and_the_wheel_brings_it_nearer()
    {
        using var game = HeadlessGame.Open();
        var vehicle = game.World.Create("Vehicle");
        var look = game.World.Create("Close-up", camera => camera.Add<Camera>(), localPose: Pose.At(0, 2, -12)).Add<CollectionLook>();
        look.m_target = vehicle;
        game.World.Input.FeedPointer(new Vector2(640, 100));
        game.Hold(Key.MouseLeft);
        game.World.Frame();
        // The swipe of 600 down is far more than needed, so the view stops at its limit of 80
        // degrees, at a height of 5 * sin 80° = 4.92. The wheel brings the distance from about
        // 12.2 to 5.
        game.World.Input.FeedPointer(new Vector2(740, 700));
        game.World.Input.FeedScroll(1);
        game.World.Frame();
        game.Release(Key.MouseLeft);
        game.Run(1);
        Assert.Equal(5, look.Owner.Position.Length(), 0.001f);
        Assert.Equal(5 * MathF.Sin(float.DegreesToRadians(80)), look.Owner.Position.Y, 0.01f);
        var before = look.Owner.Position;
        game.Run(0.1);
        Assert.NotEqual(before, look.Owner.Position);       // the camera goes on turning after the drag

        // Without its target, the camera must go back to the place where it was made.
        vehicle.Destroy();
        game.World.Frame();
        Assert.Equal(new Vector3(0, 2, -12), look.Owner.Position);
    }
}
