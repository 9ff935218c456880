using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class PedalTests
{
    // Frames in which the foot changes.
    private static readonly int[] s_changes = [7, 19, 20, 46, 61];

    /// <summary>A flip or a landing is decided by when the gas is let go. So nothing stands between the key and the wheels.</summary>
    [Fact]
    public void A_key_moves_the_vehicle_as_early_as_if_somebody_worked_its_pedals_before_the_steps() =>
        Assert.Equal(Drive(withKey: false), Drive(withKey: true));

    private static List<(Vector2 Place, float Angle)> Drive(bool withKey)
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        game.Tap(Key.Right);        // it starts the race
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
