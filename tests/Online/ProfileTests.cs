/*
 * Reads command lines through Options and checks which folders come of a profile's name, and which
 * names are refused.
 */
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>Several players on one machine, each with "--profile".</summary>
public sealed class ProfileTests
{
    [Fact]
    public void Each_has_progress_of_their_own_and_all_meet_at_one_service()
    {
        var players = ((string[][])[[], ["--profile", "Ann"], ["--profile", "Ben"]]).Select(words => Options.Read(["--data", "game", .. words])).ToList();
        // Three different data folders, one of them without a profile, but a single shared folder,
        // the full path of "game".
        Assert.Equal(3, players.Select(player => player.World.DataFolder).Distinct().Count());
        Assert.Equal([Path.GetFullPath("game")], players.Select(player => player.SharedFolder).Distinct());
    }

    [Theory]
    [InlineData("../Ann")]
    [InlineData("Ann/..")]
    [InlineData(".")]
    [InlineData("")]
    public void No_name_leads_out_of_the_folder(string name) => Assert.Throws<OptionException>(() => Options.Read(["--profile", name]));
}
