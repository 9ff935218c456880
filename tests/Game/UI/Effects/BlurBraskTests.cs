/*
 * Checks where a camera's depth blur starts and ends, and when it covers the whole picture. Each
 * test puts a blurring camera into a world or a ScreenHouse and reads Camera.Blur only after
 * frames have run. AddCamera gives the bare camera of the first two tests, while the race test
 * takes the one that MainCamera.Build puts together.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class BlurBraskTests
{
    /// <summary>
    /// The blur starts at the subject's depth and ends 5 further on, so 12 gives 12 to 17. The
    /// start is held at 0.5 or more, and the end stops at the camera's Far of 100, so 98 doesn't
    /// give 103.
    /// </summary>
    [Theory]
    [InlineData(12, 12, 17)]
    [InlineData(-3, 0.5f, 5.5f)]         // behind the camera, so the focus is as near as possible
    [InlineData(98, 98, 100)]            // beyond the end of the view
    public void It_begins_behind_what_is_in_focus(float subject, float start, float end)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var blur = AddCamera(world);
        blur.m_focusTransform = world.Create("Subject");
        blur.m_focusTransform.Position = new(4, 2, subject);
        world.Frame();
        Assert.Equal((start, end), (blur.Owner.Require<Camera>().Blur.Start, blur.Owner.Require<Camera>().Blur.End));
    }

    [Fact]
    public void Behind_a_popup_nothing_is_sharp_until_it_closes()
    {
        using var house = new ScreenHouse(isAnimated: false);
        using var visit = house.World.Enter();
        var camera = AddCamera(house.World).Owner.Require<Camera>();
        house.Run(1);
        Assert.Equal(0, camera.Blur.Whole);
        var popup = house.Manager.OpenPopup("ConfirmationPopup")!;
        house.Run(1);
        Assert.Equal(1, camera.Blur.Whole, tolerance: 0.01f);
        house.Manager.ClosePopup(popup);
        house.Run(1);
        Assert.Equal(0, camera.Blur.Whole);         // exactly 0, as even the smallest blur would cost time
    }

    [Theory]
    [InlineData(0)]
    [InlineData(32)]
    public void In_a_race_the_road_is_sharp_wherever_the_camera_looks(float turn)
    {
        using var world = new World(new WorldSetup { Quality = 2 });
        using var visit = world.Enter();
        var camera = world.Create("Camera", MainCamera.Build);
        camera.Position = new(60, 5, -20);
        camera.LocalRotation = Pose.Turn(5, turn);
        camera.Require<GameCamera>().Subject = world.Create("Vehicle");
        camera.Require<GameCamera>().Subject!.Position = new(55, 1, -4);
        world.Frame();
        var blur = camera.Require<Camera>().Blur;
        Assert.Equal(Vector3.UnitZ, blur.Way);
        // Start counts along z from the camera at z = -20, so subtracting 20 turns it into a place
        // in the world: 26 to 30 becomes 6 to 10.
        Assert.InRange(blur.Start - 20, 6, 10);         // the road's far side
    }

    private static BlurBrask AddCamera(World world) => world.Create("Camera", owner =>
    {
        owner.Add<Camera>().Far = 100;
        owner.Add<BlurBrask>();
    }).Require<BlurBrask>();
}
