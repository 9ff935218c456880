// Measures how fast the game is and sets it beside what it is meant to be. "./test --bench" runs it; nothing fails here, for a
// busy machine would make it lie.
using System.Globalization;
using BobbleRally.Bench;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["online"])
{
    Print(OnlinePlayers.Measure().Concat(LargeBoards.Measure()));
    return;
}
if (args is ["loading"])
{
    Print(StageLoading.Measure());
    return;
}
if (args is ["game"])
{
    Print(PlayersGame.Measure());
    return;
}
if (args is [OnlinePlayers.k_onlookers, var service])
{
    Console.WriteLine(OnlinePlayers.Onlook(new Uri(service)).Result);
    return;
}
if (args is [var what, var stage])
{
    Races.Run(what, stage);
    return;
}
Console.WriteLine($"{"",-66}{"measured",12}   meant to be");
foreach (var measure in (Func<IEnumerable<Row>>[])[PlayersGame.Measure, Frames.Measure, HeadlessDrives.Measure, Races.Measure, StageLoading.Measure, Pictures.Measure, OnlinePlayers.Measure, LargeBoards.Measure])
    Print(measure());

static void Print(IEnumerable<Row> rows)
{
    foreach (var row in rows) Console.WriteLine($"{row.What,-66}{row.Measured,12}   {row.Goal}");
}

internal sealed record Row(string What, string Measured, string Goal);
