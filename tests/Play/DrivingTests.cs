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
        agent.Wait(frames: 30);
        double start = PlaceOf(agent, truck);
        if (device == "keyboard") agent.Ask("Key", new { key = "Right", phase = "down" });
        if (device == "gamepad") agent.Ask("Axis", new { name = "RightTrigger", value = 1 });
        if (device == "pointer") agent.Point(agent.CentreOf(agent.Find("Gas")), "down");
        agent.Wait(frames: 90);
        Assert.InRange(PlaceOf(agent, truck), start + 10, start + 100);
    }

    private static double PlaceOf(Agent agent, string truck) =>
        double.Parse(agent.Read(truck, "PlayerPosition"), CultureInfo.InvariantCulture);
}
