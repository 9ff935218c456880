// For designers. "check" says what to mend in the content folder; "upgrade" tells what the first upgrade is worth; "stages" is a
// table of how three kinds of drivers fare on each stage; "daily 30" prints the races of the next thirty days. After a change of tracks or
// vehicles, record their races anew: studio/Drives -- log. What players get when, and which prices to change for it, says studio/Drives -- careers.
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case [] or ["check"]: return Check();
    case ["upgrade"]: FirstUpgrade.Print(new RaceLog()); return 0;
    case ["stages"]: StageTable.Print(new RaceLog()); return 0;
    case ["daily", var days]:
        DailyPreview.Print(Path.Combine(AppContext.BaseDirectory, "content"), int.Parse(days, CultureInfo.InvariantCulture));
        return 0;
    default:
        Console.Error.WriteLine("There are four commands: check, upgrade, stages, daily.");
        return 2;
}

static int Check()
{
    var complaints = ContentCheck.Run(Path.Combine(AppContext.BaseDirectory, "content"));
    complaints.ForEach(Console.Error.WriteLine);
    Console.WriteLine(complaints.Count == 0 ? "The content is sound." : $"{complaints.Count} to mend.");
    return complaints.Count == 0 ? 0 : 1;
}
