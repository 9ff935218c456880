namespace BobbleRally.Play;

public sealed class GamepadTests
{
    /// <summary>The first has firmware that is newer than the drawing library; the second, which is plugged in during the drive, is in no list.</summary>
    [Fact]
    public void Any_gamepad_drives_as_soon_as_it_is_plugged_in()
    {
        Assert.SkipUnless(OtherMachine.IsPossible, "The gamepad is a library for Linux that has to be compiled.");
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        string library = Run("like", "pad 050000005e040000130b000022050000 printenv LD_PRELOAD");
        using var screen = new VirtualScreen(640, 360, hasDesktop: true);
        using var game = GameProcess.WithAgent("--mute --dev --scene ProvingGround", out var agent, screen.Name,
            environment: new() { ["PAD"] = folder, ["LD_PRELOAD"] = library });
        using var done = agent;
        string truck = agent.Find("PlayerTruck:TruckController");
        Assert.Equal("False", Gas());
        Run("pad", "hold share");       // a key of keyboards; A would give gas, too
        Assert.Equal("False", Gas());
        Run("pad", "hold gas");
        Assert.Equal("True", Gas());
        Run("pad", "unplug");
        Assert.Equal("False", Gas());
        Run("pad", "plug 03000000341200007856000000010000");
        Assert.Equal("False", Gas());
        Run("pad", "hold gas");
        Assert.Equal("True", Gas());
        Directory.Delete(folder, recursive: true);

        string Gas()
        {
            for (int pictures = 0; pictures < 10; pictures++) agent.Wait(frames: 1);
            return agent.Read(truck, "RightInput");
        }

        string Run(string script, string arguments) => OtherMachine.Run(script, arguments, folder);
    }
}
