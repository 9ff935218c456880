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
