/*
 * Drives along short tracks and checks what becomes of the coins and fuel on them. Both ways of
 * opening a game replace the track of Forest1 before the world starts. The tests then hold the gas
 * until the vehicle has passed the pickups, and compare the money collected, the effects shown or
 * the events raised. Where a test needs several runs, Level.Reset separates them and has to bring
 * everything on the track back.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class PickupTests
{
    // There are more coins than effects in the pool. So some effects have waited at old places while the camera moved on.
    [Fact]
    public void Sparks_fly_where_a_coin_was()
    {
        // Nineteen coins from 5 to 50 lie 2.5 apart, which the rounding below relies on.
        using var game = Open(new CoinRow(5, 50, 19, Above: 1));
        game.Hold(Key.Right);
        var seen = new HashSet<int>();
        while (Game.Player.Truck!.TruckController!.PlayerPosition < 52)
        {
            game.World.Frame();
            foreach (var component in game.World.FindAll<PickupFX>())
            {
                var effect = (PickupFX)component;
                // Only a burst that has just begun is examined, as its sparks fly apart later. One
                // that started at an old place would already be too far from its effect here.
                if (effect.Type != PoolItem.PoolType.CoinFX || effect.Burst.Count == 0 || effect.Burst.Particles[0].Age > 0.05f) continue;
                // Twice the position is a whole number for each coin, such as 15 for the one at
                // 7.5. The set thus counts a coin once, even if its burst is seen in several
                // frames.
                seen.Add((int)MathF.Round(effect.Owner.Position.X * 2));
                foreach (var spark in effect.Burst.Particles) Assert.InRange(Vector3.Distance(spark.Position, effect.Owner.Position), 0, 1.5f);
            }
        }
        Assert.Equal(19, seen.Count);
    }

    [Fact]
    public void More_coins_than_can_lie_there_at_once_come_in_time()
    {
        using var game = Open(new CoinRow(5, 52, 40, Above: 1));
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 55);
        Assert.Equal(40 * Game.CoinValues[0], Game.Level!.NormalCurrencyCollected);
    }

    /// <summary>After a change in the garage, the track is still the same.</summary>
    [Fact]
    public void Coins_belong_to_the_vehicle_that_collects_them()
    {
        using var game = Open(new CoinRow(20, 40, 3, Above: 1));
        // The track is already loaded at this point, so the coins can't be tied to the vehicle
        // that was there when they were laid out.
        Game.Player.LoadTruck("Micro", saveAsLastLoadedTruck: true);
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 50);
        Assert.Equal((0, 3 * Game.CoinValues[0]), (BalanceOf("Vossik"), BalanceOf("Micro")));

        static int BalanceOf(string vehicle) => Currency.GetBalance(Game.SetLibrary.GetTruck(vehicle)!.CurrencyName);
    }

    [Fact]
    public void A_can_of_fuel_lies_there_again_in_the_next_run()
    {
        using var game = Open(new CoinRow(20, 40, 3, Above: 1), new FuelPlace(40, 1));
        var truck = Game.Player.Truck!.TruckController!;
        int cans = 0;
        // The handler stays attached through Reset, so the count goes on from run to run: one can
        // after the first, two after the second.
        truck.Refuelled += () => cans++;
        for (int run = 1; run <= 2; run++)
        {
            game.Hold(Key.Right);
            game.RunUntil(() => truck.PlayerPosition > 50);
            game.Release(Key.Right);
            Assert.Equal(run, cans);
            Game.Level!.Reset();
        }
    }

    // The magnet depends on the player's choice in the garage, not on the vehicle that drives.
    [Theory]
    [InlineData(true, true, 3)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void A_magnet_draws_coins_that_hang_too_high(bool isAvailable, bool hasMagnet, int collected)
    {
        // The coins hang at 6 instead of 1, out of reach for the vehicle itself. Only the case
        // with both conditions true collects them.
        using var game = Open(new CoinRow(20, 40, 3, Above: 6));
        Game.Player.MagnetAvailable = isAvailable;
        Game.Player.SelectedTruck!.HasCoinMagnet = hasMagnet;
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 55);
        Assert.Equal(collected * Game.CoinValues[0], Game.Level!.NormalCurrencyCollected);
    }

    [Fact]
    public void Coins_of_a_piggy_bank_are_for_who_waits_in_every_run()
    {
        // Prop counts from one: 2 ties the four coins to the second prop, the piggy bank at 50,
        // not to the ball at 30.
        using var game = Races.Open(world => world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections =
            [
                Tracks.Hill(110) with { Coins = [new(44, 54, 4, Above: 1.2f, Prop: 2)],
                    Props = [new(Prop.PropType.Ball, 30), new(Prop.PropType.PiggyBank, 50)] },
                new(LevelSectionType.Checkpoint),
            ],
        }));
        var level = Game.Level!;
        // The order matters: each run without a wait, except the first, follows one in which the
        // coins were won. If Reset left the bank open, the second round would collect something at
        // once.
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal(0, Drive(game, waitsAt: 100));
            level.Reset();
            Assert.Equal(4 * Game.CoinValues[0], Drive(game, waitsAt: 31));
            level.Reset();
        }
    }

    /// <summary>Returns how many coins the player has collected behind the piggy bank.</summary>
    private static int Drive(HeadlessGame game, float waitsAt)
    {
        // Needs a level that has just begun or been reset, since the result is the total of the
        // whole run. It is the worth of the coins, not their number.
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        // With 100, this goes straight on to 80 and the wait is skipped. With 31, it stops just
        // behind the place of the ball.
        game.RunUntil(() => truck.PlayerPosition > MathF.Min(waitsAt, 80));
        if (waitsAt < 80)
        {
            game.Release(Key.Right);
            game.Hold(Key.Left);
            // Left is held only until the vehicle has almost stopped; held longer, it would drive
            // it backwards.
            game.RunUntil(() => truck.RigidBodyNear.Velocity.X < 0.5f);
            game.Release(Key.Left);
            game.Run(3);
            game.Hold(Key.Right);
            game.RunUntil(() => truck.PlayerPosition > 80);
        }
        game.Release(Key.Right);
        return Game.Level!.NormalCurrencyCollected;
    }

    /// <summary>
    /// The hill is flat and 60 long. The tests stop at 55 at the latest, before the checkpoint ends
    /// the race.
    /// </summary>
    private static HeadlessGame Open(CoinRow coins, params FuelPlace[] fuel) => Races.Open(world => world.Resources.Add("tracks/Forest1", new LevelData("")
    {
        Environment = EnvironmentType.Forest,
        Sections = [new(LevelSectionType.Hill) { Curve = [new(0, 0), new(60, 0)], Coins = [coins], Fuel = fuel }, new(LevelSectionType.Checkpoint)],
    }));
}
