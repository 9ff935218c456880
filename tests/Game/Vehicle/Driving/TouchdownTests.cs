using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class TouchdownTests
{
    [Theory]
    [InlineData("Vossik")]
    [InlineData("Tank")]        // its last wheels hang above the ground
    public void Dust_streams_behind_a_good_landing_and_ends_with_the_run(string vehicle)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle(vehicle: vehicle);
        truck.EnvironmentType = "Forest";
        game.Run(0.5);
        var band = game.World.FindObject("Band")!.Require<Trail>();
        float worth = 0;
        truck.TouchedDown += value => worth = value;
        truck.Drop(5, ground: 5);
        foreach (var body in truck.AllRigidbodies) body.Velocity = new Vector2(12, 0);
        game.RunUntil(() => worth != 0);
        Assert.InRange(worth, 0.3f, 1);
        game.RunUntil(() => band.IsEmitting);

        truck.ResetPosition(5, truck.m_spawnHeight, isReplay: false);
        for (int frame = 0; frame < 20; frame++)
        {
            game.World.Frame();
            Assert.False(band.IsEmitting);
        }
    }
}
