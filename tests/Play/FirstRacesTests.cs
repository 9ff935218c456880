using System.Globalization;

namespace BobbleRally.Play;

/// <summary>Plays the first three races as a new player, beginning with an empty data folder.</summary>
public sealed class FirstRacesTests
{
    [Theory]
    [InlineData("mouse")]
    [InlineData("keyboard")]
    [InlineData("gamepad")]
    [InlineData("gamepad", "--tv")]
    public void Each_device_alone_leads_through_three_races(string device, string option = "")
    {
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        using var game = GameProcess.WithAgent($"--headless --seed 1 {option} --data \"{data}\"", out var agent);
        using var done = agent;
        agent.Ask("Clock", new { step = true });
        var player = new Player(agent, device);
        player.Introduce();
        player.Choose("Play");
        for (int race = 1; race <= 3; race++)
        {
            int coins = race == 1 ? 0 : CoinsOf(agent);
            player.Race();
            player.ReadTutorials();
            player.WaitFor("UIEndOfRunScreen");
            Assert.True(CoinsOf(agent) > coins, $"Race {race} brings nothing.");
            // If the player can buy the first upgrade, the yellow button leads to it, unless the next stage has just opened.
            player.Choose(agent.Clickables(below: "").Any(path => path.EndsWith("/Upgrade", StringComparison.Ordinal)) ? "Upgrade" : "Garage");
            agent.Wait(frames: 15);
            player.ReadTutorials();
            player.WaitFor("UIVehicleScreen");
            if (race == 2) BuyFirstUpgrade(agent, player);
            if (race < 3) player.Choose("Race");
        }
        agent.Ask("Quit");
        Assert.Equal(0, game.WaitForEnd());
        // This also finds missing texts, as they are reported as errors.
        Assert.DoesNotContain(game.Errors.Split('\n'), line => line != "" && !line.StartsWith("YOU ARE DEAD", StringComparison.Ordinal));
        Directory.Delete(data, recursive: true);
    }

    private static void BuyFirstUpgrade(Agent agent, Player player)
    {
        int coins = CoinsOf(agent);
        player.Choose("Buy Engine");
        player.WaitFor("UIUpgradePopup");
        player.Choose("Confirm");
        player.WaitFor("UIVehicleScreen");
        agent.Wait(frames: 60);
        player.Choose("OK");            // what upgrades lead to
        agent.Wait(frames: 25);
        Assert.True(CoinsOf(agent) < coins, "The upgrade cost nothing.");
    }

    private static int CoinsOf(Agent agent) =>
        int.Parse(agent.Read(agent.Find("TopBar:UITopBar"), "Coins.Value"), CultureInfo.InvariantCulture);
}
