// Drives vehicles without a window and tells what came of it: dotnet run -c Release --project studio/Drives -- COMMAND ...
// studio/README.md has all commands, and which to run after what change.
using System.Globalization;
using BobbleRally;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string[] names = args is [_, .. var rest] ? rest : [];
switch (args.FirstOrDefault())
{
    case "table" when Choose(Drive.Vehicles, names) is { } vehicles: PrintTable(vehicles); return 0;
    case "hand" when Choose(Drive.Vehicles, names) is { } vehicles: return Hand.Print(vehicles) == 0 ? 0 : 1;
    case "hills" when Choose(Drive.Vehicles, names) is { } vehicles: PrintHills(vehicles); return 0;
    case "listen" when names is ["crash", var course, var second, .. var players]:
        Array.ForEach(players,
            player => Listening.Record(course, player, $"{MakeArtifacts()}/{course}-{player}-crash", float.Parse(second, CultureInfo.InvariantCulture)));
        return 0;
    case "listen" when names is ["visit", var course, var player]:
        Listening.Record(course, player, $"{MakeArtifacts()}/{course}-{player}-visit", goesOn: true);
        return 0;
    case "listen" when names is ["random", var count, var seed]:
        Listening.RecordRandom(int.Parse(count, CultureInfo.InvariantCulture), ulong.Parse(seed, CultureInfo.InvariantCulture), $"{MakeArtifacts()}/random");
        return 0;
    case "listen" when names is ["long", var minutes, var number]:
        LongPlay.Record(int.Parse(minutes, CultureInfo.InvariantCulture), int.Parse(number, CultureInfo.InvariantCulture), $"{MakeArtifacts()}/long-{number}");
        return 0;
    case "listen" when names is [var course, .. var players]: Array.ForEach(players,
        player => Listening.Record(course, player, $"{MakeArtifacts()}/{course}-{player}")); return 0;
    case "motors" when Choose(Drive.Vehicles, names) is { } vehicles: Array.ForEach(vehicles, vehicle => Motor.Record(vehicle, "artifacts/motors")); return 0;
    case "length" when Choose(Drive.Stages, names) is { } stages: Array.ForEach(stages, stage => Lengths.Write(stage, "content/stages")); return 0;
    case "try" when AreKnown(names): return Trial.Print(Entry.Find(names)) == 0 ? 0 : 1;
    case "pieces" when names is [var ground, var tester, var level, .. var pieces]:
        Array.ForEach(pieces, piece => PieceTrial.Print(ground, tester, int.Parse(level, CultureInfo.InvariantCulture), piece));
        return 0;
    case "chance" when names is [var tracks]: ChanceTrial.Print(int.Parse(tracks, CultureInfo.InvariantCulture)); return 0;
    case "feel" when names is ["all"]: return Drive.Stages.Sum(stage => Feel.Print(stage, Drive.VehiclesOn(stage)[0], inShort: true)) == 0 ? 0 : 1;
    case "feel" when names is [var known, .. { Length: > 0 } guests] && Drive.Stages.Contains(known) && Choose(Drive.VehiclesOn(known), guests) != null:
        return guests.Sum(guest => Feel.Print(known, guest, inShort: false)) == 0 ? 0 : 1;
    case "feel" when names is not [] && Choose(Drive.Stages, names) is { } stages:
        return stages.Sum(stage => Feel.Print(stage, Drive.VehiclesOn(stage)[0], inShort: false)) == 0 ? 0 : 1;
    case "flights" when Choose(Drive.Stages, names) is { } stages: CoinLayer.Lay(stages, "content/flights"); return 0;
    case "harvest" when Choose(Drive.Stages, names) is { } stages: Harvest.Print(stages); return 0;
    case "parts" when AreKnown(names): Worth.Print(names); return 0;
    case "compare" when AreKnown(names):
        Comparison.Write([.. names.Intersect(Drive.Stages)], [.. names.Except(Drive.Stages)]);
        return 0;
    case "ladder" when AreKnown(names):
        Ladder.Print([.. names.Intersect(Drive.Stages)], [.. names.Except(Drive.Stages)]);
        return 0;
    case "bake" when names is ["best", .. var some] && Choose(Drive.Stages, some) is { } stages:
        foreach (string stage in stages)
            Console.WriteLine($"{stage}: {new Baker(stage, Drive.VehiclesOn(stage)[0], Drive.PartsOn(stage)).BakeBest("content/ghosts").Time:F1} s");
        return 0;
    case "gas" when AreKnown(names): return LazyHands.Print(Entry.Find(names)) == 0 ? 0 : 1;
    case "mastery" when names is ["best", .. var chosen] && AreKnown(chosen): MasteryTable.Print(Entry.Find(chosen), withBest: true); return 0;
    case "mastery" when AreKnown(names): MasteryTable.Print(Entry.Find(names), withBest: false); return 0;
    case "best" when AreKnown(names): BestDrive.Print(Entry.Find(names)); return 0;
    case BestDrive.k_search when names is [var stage, var vehicle, var levels]: BestDrive.Search(stage, vehicle, levels); return 0;
    case "hostile" when names is { Length: 1 or 2 } && Array.ConvertAll(names, int.Parse) is [var drives, .. var first]:
        return Hostile.Print(drives, first is [var from] ? from : 1) == 0 ? 0 : 1;
    case "lost" when names is [var scene, var victim, var level, .. var hands] && Skill.Find(hands) is { } skill:
        Accidents.Print(scene, victim, int.Parse(level, CultureInfo.InvariantCulture), skill);
        return 0;
    case "stance" when names is [var road, .. var toys]: Array.ForEach(toys, toy => Stance.Print(road, toy)); return 0;
    case "strangers" when AreKnown(names): return Strangers.Print(Entry.Find(names)) == 0 ? 0 : 1;
    case "unwarned" when AreKnown(names): return Unwarned.Print(Entry.Find(names)) == 0 ? 0 : 1;
    case "odds" when names is [var field, var racer, var habit, var count, .. var sets] && Skill.Find(habit) is { } skill:
        Array.ForEach(sets, parts => Odds.Print(field, racer, parts, skill, int.Parse(count, CultureInfo.InvariantCulture)));
        return 0;
    case "bake" when Choose(Drive.Stages, names) is { } stages: Bake(stages); return 0;
    case "daily" when Choose(Drive.Stages, names) is { } stages: new DailyBaker("content/daily").Bake(stages); return 0;
    case "duels" when Choose(Drive.Stages, names) is { } stages: new DuelBaker("content/duels").Bake(stages); return 0;
    case "week" when names is [var players]: DailyWeek.Print(int.Parse(players, CultureInfo.InvariantCulture)); return 0;
    case "log" when AreKnown(names):
        Logbook.Write("studio/Content/races.json", [.. names.Intersect(Drive.Stages)], [.. names.Except(Drive.Stages)]);
        return 0;
    case "careers" when names is [var travellers, var length, .. var chosen]
        && Choose([.. Skill.All.Select(skill => skill.Name)], [.. chosen.Except(["curious", "picky", "loyal"])]) is { } skills:
        int[] seeds = [.. travellers.Split('-').Select(seed => int.Parse(seed, CultureInfo.InvariantCulture))];
        Journeys.Print(seeds.Length > 1 ? seeds[0] : 1, seeds[^1], int.Parse(length, CultureInfo.InvariantCulture), skills, chosen.Contains("curious"),
            refusals: chosen.Contains("loyal") ? int.MaxValue : chosen.Contains("picky") ? 1 : 0);
        return 0;
    case "newcomers" when names is []: return FirstRaces.Print(first: 1) == 0 ? 0 : 1;
    case "newcomers" when names is [var first]: return FirstRaces.Print(int.Parse(first, CultureInfo.InvariantCulture)) == 0 ? 0 : 1;
    case "newcomers" when names is { Length: 2 } && Array.ConvertAll(names, int.Parse) is [var first, var evening]: return Evenings.Print(first, evening) == 0 ? 0 : 1;
    case "newcomers" when names is [var device, var folder, var frames, var quality, .. [] or ["stubborn"]]:
        FirstRaces.Shoot(device, folder, int.Parse(frames, CultureInfo.InvariantCulture), int.Parse(quality, CultureInfo.InvariantCulture),
            names[^1] == "stubborn");
        return 0;
    case "track" when names is [var track, .. var drivers]: Array.ForEach(drivers, driver => PrintTrack(track, driver)); return 0;
    case "pass":
        string[] pupils = [.. Drive.Vehicles.Intersect(names)];
        foreach (string course in names.Except(pupils)) PrintPassed(course, pupils is [] ? Drive.Vehicles : pupils);
        return 0;
    case "parade" when names is [var line, var guest, var look, .. var moods]:
        Parade.Shoot(line, guest, "artifacts/parade", int.Parse(look, CultureInfo.InvariantCulture), moods);
        return 0;
    case "repeat" when names is [var again, var rate]: Repeat(again, int.Parse(rate, CultureInfo.InvariantCulture)); return 0;
    case "exact" when Choose(Drive.Stages, names) is { } stages: Ends.Print(stages); return 0;
    case "moments" when names is [var quality, .. var shown] && Choose(Drive.Stages, shown) is { } stages:
        Array.ForEach(stages, stage => Moments.Shoot(stage, "artifacts/moments", count: 8, int.Parse(quality, CultureInfo.InvariantCulture)));
        return 0;
    case "tour" when names is [var pause, var look, .. var seen] && Choose(Drive.Stages, seen) is { } stages:
        Array.ForEach(stages,
            stage => Tour.Shoot(stage, "artifacts/tours", int.Parse(pause, CultureInfo.InvariantCulture), int.Parse(look, CultureInfo.InvariantCulture)));
        return 0;
    case "blows" when names is [var yard, var faller, .. { Length: 2 } choice]:
        Blows.Shoot(yard, faller, "artifacts/blows", int.Parse(choice[0], CultureInfo.InvariantCulture), int.Parse(choice[1], CultureInfo.InvariantCulture));
        return 0;
    case "landings" when names is [var field, .. { Length: 2 } choice]:
        Landings.Shoot(field, "artifacts/landings", int.Parse(choice[0], CultureInfo.InvariantCulture), int.Parse(choice[1], CultureInfo.InvariantCulture));
        return 0;
    case "wrecks" when names is [var site, .. { Length: 4 } wanted] && Array.ConvertAll(wanted, int.Parse) is [var x, var face, var pictures, var look]:
        Wrecks.Shoot(site, "artifacts/wrecks", x, face, pictures, look);
        return 0;
    case "effects" when names is [var spot, var x, var look, .. var effects]:
        EffectFilm.Shoot(spot, int.Parse(x, CultureInfo.InvariantCulture), int.Parse(look, CultureInfo.InvariantCulture), "artifacts/effects", effects);
        return 0;
    case "mishaps" when names is { Length: 3 } && Array.ConvertAll(names, int.Parse) is [var first, var last, var look]:
        for (int number = first; number <= last; number++) Mishaps.Shoot(number, "artifacts/mishaps", look);
        return 0;
    case "glimpses" when names is { Length: 3 } && Array.ConvertAll(names, int.Parse) is [var first, var last, var look]:
        for (int number = first; number <= last; number++) Glimpses.Shoot(number, "artifacts/glimpses", look);
        return 0;
    case "duel" when names is [var folder, var rounds, var quality, .. var service]:
        DuelFilm.Shoot(folder, int.Parse(rounds, CultureInfo.InvariantCulture), int.Parse(quality, CultureInfo.InvariantCulture),
            service is [var address] ? new Uri(address) : null);
        return 0;
    case "screens" when names is [var wall, var tongue, var quality, .. var wanted] && Enum.TryParse(tongue, ignoreCase: true, out LanguageCode language):
        Album.Shoot(wall, language, int.Parse(quality, CultureInfo.InvariantCulture), wanted);
        return 0;
    case "braking" when Choose(Drive.VehiclesInOrder, names) is { } vehicles: Array.ForEach(vehicles, Braking.Print); return 0;
    case "retreats" when AreKnown(names): return Retreats.Print(Entry.Find(names)) == 0 ? 0 : 1;
    case "sight" when Choose(Drive.VehiclesInOrder, names) is { } vehicles: PrintSight(vehicles); return 0;
    case "cost" when names is [var quality, .. var driven] && Choose(Drive.Stages, driven) is { } stages:
        foreach (string stage in stages) Console.WriteLine($"{stage,-10}{Costs.Measure(stage, int.Parse(quality, CultureInfo.InvariantCulture)),8:F1} ms");
        return 0;
    case "film" when names is [var place, var star, .. { Length: 4 } numbers]: Shoot(place, star, Array.ConvertAll(numbers, int.Parse)); return 0;
}
Console.Error.WriteLine($"Say \"table\" or \"hills\", and then any of {string.Join(", ", Drive.Vehicles)}; "
    + $"or \"try\" or \"bake\", and then any of {string.Join(", ", Drive.Stages)}. Program.cs tells the rest.");
return 2;

// Stages and vehicles.
static bool AreKnown(string[] names) => Choose([.. Drive.Stages, .. Drive.Vehicles], names) != null;

static string[]? Choose(string[] all, string[] names) => names is [] ? all : names.Except(all).Any() ? null : names;

static string MakeArtifacts() => Directory.CreateDirectory("artifacts").FullName;

static void Shoot(string place, string star, int[] choice)
{
    if (!Film.Shoot(place, star, $"artifacts/{place}-{star}", from: choice[0], count: choice[1], frames: choice[2], quality: choice[3]))
        Console.WriteLine($"The driver doesn't come as far as {choice[0]}.");
}

static void Repeat(string vehicle, int picturesPerSecond)
{
    var drive = KeyDrive.Repeat(vehicle, picturesPerSecond);
    Console.WriteLine($"{drive.End}\n{drive.Pictures} pictures");
}

static void Bake(string[] stages)
{
    foreach (string stage in stages)
        foreach (var ghost in new Baker(stage, Drive.VehiclesOn(stage)[0], parts: Drive.PartsOn(stage)).Bake("content/ghosts"))
            Console.WriteLine($"{stage}: {ghost.Distance} m in {ghost.Time:F1} s, {ghost.End}");
}

static void PrintTrack(string track, string vehicle)
{
    var drive = TrackDrive.Run(track, vehicle);
    foreach (var (section, second, speed) in drive.Passed)
        Console.WriteLine($"{section.m_origin.Number,3} {section.m_origin.Piece,-18}{section.m_startPos.X,7:F0}  {section.m_type,-11}{second,6:F1} s{speed,6:F1} m/s");
    Console.WriteLine($"{vehicle} {drive}");
    Console.WriteLine($"With the gas held, {vehicle} {TrackDrive.Run(track, vehicle, onlyGas: true)}");
    const int Drivers = 12;
    Console.WriteLine($"Of {Drivers}: {string.Join(", ", Skill.All.Select(skill => $"{TrackDrive.CountFinished(track, vehicle, skill, Drivers)} {skill.Name}"))}\n");
}

static void PrintPassed(string track, string[] vehicles)
{
    const int Drivers = 12;
    Console.WriteLine($"{track,-14}{"gas held",10}{string.Concat(Skill.All.Select(skill => $"{skill.Name,10}"))}   median of the ordinary, and who stays where");
    foreach (string vehicle in vehicles)
    {
        var drives = ((Skill?[])[null, .. Skill.All]).Select(skill => TrackDrive.RunAll(track, vehicle, skill, Drivers)).ToList();
        var lost = drives.SelectMany(all => all).Where(drive => !drive.HasFinished)
            .GroupBy(drive => $"{(drive.IsDead ? "died" : "stuck")} at {drive.Distance:F0}");
        Console.WriteLine($"{vehicle,-14}{string.Concat(drives.Select(all => $"{all.Count(drive => drive.HasFinished),10}"))}"
            + $"{drives[2].Select(drive => drive.Seconds).Order().ElementAt(Drivers / 2),8:F1} s   {string.Join(", ", lost.Select(place => $"{place.Count()} {place.Key}"))}");
    }
    Console.WriteLine();
}

static void PrintTable(string[] vehicles)
{
    Console.WriteLine("vehicle    top speed   to 10 m/s   in 10 s   and to 0   reverse   steepest climb   air turn   rest height   nose lift   drift in air   rebound   to fall 10 m   shoves");
    foreach (var row in vehicles.AsParallel().AsOrdered().Select(vehicle => Measurements.Of(vehicle)))
        Console.WriteLine($"{row.Vehicle,-11}{row.TopSpeed,5:F1} m/s{row.SecondsTo10,10:F2} s{row.MetresIn10Seconds,8:F0} m{row.SecondsToStop,9:F2} s{row.ReverseSpeed,6:F1} m/s{row.SteepestClimb,16:F0}°"
            + $"{row.SecondsForAirTurn,9:F2} s{row.RestHeight,14:F2}{row.NoseLift,11:F1}°{row.Drift,12:F0}°/s{row.Rebound,8:F2} m{row.SecondsToFall,14:F2} s{row.Shove,7:F1} m");
}

static void PrintSight(string[] vehicles)
{
    Console.WriteLine("vehicle     stage       speed      sees   worst tenth   size   smallest tenth   wall   worst tenth   landing seen   latest   wheels cut off");
    Array.ForEach(vehicles, Sight.Print);
}

static void PrintHills(string[] vehicles)
{
    Console.WriteLine("vehicle    hills   distance   mascot lost   deepest wheel   roughest jolt   in the air");
    var runs = from vehicle in vehicles from seed in Enumerable.Range(1, 4) select (vehicle, seed);
    foreach (var (vehicle, seed, run) in runs.AsParallel().AsOrdered().Select(run => (run.vehicle, run.seed, new Hills((ulong)run.seed).Run(run.vehicle, 60))))
        Console.WriteLine($"{vehicle,-11}{seed,5}{run.Distance,11:F0}{(run.MascotLostAt is { } second ? $"after {second:F0} s" : "no"),14}"
            + $"{run.DeepestWheel,16:F2}{run.RoughestJolt,14:F0}°/s{run.InAir,11:F0} s");
}
