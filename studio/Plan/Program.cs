// Draws which folder of src/Game uses which, the lowest first. With two folders it names the files and what they use: "Race Vehicle". "callers" lists
// members that nobody calls without saying so.
using BobbleRally.Studio;

var plan = HousePlan.Read();
switch (args)
{
    case []:
        Console.Write(plan);
        break;
    case ["callers"]:
        var wrong = Callers.FindWrongMarks();
        wrong.ForEach(Console.WriteLine);
        return wrong.Count == 0 ? 0 : 1;
    case [var from, var to]:
        foreach (string use in plan.UsesOf(from, to)) Console.WriteLine(use);
        break;
    default:
        Console.Error.WriteLine("Nothing for the whole plan, two folders such as \"Race Vehicle\", or \"callers\".");
        return 2;
}
return plan.FindCycle().Count == 0 ? 0 : 1;
