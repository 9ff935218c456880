// Drives vehicles without a window and prints what they can do.
//   dotnet run --project studio/Drives -- table [vehicle ...]
//   dotnet run --project studio/Drives -- hills [vehicle ...]
//   dotnet run --project studio/Drives -- track Forest1 Vossik ...
//   dotnet run --project studio/Drives -- film Vossik 205 12 4 2     twelve pictures from x = 205 on, four frames apart, at quality 2
//   dotnet run --project studio/Drives -- listen [vehicle ...]       records a race of each into artifacts/
using System.Globalization;
using BobbleRally;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["track", var track, .. var drivers])
{
    foreach (string driver in drivers) PrintTrack(track, driver);
    return 0;
}
if (args is ["film", var star, .. { Length: 4 } numbers])
{
    int[] choice = Array.ConvertAll(numbers, number => int.Parse(number, CultureInfo.InvariantCulture));
    Film.Shoot(star, "artifacts", from: choice[0], count: choice[1], frames: choice[2], quality: choice[3]);
    return 0;
}
string command = args.FirstOrDefault() ?? "table";
string[] all = Drive.Vehicles, vehicles = args.Length > 1 ? args[1..] : all;
if (command is not ("table" or "hills" or "listen") || vehicles.Except(all).Any())
{
    Console.Error.WriteLine($"Say \"table\", \"hills\" or \"listen\", and then any of {string.Join(", ", all)}.");
    return 2;
}
if (command == "table") PrintTable(vehicles);
else if (command == "hills") PrintHills(vehicles);
else foreach (string vehicle in vehicles) Listening.Record(vehicle, tune: "forest", Path.Combine(Directory.CreateDirectory("artifacts").FullName, $"{vehicle}.wav"));
return 0;

static void PrintTrack(string track, string vehicle)
{
    var drive = TrackDrive.Run(track, vehicle);
    foreach (var (section, second, speed) in drive.Passed)
        Console.WriteLine($"{section.m_startPos.X,6:F0}  {section.m_type,-11}{second,6:F1} s{speed,6:F1} m/s");
    Console.WriteLine($"{vehicle} {drive}");
    Console.WriteLine($"With the gas held, {vehicle} {TrackDrive.Run(track, vehicle, onlyGas: true)}\n");
}

static void PrintTable(string[] vehicles)
{
    Console.WriteLine("vehicle    top speed   to 10 m/s   reverse   steepest climb   air turn   rest height   nose lift");
    foreach (var row in vehicles.AsParallel().AsOrdered().Select(Measurements.Of))
        Console.WriteLine($"{row.Vehicle,-9}{row.TopSpeed,7:F1} m/s{row.SecondsTo10,10:F2} s{row.ReverseSpeed,6:F1} m/s{row.SteepestClimb,16:F0}°"
            + $"{row.SecondsForAirTurn,9:F2} s{row.RestHeight,14:F2}{row.NoseLift,11:F1}°");
}

static void PrintHills(string[] vehicles)
{
    Console.WriteLine("vehicle    hills   distance   mascot lost   deepest wheel   roughest jolt   in the air");
    var runs = from vehicle in vehicles from seed in Enumerable.Range(1, 4) select (vehicle, seed);
    foreach (var (vehicle, seed, run) in runs.AsParallel().AsOrdered().Select(run => (run.vehicle, run.seed, new Hills((ulong)run.seed).Run(run.vehicle, 60))))
        Console.WriteLine($"{vehicle,-11}{seed,5}{run.Distance,11:F0}{(run.MascotLostAt is { } second ? $"after {second:F0} s" : "no"),14}"
            + $"{run.DeepestWheel,16:F2}{run.RoughestJolt,14:F0}°/s{run.InAir,11:F0} s");
}
