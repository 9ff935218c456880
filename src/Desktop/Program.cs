// The program: it reads what the player asks for, makes a world of this game and shows it.
using System.Globalization;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using BobbleRally;
using BobbleRally.Desktop;
using BobbleRally.Drov;
using Engine;

Printer.TakeOver();
// Saved and logged numbers look the same on every machine; only what a person reads is formatted for their language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [ComplaintBox.k_option, var words, var file]) return ComplaintBox.Show(words, file);
var lastLog = new LastLog();
var complaint = new Complaint(lastLog) { HasBox = !args.Contains("--headless") && !args.Contains("--agent") };
if (!IsWhole(args)) return complaint.Make(LastWords.Unpack, 1, isWhole: false);
World? running = null;
AppDomain.CurrentDomain.UnhandledException += EndAbruptly;
try
{
    var options = Options.Read(args);
    string folder = lastLog.Folder = options.World.DataFolder!;
    bool isSeen = false;
    using var saves = new FolderLock(folder, patience: TimeSpan.FromSeconds(10), hasAnswered: () => isSeen = Doorbell.Ring(folder));
    complaint.HasBox &= !isSeen;
    if (saves.IsHeldByOther) return complaint.Make(LastWords.AlreadyRunning(folder), 1);
    lastLog.Begin();
    if (OperatingSystem.IsLinux()) new Thread(() => LookForOpenSsl(lastLog, complaint)).Start();
    StartWatch? start = null;
    string? failure;
    do failure = Play(options, ref start);
    while (start is { IsToBeRepeated: true });
    if (start is { Failure: { } reason }) failure = lastLog.Write(reason, start.MissingFile);
    return failure == null ? 0 : complaint.Make(failure, 1);
}
catch (OptionException error) { return complaint.Make(error.Message, 2); }
catch (NoDisplayException error) { return complaint.Make(error.Message, 1); }
catch (Exception error) when (error.GetBaseException() is MissingFileException { File: var lacking })
{
    return complaint.Make(lastLog.Write(error, lacking), 1, isWhole: false);
}
catch (SocketException error) { return complaint.Make($"The automation agent can't listen: {error.Message}.", 1); }
catch (Exception error) { return complaint.Make(lastLog.Write(error), 1); }
finally
{
    lastLog.End();
    AppDomain.CurrentDomain.UnhandledException -= EndAbruptly;
}

// Some archive programs unpack only what was opened, and some players copy only that.
static bool IsWhole(string[] words) => Directory.Exists(new WorldSetup().ContentFolder) && (words.Contains("--headless") || Window.HasLibrary);

// One game, from its start to its end. It tells why it couldn't go on, if it couldn't.
string? Play(Options options, ref StartWatch? start)
{
    using var clock = new SteadyClock(Path.Combine(options.SharedFolder, "clock"), TimeProvider.System, () => Machine.Run, lastLog.Add);
    using var world = running = new World(options.World with { Log = lastLog.Add, Clock = clock, PatientClock = clock.Patient });
    if (options.Scene == GameScenes.First) start = new StartWatch(world, start);
    using var visit = world.Enter();
    using var notices = new PlannedNotices(NoticeBoards.OfThisSystem(() => world.Post(world.Screen.ComeBack)), text => lastLog.Add(LogKind.Plain, text));
    world.Own<Providers>().Use<ILocalNotifications>(notices);
    BraskCore.IsDeviceTV = options.IsForTV;
    BraskCore.IsDevelopmentBuild = options.IsForDevelopers;
    GameScenes.AddTo(world);
    world.Own<Providers>().Use<ICrashReporter>(lastLog);
    if (options.IsForDevelopers) DeveloperTools.AddTo(world, showsButton: options.AgentPort == null);     // programs take pictures of the game
    GoOnline(world, options, clock, lastLog);
    if (options.AgentPort is { } port) Server.Start(world, port);
    Start(world, options);
    if (options.IsHeadless) Headless.Run(world);
    else Show(world, options);
    return world.Failure;
}

// Linux makes .NET's sums and random numbers with it, and every desktop has it. Without it .NET would soon end the program in words for
// developers. Opening it takes a few milliseconds, for which the window needn't wait.
static void LookForOpenSsl(LastLog lastLog, Complaint complaint)
{
    if (Array.Exists((string[])["libssl.so.3", "libssl.so.1.1"], library => NativeLibrary.TryLoad(library, out _))) return;
    lastLog.End();
    Environment.Exit(complaint.Make("Bobble Rally needs OpenSSL 3, and this system has none. On Debian and Ubuntu: apt install libssl3", 1));
}

static void Start(World world, Options options)
{
    Require("scene", options.Scene, world.Scenes.Names);
    if (options.Vehicle != null) Require("vehicle", options.Vehicle, VehicleData.AllNames(world));
    if (options.Stage != null) Require("stage", options.Stage, DeveloperStart.StageNames(world));
    var start = world.Own<DeveloperStart>();
    start.Stage = options.Stage;
    start.Vehicle = options.Vehicle;
    world.Scenes.Load(options.Scene);
    if (options.IsBench) world.Create("Bench").Add<StageBench>();
}

static void GoOnline(World world, Options options, SteadyClock clock, LastLog lastLog)
{
    var embedded = new EmbeddedService(options.SharedFolder, options.World.ContentFolder,
        lastLog.Add) { HasTestAccounts = options.IsForDevelopers, Clock = clock };
    world.Own<WebClient.Access>().Handler = new EmbeddedWeb(embedded);
    var access = world.Own<ServiceAccess>();
    access.Connect = place => place == null ? embedded : new RemoteService(place, lastLog.Add) { TimeTold = clock.Compare };
    access.Choose(options.Backend ?? ServiceMove.RememberedPlace(world));
}

static void Require(string kind, string name, IEnumerable<string> names)
{
    if (!names.Contains(name)) throw new OptionException($"There is no {kind} \"{name}\". There are {string.Join(", ", names)}.");
}

static void Show(World world, Options options)
{
    var setup = options.Window with { Icon = Path.Combine(options.World.ContentFolder, "pictures", "game.png") };
    using var window = new Window(world, setup, meanwhile: () => { if (options.Scene == GameScenes.First) GameScenes.ReadAhead(world); });
    using var speakers = options.IsMuted ? null : new Speakers(world, setup.Title);
    using var doorbell = new Doorbell(options.World.DataFolder!, world);
    window.Run();
}

// No code has caught this error: the program ends once the player has been told.
void EndAbruptly(object sender, UnhandledExceptionEventArgs broken)
{
    var error = (Exception)broken.ExceptionObject;
    string problem = error is NoDisplayException ? error.Message : EndGame();
    lastLog.End();
    Environment.Exit(complaint.Make(problem, 1));

    // Another thread has failed. So this one waits while the game ends as usual, which saves.
    string EndGame()
    {
        string failure = lastLog.Write(error);
        if (running is not { } world) return failure;
        world.Post(() => world.GiveUp(failure));
        Thread.Sleep(TimeSpan.FromSeconds(5));
        return failure;
    }
}
