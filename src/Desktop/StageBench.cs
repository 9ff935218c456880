using System.Collections;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>Races the same way on every machine, again and again, and tells how fluent it was: while all is new, and from then on.</summary>
internal sealed class StageBench : Component
{
    private const float k_seconds = 30;
    private const int k_megabyte = 1 << 20;

    // The game's first scene takes the place of all that isn't kept.
    protected override void OnCreated() => Owner.IsKept = true;

    protected override void OnStarted() => Run(Drive());

    // The game's frames don't depend on the clock, so a gas pedal held down is a recorded run.
    private IEnumerator Drive()
    {
        while (Game.Level is not { IsInRace: true }) yield return null;
        Console.WriteLine($"{World.Screen.Statistics.StartSeconds:F2} s to the first picture, {Machine.SecondsRunning:F2} s to the race");
        World.Input.Feed(Key.Right, true);
        World.Screen.Statistics.Contents.Clear();
        foreach (string half in (string[])["first", "second"])
        {
            World.Screen.Statistics.Reset();
            for (double end = Time.RealNow + k_seconds; Time.RealNow < end;)
            {
                if (Game.ScreenManager.TopScreen?.Owner.Name == Game.k_endOfRunScreenName) RaceAgain();
                yield return null;
            }
            Tell(half, World.Screen.Statistics);
        }
        Console.WriteLine($"What the average picture of this minute consisted of:\n{World.Screen.Statistics.Contents}");
        World.WantsToQuit = true;
    }

    private static void RaceAgain()
    {
        Game.Level!.Reset();
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
    }

    private static void Tell(string half, PictureStatistics pictures) => Console.WriteLine($"""
        The {half} half minute:
          {pictures.PicturesPerSecond:F0} pictures a second
          {pictures.SlowestMilliseconds:F1} ms for the slowest in a hundred
          {pictures.ProcessorMilliseconds:F1} ms of processor time for each
          {pictures.PicturesWithLongWork} pictures with more than 2 ms of the game's work
          {Environment.WorkingSet / k_megabyte} MB of memory
        """);
}
