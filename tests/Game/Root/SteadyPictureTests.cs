/*
 * Lets a race run for 5.5 seconds of real time, once driving and once paused, and compares the
 * picture settings before and after.
 */
using System.Diagnostics;
using Engine;

namespace BobbleRally.Tests;

public sealed class SteadyPictureTests
{
    /// <summary>No picture is drawn in these seconds, so the machine looks as slow as can be.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_slow_race_gets_a_simpler_picture_and_a_slow_pause_does_not(bool isPaused)
    {
        using var game = Races.Open(world => world.Screen.HasWindow = true);
        game.Tap(Key.Right);
        Assert.True(Game.Level!.HasRaceStarted);
        if (isPaused) game.Tap(Key.P);
        var before = Look(game.World);
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < TimeSpan.FromSeconds(5.5); Thread.Sleep(100)) game.World.Frame();
        // Paused, the settings must be equal; while driving, at least one of the three must have
        // changed.
        Assert.Equal(isPaused, before == Look(game.World));

        static (int, float, bool) Look(World world) => (world.Quality, world.Screen.ShareOfHeight, world.Screen.HasSmoothEdges);
    }
}
