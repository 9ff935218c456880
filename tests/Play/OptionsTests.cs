/*
 * Checks which folder Options.Read gives to a player whose name Windows keeps for a device: "com1"
 * gets a tilde whatever the case of its letters, "Connie" only begins like one and gets none, and
 * "aux" keeps a folder that is already there.
 */
using BobbleRally.Desktop;

namespace BobbleRally.Play;

public sealed class OptionsTests
{
    [Theory]
    [InlineData("Con", false, "Con~")]
    [InlineData("com1", false, "com1~")]
    [InlineData("aux", true, "aux")]
    [InlineData("Connie", false, "Connie")]
    public void A_player_called_like_a_device_of_Windows_has_a_folder_everywhere(string name, bool hasPlayed, string expected)
    {
        Assert.SkipWhen(hasPlayed && OperatingSystem.IsWindows(), "There is no such folder.");
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName, profiles = Path.Combine(data, Options.k_profiles);
        if (hasPlayed) Directory.CreateDirectory(Path.Combine(profiles, name));
        Assert.Equal(Path.Combine(profiles, expected), Options.Read(["--data", data, "--profile", name]).World.DataFolder);
        Directory.Delete(data, recursive: true);
    }
}
