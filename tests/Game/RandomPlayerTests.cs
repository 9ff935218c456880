/*
 * Plays two evenings with random input and checks that the game logs no error and loses nothing
 * the player owns. Both evenings share a data folder, so the second starts from what the first has
 * saved. PressSomething makes one move, mostly gas during a race and mostly clicks elsewhere, and
 * WhatIsOwned takes stock between the evenings.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>Presses random buttons.</summary>
public sealed class RandomPlayerTests
{
    private static readonly Key[] s_keys =
        [Key.Escape, Key.Enter, Key.P, Key.Q, Key.Left, Key.Right, Key.Up, Key.Down, Key.PadA, Key.PadB, Key.PadStart];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_pressed_nothing_breaks_and_nothing_is_lost(int seed)
    {
        // The fixed seed gives the same choices each time, so that a failure can be repeated.
        var random = new Random(seed);
        using var folder = new TestFolder();
        var owned = (Coins: 2000, Gems: 5000, Stars: 0, Vehicles: 1);
        for (int evening = 0; evening < 2; evening++)
        {
            using var game = HeadlessGame.Open(GameScenes.First, new WorldSetup { DataFolder = folder.Path });
            game.Run(2);
            if (evening == 0) Game.Currency.SetBalance("VossikCoins", owned.Coins);
            if (evening == 0) Game.Currency.SetBalance(Currency.k_premium, owned.Gems);
            // On the second evening, this compares what was loaded with the stock at the end of
            // the first.
            Assert.Equal(owned, WhatIsOwned());
            for (int i = 0; i < 50; i++) PressSomething(game, random);
            var now = WhatIsOwned();
            // Coins and gems may be spent, but never below zero. Stars and vehicles can only
            // become more.
            Assert.True(now.Coins >= 0 && now.Gems >= 0 && now.Stars >= owned.Stars && now.Vehicles >= owned.Vehicles);
            Assert.DoesNotContain(game.Log,
                line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
            // At least one run must have been counted by the first evening and two by the second,
            // or the presses would have tested only menus.
            Assert.True(Game.SetLibrary.TotalNumRuns > evening);
            owned = now;
        }
    }

    private static (int Coins, int Gems, int Stars, int Vehicles) WhatIsOwned() =>
        (Currency.GetBalance("VossikCoins"), Currency.GetBalance(Currency.k_premium), Game.SetLibrary.PlayerStarCount, Game.SetLibrary.NumItemsOwned);

    private static void PressSomething(HeadlessGame game, Random random)
    {
        bool drives = Game.ScreenManager.FocusedScreen is UIHudScreen && random.Next(10) < 7;
        var key = drives ? Key.Right : random.GetItems(s_keys, 1)[0];
        // Outside of driving, one move in four is a key and the others are clicks. If nothing can
        // be clicked, only time passes.
        if (drives || random.Next(4) == 0)
        {
            game.Hold(key);
            game.Run(drives ? random.Next(10) : 0.1);
            game.Release(key);
        }
        else if (FindUsable(game.World) is [_, ..] usable) game.Click(usable[random.Next(usable.Count)].Owner);
        game.Run(random.NextDouble());
    }

    private static List<Selectable> FindUsable(World world) =>
        [.. world.FindAll<Selectable>().Cast<Selectable>().Where(selectable => selectable.IsUsable)];
}
