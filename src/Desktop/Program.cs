using Engine;

using var world = new World(new WorldSetup());
try
{
    using var window = new Window(world, new WindowSetup { Title = "Bobble Rally" });
    window.Run();
}
catch (NoDisplayException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
return 0;
