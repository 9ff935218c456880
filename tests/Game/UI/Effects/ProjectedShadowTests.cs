/*
 * Checks how a ProjectedShadow drives the Atmosphere on its own object, with the sun's light in
 * Air and the shadowed area in Shadows. Most checks set the shadow up, run a frame and then read
 * the Atmosphere. The last test reads IsShown instead, as it is about screens and hardware
 * profiles that switch the shadow off.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ProjectedShadowTests
{
    [Fact]
    public void A_borrowed_light_is_given_back_when_shadows_are_drawn_again()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var shadow = world.Create("Light").Add<ProjectedShadow>();
        var light = shadow.Owner.Require<Atmosphere>();
        world.Frame();
        // These two values must come back at the end, so they are taken after a frame has run and
        // before DisableShadow and RenderOnce change the light.
        var air = light.Air;
        var area = light.Shadows;

        shadow.DisableShadow();
        foreach (float intensity in (float[])[2, 3])        // two changes in a row must not overwrite the original light
        {
            // A pitch of 90 turns the light straight down, which makes y = 1 on the way to the
            // sun. As usePosition is true, all three coordinates are fixed, even those that are 0.
            shadow.RenderOnce(Color.White, intensity, new Vector3(90, 0, 0), size: 4, new Vector3(0, 500, 0), usePosition: true);
            world.Frame();
            world.Frame();
            Assert.Equal((intensity, 4), (light.Air.SunPower, light.Shadows.Size));
            Assert.Equal((0, 500, 0), (light.Shadows.X, light.Shadows.Y, light.Shadows.Z));
            Assert.Equal(1, light.Air.ToSun.Y, tolerance: 0.001f);      // the light comes from above
        }
        shadow.EnableShadow();
        world.Frame();
        Assert.Equal((air, area), (light.Air, light.Shadows));
    }

    [Fact]
    public void Its_place_and_its_way_can_be_locked()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var shadow = world.Create("Light").Add<ProjectedShadow>();
        shadow.m_bLockY = true;
        shadow.m_vLockValues = new Vector3(1, 2, 3);
        shadow.m_lockRotation = true;
        world.Frame();
        var area = shadow.Owner.Require<Atmosphere>().Shadows;
        // Only the locked y is taken from m_vLockValues. The null leaves x and z free, although 1
        // and 3 are given for them.
        Assert.Equal((null, 2, null), (area.X, area.Y, area.Z));
        Assert.Equal(1, area.ToSun!.Value.Y, tolerance: 0.001f);
    }

    [Theory]
    [InlineData(1, 1024, "High")]
    [InlineData(2, 2048, "VeryHigh")]
    public void It_is_as_fine_as_the_picture(int quality, int texels, string resolution)
    {
        List<string> log = [];
        using var world = new World(new WorldSetup { Quality = quality, Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        var light = world.Create("Light").Add<ProjectedShadow>().Owner.Require<Atmosphere>();
        world.Frame();
        Assert.Equal(texels, light.Shadows.Texels);
        Assert.Contains(log, line => line.EndsWith($"Projected shadow resolution = {resolution}", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Screens_that_hide_the_race_switch_it_off_and_devices_without_shadows_never_on(bool deviceHasThem)
    {
        using var house = new ScreenHouse(isAnimated: false);
        using var visit = house.World.Enter();
        var shadow = house.World.Create("Light").Add<ProjectedShadow>();
        house.World.Create("Profile", owner =>
        {
            var profile = owner.Add<BraskHardwareProfile>();
            profile.OnAndroid = true;
            profile.ModelMatch = [""];
            profile.RenderShadows = deviceHasThem;
        });
        // The flag is set before the switch, so that the map already hides the race when it opens.
        house.Manager.ScreenCollection!.FindScreen("MapScreen")!.DisableGameRendering = true;
        house.Manager.SwitchTo("MapScreen");
        Assert.False(shadow.IsShown);
        house.Manager.SwitchTo("ShopScreen");
        // On a device without shadows, leaving the map must not bring the shadow back.
        Assert.Equal(deviceHasThem, shadow.IsShown);
    }
}
