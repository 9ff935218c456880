using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>The same moment in a few pictures, one shortly after the other. Then the window closes.</summary>
internal static class Series
{
    public static IEnumerator Shoot(World world, string file, int pictures, int framesBetween)
    {
        yield return null;
        for (int number = 1; number <= pictures; number++)
        {
            world.Screen.SaveScreenshot($"{file}-{number}.png");
            world.Own<Pace>().Ask(framesBetween);
            for (int frame = 0; frame < framesBetween; frame++) yield return null;
        }
        world.WantsToQuit = true;
    }
}
