/*
 * Drives the proving ground with the gas key, once with the vehicle the scene chooses and once
 * with a named one. It then kills the player by breaking the antenna and expects a fresh start.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class ProvingGroundTests
{
    [Theory]
    [InlineData(null)]
    [InlineData("Buggy")]
    public void The_gas_key_drives_the_vehicle_and_a_little_later_the_ghost_and_a_death_begins_anew(string? vehicle)
    {
        using var game = HeadlessGame.Open(ProvingGround.Scene, prepare: world => world.Own<DeveloperStart>().Vehicle = vehicle);
        var player = game.World.FindObject(TruckController.k_playerName)!.Require<TruckController>();
        var ghost = game.World.FindObject(TruckController.k_opponentName)!.Require<TruckController>();
        float start = player.PlayerPosition;
        float ghostStart = ghost.PlayerPosition;
        game.Run(1.5);
        game.Hold(Key.Right);
        game.Run(3);
        Assert.InRange(player.PlayerPosition, start + 10, start + 60);
        // The ghost must have moved, but no further than the player, as it sets off later.
        Assert.InRange(ghost.PlayerPosition - ghostStart, 5, player.PlayerPosition - start);

        game.Release(Key.Right);
        player.ForceAntennaBreak(0);
        game.Run(0.5);
        Assert.True(player.IsDead);
        game.Run(3);
        Assert.False(player.IsDead);
        // The new life begins at the old place with a full tank.
        Assert.Equal(start, player.PlayerPosition, 0.1f);
        Assert.Equal(1, player.FuelLevel);
    }
}
