using System.Collections;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>Drives the same run on every machine, and tells how fluent it was.</summary>
internal sealed class StageBench : Component
{
    private const float k_warmUp = 2, k_seconds = 30;

    // The game's first scene takes the place of all that isn't kept.
    protected override void OnCreated() => Owner.IsKept = true;

    protected override void OnStarted() => Run(Drive());

    // The game's frames don't depend on the clock, so a gas pedal held down is a recorded run.
    private IEnumerator Drive()
    {
        while (Game.Level is not { IsInRace: true }) yield return null;
        World.Input.Feed(Key.Right, true);
        yield return Wait.RealSeconds(k_warmUp);
        World.Screen.Statistics.Reset();
        yield return Wait.RealSeconds(k_seconds);
        Tell(World.Screen.Statistics);
        World.WantsToQuit = true;
    }

    private static void Tell(PictureStatistics pictures) => Console.WriteLine($"""
        {pictures.PicturesPerSecond:F0} pictures a second
        {pictures.SlowestMilliseconds:F1} ms for the slowest in a hundred
        {pictures.ProcessorMilliseconds:F1} ms of processor time for each
        """);
}
