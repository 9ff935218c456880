// For designers. "check" says what to mend in the content folder; "careers" plays a hundred players' lives through the economy's tables.
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case [] or ["check"]: return Check();
    case ["careers"]:
        Careers.Print(Careers.Play(count: 100));
        return 0;
    default:
        Console.Error.WriteLine("There are two commands: check, careers.");
        return 2;
}

static int Check()
{
    var complaints = ContentCheck.Run(Path.Combine(AppContext.BaseDirectory, "content"));
    complaints.ForEach(Console.Error.WriteLine);
    Console.WriteLine(complaints.Count == 0 ? "The content is sound." : $"{complaints.Count} to mend.");
    return complaints.Count == 0 ? 0 : 1;
}
