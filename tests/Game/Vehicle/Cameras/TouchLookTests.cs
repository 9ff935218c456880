/*
 * Checks the camera that follows the vehicles: whom it chooses, where it stands, how evenly it
 * moves, and what the hand may do with it. Most tests hold the trucks still as kinematic bodies,
 * so that the camera's place can be worked out from theirs. It glides to its place, so the game
 * runs for a second or two before it is measured, except after a restart, where it must be there
 * at once.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class TouchLookTests
{
    private const float k_lane = -3.9f;

    [Theory]
    [InlineData(TouchLook.TrackingMode.TrackPlayer, 9, false, false, false)]
    [InlineData(TouchLook.TrackingMode.TrackOpponent, 1, false, false, true)]
    [InlineData(TouchLook.TrackingMode.TrackLeader, 5, false, false, false)]            // side by side
    [InlineData(TouchLook.TrackingMode.TrackLeader, 9, false, true, true)]
    [InlineData(TouchLook.TrackingMode.TrackLeaderUnlessDead, 9, false, true, false)]
    [InlineData(TouchLook.TrackingMode.TrackPlayerUnlessDead, 1, true, false, true)]
    [InlineData(TouchLook.TrackingMode.TrackOpponent, 9, true, true, false)]            // both are dead, so the last choice stays
    public void The_mode_chooses_the_vehicle(TouchLook.TrackingMode mode, float ghostX, bool isPlayerDead, bool isGhostDead, bool followsGhost)
    {
        using var game = HeadlessGame.Open();
        var player = game.AddVehicle(5);
        var ghost = game.AddVehicle(ghostX, TruckController.k_opponentName);
        foreach (var truck in (TruckController[])[player, ghost]) truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        game.World.Frame();
        if (isPlayerDead) player.ForceAntennaBreak(0);
        if (isGhostDead) ghost.ForceAntennaBreak(0);
        game.Run(0.1);
        var look = game.Find<TouchLook>();
        look.m_trackingMode = mode;
        look.m_breath = null;
        game.Run(2);
        // Taking the offset away from the camera's place gives the place it follows. A dead ghost
        // is sought at its debris, which need not lie where the ghost stood.
        float followed = look.Owner.Position.X - look.m_cameraOffset.X, ghostPlace = isGhostDead ? ghost.DebrisGroundDetectors[0].Owner.Position.X : ghostX;
        // The nearer of the two places shows who is followed. Side by side at 5 there is no
        // difference to see, so that case only has to run.
        if (ghostX != 5) Assert.Equal(followsGhost, MathF.Abs(followed - ghostPlace) < MathF.Abs(followed - 5));
    }

    [Fact]
    public void It_stands_at_its_offset_beside_either_lane_and_stays_above_a_pit()
    {
        using var game = HeadlessGame.Open();
        var look = game.Find<TouchLook>();
        look.m_breath = null;
        var truck = game.AddVehicle();
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        foreach (float lane in (float[])[k_lane, -k_lane])
        {
            truck.Owner.Position = new Vector3(0, 0, lane);
            game.Run(1);
            var vehicle = truck.m_artShell!.Position;
            // The lane is replaced by the same one for both places of the truck: the camera
            // follows along the road and in height, but not across to the other lane.
            Assert.Equal(0, Vector3.Distance(look.Owner.Position, vehicle with { Z = k_lane } + look.m_cameraOffset), 0.05f);
        }
        // The ground now lies at 4 while the truck stays far below it. The camera may follow only
        // m_maxHillPenetration deep under the ground, and its offset comes on top of that.
        game.World.Create("Course").Add<TestCourse>().Ground.Add(new CurveKey(0, 4));
        game.Run(2);
        Assert.Equal(4 - look.m_maxHillPenetration + look.m_cameraOffset.Y, look.Owner.Position.Y, 0.05f);
    }

    [Fact]
    public void Who_falls_into_a_gap_stays_in_the_picture()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        var course = game.World.Create("Course").Add<TestCourse>();
        course.Ground.Add(new CurveKey(0, 0));
        course.Water = -8;
        // The truck hangs at -7, between the ground at 0 and the water at -8, so the camera must
        // look down far enough to keep it in the picture.
        truck.Owner.Position = new Vector3(0, -7, k_lane);
        game.Run(2);
        var seen = Camera.Main!.ToScreen(truck.m_artShell!.Position);
        Assert.InRange(seen.Y / game.World.Screen.Size.Y, 0.2f, 0.95f);
    }

    [Fact]
    public void A_steady_drive_moves_the_camera_evenly_and_a_restart_takes_it_along_at_once()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var camera = game.Find<TouchLook>().Owner;
        truck.RightInput = true;
        // Eight seconds of gas bring the truck to a steady speed; while it still gains speed, the
        // steps of the camera would differ for that reason alone.
        game.Run(8);
        var ways = new List<float>();
        for (int i = 0; i < 30; i++)
        {
            float before = camera.Position.X;
            game.World.Frame();
            ways.Add(camera.Position.X - before);
        }
        Assert.InRange(ways.Max() - ways.Min(), 0, 0.01f);

        truck.Drop(5);
        game.World.Frame();
        // The truck has jumped back a long way, and after a single frame the camera must be within
        // 2 of it instead of gliding there.
        Assert.InRange(camera.Position.X - truck.PlayerPosition, -2, 2);
    }

    [Theory]
    [InlineData(1920, 1080, 0.5625f)]
    [InlineData(1024, 768, 0.7286f)]        // the formats of old tablets
    [InlineData(960, 640, 0.6607f)]
    public void Screens_of_every_shape_are_as_wide(int width, int height, float ratio) =>
        Assert.Equal(ratio, TouchLook.RatioOf(new Vector2(width, height)), 0.0001f);

    [Fact]
    public void The_hand_turns_moves_and_zooms_the_view_only_where_that_is_allowed()
    {
        using var game = HeadlessGame.Open();
        var look = game.Find<TouchLook>();
        // With tracking off, only the hand can move the camera. The first two drags must do
        // nothing, as turning and moving are not yet allowed.
        look.m_trackTarget = false;
        var start = look.Owner.Pose;
        Drag(game, Key.MouseLeft);
        Drag(game, Key.MouseMiddle);
        Assert.Equal(start, look.Owner.Pose);

        look.m_enableRotate = look.m_enableZoom = true;
        // The point the view turns around lies at the focus distance straight ahead. The drag must
        // move the camera while this point stays in place.
        var pivot = start.ToWorld(new Vector3(0, 0, look.m_focusDistance));
        Drag(game, Key.MouseLeft);
        Assert.InRange(Vector3.Distance(start.Position, look.Owner.Position), 0.5f, 20);
        Assert.Equal(0, Vector3.Distance(pivot, look.Owner.Pose.ToWorld(new Vector3(0, 0, look.m_focusDistance))), 0.01f);
        for (int i = 0; i < 30; i++) look.ZoomCamera(100);
        // Thirty strong zooms would go past the point, so the distance must stop at 1.
        Assert.Equal(1, look.m_focusDistance);
    }

    private static void Drag(HeadlessGame game, Key button)
    {
        game.World.Input.FeedPointer(new Vector2(600, 300));
        game.Hold(button);
        // The button goes down at the starting point and a frame passes, so that the next one sees
        // a move of 40 across and 10 down. The last frame lets the release be noticed before
        // another drag begins.
        game.World.Frame();
        game.World.Input.FeedPointer(new Vector2(640, 310));
        game.World.Frame();
        game.Release(button);
        game.World.Frame();
    }
}
