/*
 * Checks which air SceneLighting puts into the Atmosphere that stands beside it on one object.
 * Show hands it a mood's air, and running a frame lets it put that air back after a loan. The
 * moods come from the world's data, so a world must be made and entered before they are looked up.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class SceneLightingTests
{
    [Theory]
    [InlineData("ForestHighNoon", false)]
    [InlineData("ForestFireflies", true)]
    [InlineData("CityNeonRain", true)]
    public void Toys_get_light_of_their_own_where_it_is_dark(string mood, bool isDark)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var air = MoodData.Find(world, mood)!.Air;
        var lighting = world.Create("Light").Add<SceneLighting>();
        lighting.Show(air, colours: null);
        var shown = lighting.Owner.Require<Atmosphere>().Air;
        Assert.Equal(isDark, shown.Fill > 0.2f);
        // Sets the two fields that Show may fill in back to their empty values and compares the
        // rest by value.
        Assert.Equal(air, shown with { Fill = 0, ToLandSun = null });
    }

    [Fact]
    public void A_mood_says_how_dark_the_land_is_in_the_evening()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var forest = EnvironmentData.Find(world, "Forest")!;
        var night = MoodData.Find(world, "ForestFullMoon")!;
        Assert.Equal(night.Air.LandSunPower, forest.AirIn(night).LandSunPower);
        // Without a mood the land has its daylight, which must be stronger.
        Assert.True(forest.AirIn(night).LandSunPower < forest.AirIn(null).LandSunPower);
    }

    [Fact]
    public void A_light_borrowed_while_the_game_stands_still_is_taken_back_when_it_goes_on()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var lighting = world.Create("Light").Add<SceneLighting>();
        var light = lighting.Owner.Require<Atmosphere>();
        var own = new Air { SunPower = 3 };
        lighting.Show(own, colours: null);
        world.Time.Scale = 0;
        light.Air = new Air { SunPower = 7 };
        // With the scale at 0 this frame leaves the borrowed 7 alone; the next one, at scale 1,
        // restores the 3.
        world.Frame();
        Assert.Equal(7, light.Air.SunPower);
        world.Time.Scale = 1;
        world.Frame();
        Assert.Equal(3, light.Air.SunPower);
    }
}
