// Measures how fast the game is, and prints it beside the goals. Run it with "./test --bench", or with the name of a part to measure only that.
// It never fails, as results are worse on busy machines. Only "since VERSION" does, which compares.
using System.Globalization;
using BobbleRally.Bench;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [OnlinePlayers.k_onlookers, var service])
{
    Console.WriteLine(OnlinePlayers.Onlook(new Uri(service)).Result);
    return;
}
if (args is [Since.k_name, var version, .. var onStages])
{
    Environment.ExitCode = Since.Holds(version, onStages) ? 0 : 1;
    return;
}
if (args is [var what, var stage])
{
    Races.Run(what, stage);
    return;
}

// Usually, one stage of each world is enough. "races" measures all sixty.
string[] stages = args is ["races"] ? Drive.Stages : ["Forest1", "Canyon13", "City15"];
Part[] parts =
[
    new("game", "The program that ./play starts, seen from outside, on a virtual screen that the processor draws. Starts: the best of several.",
        PlayersGame.Measure),
    new("frames", "The game's frames alone, translated while they run, without a window.", Frames.Measure),
    new("races", "Whole races driven by a program: without a window, then in one where drawing does nothing, so that only the game's own work counts.",
        () => HeadlessDrives.Measure(stages).Concat(Races.Measure(stages))),
    new("loading", "From the press to the first picture of each stage, the better of two rounds.", StageLoading.Measure),
    new("online", "Simulated players ask the online service, which runs as a program of its own.", () => OnlinePlayers.Measure().Concat(LargeBoards.Measure())),
    new("duels", "House players answer many duels at once, in the service without its sockets.", HouseDuels.Measure),
];
foreach (var part in parts)
    if (args.Length == 0 || args[0] == part.Name) part.Print();

internal sealed record Part(string Name, string How, Func<IEnumerable<Row>> Measure)
{
    public void Print()
    {
        Console.WriteLine($"\n{How}\n{"",-66}{"measured",12}   meant to be");
        foreach (var row in Measure()) Console.WriteLine($"{row.What,-66}{row.Measured,12}   {row.Goal}");
    }
}

internal sealed record Row(string What, string Measured, string Goal);
