// Lets simulated drivers play, and tells what came of it: dotnet run -c Release --project studio/Drives -- COMMAND ...
// Commands.cs has them all, and "--help" prints them.
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [] or ["--help" or "-h" or "help"])
{
    Console.WriteLine(Commands.Help);
    return 0;
}
if (Commands.Find(args) is not { } command)
{
    Console.Error.WriteLine($"There is no command \"{args[0]}\". \"--help\" lists them.");
    return 2;
}
Words words;
try { words = command.Read(args); }
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message} It is written: {command.Usage}");
    return 2;
}
return command.Run(words) == 0 ? 0 : 1;
