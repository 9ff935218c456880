// Races without a window, many at once: to see what a track asks of its drivers, and to record the ghosts that come with it.
//   dotnet run -c Release --project studio/Ghosts -- try [stage ...]
//   dotnet run -c Release --project studio/Ghosts -- bake [stage ...]      after every change of a track or vehicle; writes content/ghosts
using System.Globalization;
using BobbleRally;
using BobbleRally.Studio;
using Engine;

const string Vehicle = Truck.k_defaultTruckType;
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string[] all;
using (var world = new World(Race.Setup)) all = [.. StageInfo.AllNames(world)];
if (args is not ["try" or "bake", .. var stages] || stages.Except(all).Any())
{
    Console.Error.WriteLine($"Say \"try\" or \"bake\", and then any of {string.Join(", ", all)}.");
    return 2;
}
foreach (string stage in stages is [] ? all : stages)
{
    if (args[0] == "try") Trial.Print(stage, Vehicle);
    else
        foreach (var ghost in new Baker(stage, Vehicle, number: Array.IndexOf(all, stage) + 1).Bake("content/ghosts"))
            Console.WriteLine($"{stage}: {ghost.Distance} m in {ghost.Time:F1} s, {ghost.End}");
}
return 0;
