using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class PedalTests
{
    // The frames in which the gas is pressed or released.
    private static readonly int[] s_changes = [7, 19, 20, 46, 61];

    /// <summary>Flips and landings depend on the exact moment. So the key must reach the wheels without any delay.</summary>
    [Fact]
    public void A_key_moves_the_vehicle_as_early_as_if_somebody_worked_its_pedals_before_the_steps() =>
        Assert.Equal(Drive(withKey: false), Drive(withKey: true));

    [Fact]
    public void Pedals_leave_the_corners_while_keys_drive_and_come_back_to_the_pointer_wherever_it_touches_them()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        var gas = race.m_gasPedal;
        game.Run(0.1);
        Assert.False(gas.IsAside);
        game.Hold(Key.Right);
        game.Run(0.5);
        game.World.Input.FeedPointer(new(600, 300));        // a nudge on the table
        game.Run(0.1);
        Assert.True(gas.IsAside && gas.IsPressed);
        game.Release(Key.Right);
        game.Run(0.1);
        Assert.True(gas.IsAside);
        var place = gas.Owner.Require<Box>().AreaInWindow;
        game.World.Input.FeedPointer(place.Min + new Vector2(4));
        game.Hold(Key.MouseLeft);
        game.Run(0.1);
        Assert.True(Game.Player.Truck!.TruckController!.RightInput && !gas.IsAside);
    }

    private static List<(Vector2 Place, float Angle)> Drive(bool withKey)
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        game.Tap(Key.Right);        // starts the race
        game.World.Find<UIHudScreen>()!.IsEnabled = withKey;
        var way = new List<(Vector2, float)>();
        for (int frame = 0; frame < 80; frame++)
        {
            bool hasGas = s_changes.Count(change => change <= frame) % 2 == 1;
            if (withKey) game.World.Input.Feed(Key.Right, hasGas);
            else truck.RightInput = hasGas;
            game.World.Frame();
            way.AddRange(truck.AllRigidbodies.Select(static body => (body.Position, body.Angle)));
        }
        return way;
    }
}
