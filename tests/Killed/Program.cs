// A game that saves all the time. A test kills it at any moment, and then looks for the last count that it has printed.
using BobbleRally;
using Engine;

using var world = new World(new WorldSetup { DataFolder = args[0], LoadsInBackground = true, Log = (_, _) => { } });
using var visit = world.Enter();
for (int count = BraskPlayerPrefs.GetInt("Count", 0) + 1; ; count++)
{
    BraskPlayerPrefs.SetInt("Count", count);
    BraskPlayerPrefs.SetString($"Stage{count % 200}", new string('x', count % 50));
    world.Frame();
    if (count % 2 == 0) continue;       // this count is saved only by the game itself, now and then
    BraskPlayerPrefs.LocalPrefs.Save(true);
    Console.WriteLine(count);
}
