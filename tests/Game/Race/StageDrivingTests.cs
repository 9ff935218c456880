/*
 * Lets simulated drivers race the real stages, to check that these can be won, but not without
 * skill. Drive names the stages with their vehicles and the level of parts for each, and the
 * drivers of Skill and LazyHands return how a run ended. The last test compares such an end
 * between two processes.
 */
using System.Diagnostics;
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class StageDrivingTests
{
    public static TheoryData<string> Stages => [.. Drive.Stages];

    // Drivers try one after the other, only until one finishes and another one fails.
    [Theory]
    [MemberData(nameof(Stages))]
    public void Who_drives_well_finishes_with_fuel_left_and_who_only_holds_the_gas_needs_luck(string stage)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        int level = Drive.PartsOn(stage);
        // All four parts have the same level, the one meant for this stage.
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Studio.Race.HandlingOf(vehicle, parts));
        Assert.Contains(Enumerable.Range(1, 3).Select(day => Skill.Excellent.Race(stage, vehicle, parts, power, day)),
            run => run is { HasFinished: true, Fuel: > 0.08f, Coins: > 100 });
        if (LazyHands.IsLesson(stage)) return;
        Assert.Contains(Enumerable.Range(0, 4).Select(wait => Skill.HoldGasAfter(stage, vehicle, parts, wait)), run => !run.HasFinished);
    }

    // Skill must decide races. "studio/Drives -- gas" checks the other stages.
    [Theory]
    [InlineData("Forest3")]
    [InlineData("City5")]
    public void No_lazy_hand_is_enough(string stage) => Assert.Null(LazyHands.FindFault(new Entry(stage, Drive.VehiclesOn(stage)[0])));

    [Theory]
    [InlineData("City5")]
    [InlineData("Forest7")]
    public void Who_trusts_in_swapped_pedals_arrives(string stage)
    {
        var entry = new Entry(stage, Drive.VehiclesOn(stage)[0]);
        // The four days give four different runs, of which one may fail.
        Assert.InRange(Enumerable.Range(1, 4).Count(day => entry.Race(Skill.Swapped, day).HasFinished), 3, 4);
    }

    [Fact]
    public void Parts_of_a_supercharged_vehicle_can_be_better_than_all_others()
    {
        // Without dots, each digit is the level of one part. Dots allow levels of two digits, so
        // 20 is compared with 7 for the first part.
        float SpeedWith(string parts) => Studio.Race.HandlingOf("Vossik", Parts.Read(parts)).ForwardSpeed;
        Assert.True(SpeedWith("20.1.1.1") > SpeedWith("7111"));
    }

    [Fact]
    public void On_a_plainer_processor_a_race_ends_at_the_same_place()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Drives.dll"), "exact", "City3"]) { RedirectStandardOutput = true };
        // The runtime reads this only when it starts, so the race without hardware intrinsics
        // needs a process of its own. This one computes the expected end with them.
        start.Environment["DOTNET_EnableHWIntrinsic"] = "0";
        using var plainer = Process.Start(start)!;
        Assert.Equal(Ends.Find("City3", Drive.VehiclesOn("City3")[0]), plainer.StandardOutput.ReadToEnd().Trim());
    }
}
