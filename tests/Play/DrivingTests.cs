/*
 * Checks from outside that held controls move a vehicle and that a repeated drive doesn't depend
 * on the picture rate. The first test steers a headless game through the agent and measures the
 * truck's position before and after. The second starts the separate program Drives at four rates,
 * each on its own virtual screen, and compares the last two lines that each prints.
 */
using System.Diagnostics;
using System.Globalization;

namespace BobbleRally.Play;

public sealed class DrivingTests
{
    [Theory]
    [InlineData("keyboard")]
    [InlineData("gamepad")]
    [InlineData("pointer")]
    public void A_pedal_held_from_outside_drives(string device)
    {
        using var game = GameProcess.WithAgent("--headless --dev --scene ProvingGround", out var agent);
        using var done = agent;
        agent.Ask("Clock", new { step = true });
        string truck = agent.Find("PlayerTruck:TruckController");
        // The start is read only after these frames, so movement before the pedal is pressed
        // doesn't count as driving.
        agent.Wait(frames: 30);
        double start = PlaceOf(agent, truck);
        if (device == "keyboard") agent.Ask("Key", new { key = "Right", phase = "down" });
        if (device == "gamepad") agent.Ask("Axis", new { name = "RightTrigger", value = 1 });
        if (device == "pointer") agent.Point(agent.CentreOf(agent.Find("Gas")), "down");
        agent.Wait(frames: 90);
        // The pedal is never released, as the game ends here anyway. The upper bound also catches
        // a truck that was thrown far away.
        Assert.InRange(PlaceOf(agent, truck), start + 10, start + 100);
    }

    [Fact]
    public void The_same_keys_end_at_the_same_place_however_many_pictures_are_drawn_and_without_a_window()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        int[] rates = [0, 30, 60, 144];
        // Each game needs a screen of its own. On a common one, they would take the focus from each other, and then release the keys.
        VirtualScreen[] screens = [.. rates.Select(_ => new VirtualScreen(320, 180))];
        // The array makes all four start before any output is read, so they run side by side.
        Process[] drives = [.. rates.Zip(screens, (rate, screen) => Repeat("Buggy", rate, screen))];
        // Reading to the end waits for each program. The last two lines are the place and the
        // number of pictures, in the order of the rates.
        string[][] ends = [.. drives.Select(drive => drive.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^2..])];
        Array.ForEach(screens, screen => screen.Dispose());
        // The places are compared as text, so they must agree in every printed digit.
        Assert.Single(ends.Select(end => end[0]).Distinct());
        // The expected counts are two seconds of pictures less one, for example 2 × 30 - 1 = 59,
        // and none at rate 0.
        Assert.Equal(["0 pictures", "59 pictures", "119 pictures", "287 pictures"], ends.Select(end => end[1]));
    }

    private static Process Repeat(string vehicle, int picturesPerSecond, VirtualScreen screen)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Drives.dll");
        var start = new ProcessStartInfo("dotnet", $"\"{program}\" repeat {vehicle} {picturesPerSecond}") { RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = screen.Name;
        return Process.Start(start)!;
    }

    private static double PlaceOf(Agent agent, string truck) =>
        double.Parse(agent.Read(truck, "PlayerPosition"), CultureInfo.InvariantCulture);
}
