// The program: it reads what the player asks for, makes a world of this game and shows it.
using System.Globalization;
using BobbleRally;
using BobbleRally.Desktop;
using Engine;

// Saved and logged numbers look the same on every machine; only what a person reads is formatted for their language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    var options = Options.Read(args);
    using var world = new World(options.World);
    using var visit = world.Enter();
    (BraskCore.IsDeviceTV, BraskCore.IsDevelopmentBuild) = (options.IsForTV, options.IsForDevelopers);
    GameScenes.AddTo(world);
    Start(world, options.Scene);
    if (options.IsHeadless) Headless.Run(world);
    else Show(world, options);
    return 0;
}
catch (OptionException error) { return Complain(error, 2); }
catch (NoDisplayException error) { return Complain(error, 1); }

static void Start(World world, string scene)
{
    if (!world.Scenes.Names.Contains(scene))
        throw new OptionException($"There is no scene \"{scene}\". There are {string.Join(", ", world.Scenes.Names)}.");
    world.Scenes.Load(scene);
}

static void Show(World world, Options options)
{
    using var window = new Window(world, options.Window);
    using var speakers = options.IsMuted ? null : new Speakers(world);
    window.Run();
}

static int Complain(Exception error, int exitCode)
{
    Console.Error.WriteLine(error.Message);
    return exitCode;
}
