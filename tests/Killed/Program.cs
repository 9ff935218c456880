// A game that saves without end, for a test that kills it in the middle. It prints each count that is saved for certain.
using BobbleRally;
using Engine;

using var world = new World(new WorldSetup { DataFolder = args[0], LoadsInBackground = true, Log = (_, _) => { } });
using var visit = world.Enter();
for (int count = BraskPlayerPrefs.GetInt("Count", 0) + 1; ; count++)
{
    BraskPlayerPrefs.SetInt("Count", count);
    BraskPlayerPrefs.SetString($"Stage{count % 200}", new string('x', count % 50));
    world.Frame();
    if (count % 2 == 0) continue;       // the others are saved by the end of a frame alone, now and then
    BraskPlayerPrefs.LocalPrefs.Save(true);
    Console.WriteLine(count);
}
