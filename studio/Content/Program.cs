// For designers. "check" says what to mend in the content folder; "stages" is a table of how three kinds of drivers fare on each stage. After a change of
// tracks or vehicles, record their races anew: studio/Drives -- log. What players get when, and which prices to change for it, says studio/Drives -- careers.
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case [] or ["check"]: return Check();
    case ["stages"]: StageTable.Print(new RaceLog()); return 0;
    default:
        Console.Error.WriteLine("There are two commands: check, stages.");
        return 2;
}

static int Check()
{
    var complaints = ContentCheck.Run(Path.Combine(AppContext.BaseDirectory, "content"));
    complaints.ForEach(Console.Error.WriteLine);
    Console.WriteLine(complaints.Count == 0 ? "The content is sound." : $"{complaints.Count} to mend.");
    return complaints.Count == 0 ? 0 : 1;
}
