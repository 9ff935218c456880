using Engine;

namespace BobbleRally.Tests;

public sealed class BlurBraskTests
{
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

    [Fact]
    public void The_land_of_a_race_is_sharp()
    {
        using var world = new World(new WorldSetup { Quality = 2 });
        using var visit = world.Enter();
        var camera = world.Create("Camera", MainCamera.Build).Require<Camera>();
        world.Frame();
        Assert.Equal(default, camera.Blur);
    }

    private static BlurBrask AddCamera(World world) => world.Create("Camera", owner =>
    {
        owner.Add<Camera>().Far = 100;
        owner.Add<BlurBrask>();
    }).Require<BlurBrask>();
}
