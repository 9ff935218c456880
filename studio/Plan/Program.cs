// Draws which folder of src/Game uses which, the lowest first. With two folders it names the files and what they use: "Race Vehicle".
using BobbleRally.Studio;

var plan = HousePlan.Read();
switch (args)
{
    case []:
        Console.Write(plan);
        break;
    case [var from, var to]:
        foreach (string use in plan.UsesOf(from, to)) Console.WriteLine(use);
        break;
    default:
        Console.Error.WriteLine("Nothing for the whole plan, or two folders: Race Vehicle.");
        return 2;
}
return plan.FindCycle().Count == 0 ? 0 : 1;
