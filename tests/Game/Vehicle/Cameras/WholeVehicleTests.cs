using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class WholeVehicleTests
{
    [Theory]
    [InlineData("Forest9", "Vossik", 342)]
    [InlineData("Forest18", "Bouncer", 756)]        // the tallest
    public void Who_gives_up_on_a_climb_and_rolls_back_is_seen_from_wheels_to_ears(string stage, string vehicle, float foot)
    {
        using var race = Race.Prepare(stage, vehicle, [1, 1, 1, 1], quality: 0);
        using var visit = race.World.Enter();
        var lost = Retreats.Try(race, foot, stalls: true);
        Assert.False(race.Truck.IsDead);
        Assert.True(race.Truck.PlayerPosition < foot);
        Assert.Equal(0, lost.Any, 0.05f);
    }
}
