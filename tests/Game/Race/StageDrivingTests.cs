using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class StageDrivingTests
{
    private static readonly Power s_power = new("Vossik");

    public static TheoryData<string> Stages => [.. Drive.Stages];

    [Theory]
    [MemberData(nameof(Stages))]
    public void Who_drives_well_finishes_with_fuel_left_and_who_only_holds_the_gas_needs_luck(string stage)
    {
        var drives = Enumerable.Range(1, 3).Select(seed => Race.Run(stage, "Vossik", 1, race => new Driver(race.Level, race.Truck, s_power, 0.95f, 0.8f, (ulong)seed).Drive));
        Assert.Contains(drives, run => run is { HasFinished: true, Fuel: > 0.08f, Coins: > 100 });
        Assert.Contains(Skill.HoldGas(stage, "Vossik", [1, 1, 1, 1], count: 4), run => !run.HasFinished);
    }
}
