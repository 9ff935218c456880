using System.Diagnostics;
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class StageDrivingTests
{
    public static TheoryData<string> Stages => [.. Drive.Stages];

    [Theory]
    [MemberData(nameof(Stages))]
    public void Who_drives_well_finishes_with_fuel_left_and_who_only_holds_the_gas_needs_luck(string stage)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        int level = Drive.PartsOn(stage);
        int[] parts = [level, level, level, level];
        var drives = Skill.Excellent.Race(stage, vehicle, parts, count: 3);
        Assert.Contains(drives, run => run is { HasFinished: true, Fuel: > 0.08f, Coins: > 100 });
        Assert.Contains(Skill.HoldGas(stage, vehicle, parts, count: 4), run => !run.HasFinished);
    }

    [Fact]
    public void On_a_plainer_processor_a_race_ends_at_the_same_place()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Drives.dll"), "exact", "City3"]) { RedirectStandardOutput = true };
        start.Environment["DOTNET_EnableHWIntrinsic"] = "0";
        using var plainer = Process.Start(start)!;
        Assert.Equal(Ends.Find("City3", Drive.VehiclesOn("City3")[0]), plainer.StandardOutput.ReadToEnd().Trim());
    }
}
