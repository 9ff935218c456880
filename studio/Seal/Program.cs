// Seals a Mac application on any system, so that macOS sees that it is whole: dotnet run --project studio/Seal -- "Bobble Rally.app"
// The signature names no developer: that takes one whom Apple knows. With "check" before the folder it looks whether a seal is right.
using BobbleRally.Studio;

switch (args)
{
    case ["check", var folder]:
        var faults = new SealCheck(folder).FindFaults();
        foreach (string fault in faults.Take(10)) Console.WriteLine(fault);
        return faults.Count == 0 ? 0 : 1;
    case [var folder]:
        new Bundle(folder).Seal();
        return 0;
    default:
        Console.Error.WriteLine("Name the folder of one Mac application.");
        return 2;
}
