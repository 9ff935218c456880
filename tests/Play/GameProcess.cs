using System.Diagnostics;
using System.Globalization;

namespace BobbleRally.Play;

/// <summary>The real program, started in the same way as by players.</summary>
internal sealed class GameProcess : IDisposable
{
    private readonly Process m_process;
    private readonly Task<string> m_errors;

    /// <param name="options">The options on the command line. Without "--data", the game uses a temporary folder.</param>
    /// <param name="display">The name of the display. If it is empty, the game finds none.</param>
    /// <param name="fault">One of the faults in <see cref="StartupHook"/>.</param>
    /// <param name="environment">Other environment variables.</param>
    /// <param name="program">None: the one beside the tests, or the one that "./package --try" has unpacked.</param>
    /// <param name="outputs">Where a shell sends what the game prints, such as "&gt;/dev/null". If it is empty, the tests read it.</param>
    public GameProcess(string options, string display = "", string fault = "", Dictionary<string, string>? environment = null, string outputs = "",
        string? program = null)
    {
        if (!options.Contains("--data", StringComparison.Ordinal)) options += $" --data \"{DataFolder}\"";
        var start = Command(program ?? Unpacked, options);
        if (outputs != "") start = new ProcessStartInfo("sh", ["-c", $"exec {start.FileName} {start.Arguments} {outputs}"]);
        start.RedirectStandardOutput = true;
        start.RedirectStandardError = true;
        start.Environment["DISPLAY"] = display;
        foreach (var (name, value) in environment ?? []) start.Environment[name] = value;
        if (fault != "")
        {
            start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location;
            start.Environment[StartupHook.Fault] = fault;
        }
        m_process = Process.Start(start)!;
        m_process.OutputDataReceived += (_, _) => { };
        m_process.BeginOutputReadLine();
        m_errors = m_process.StandardError.ReadToEndAsync();
    }

    /// <summary>What players download, while it is tried.</summary>
    public static string? Unpacked => Environment.GetEnvironmentVariable("BOBBLE_RALLY");

    /// <summary>A temporary folder, unless the options name another one.</summary>
    public string DataFolder { get; } = Directory.CreateTempSubdirectory("bobble-rally-").FullName;

    /// <summary>In bytes.</summary>
    public long Memory
    {
        get
        {
            m_process.Refresh();
            return m_process.WorkingSet64;
        }
    }

    /// <summary>Milliseconds that each thread has worked so far.</summary>
    public Dictionary<string, double> WorkOfThreads()
    {
        var work = new Dictionary<string, double>();
        foreach (string thread in Directory.GetDirectories($"/proc/{m_process.Id}/task"))
        {
            try { work[thread] = long.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0], CultureInfo.InvariantCulture) / 1e6; }
            catch (IOException) { }         // it has just ended
        }
        return work;
    }

    /// <summary>The error output. Waits until the program has ended.</summary>
    public string Errors => m_errors.Result;

    /// <summary>Starts the game with an agent that controls it.</summary>
    public static GameProcess WithAgent(string options, out Agent agent, string display = "", string fault = "",
        Dictionary<string, string>? environment = null, string outputs = "", string? program = null)
    {
        int port = FreePort.Find();
        var game = new GameProcess($"--agent {port} {options}", display, fault, environment, outputs, program);
        agent = new Agent(port);
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < Patience.Limit && !game.m_process.HasExited; Thread.Sleep(20))
        {
            try
            {
                agent.Wait(frames: 2);
                return game;
            }
            catch (Exception error) when (error is HttpRequestException or TaskCanceledException) { }        // the game hasn't opened its port yet
        }
        string errors = game.m_process.HasExited ? game.Errors : "";
        game.Dispose();
        throw new InvalidOperationException($"The agent doesn't answer. {errors}");
    }

    /// <summary>Returns the exit code. Fails if the program doesn't end.</summary>
    public int WaitForEnd() =>
        m_process.WaitForExit(Patience.Limit) ? m_process.ExitCode : throw new TimeoutException("The program doesn't end.");

    public bool EndsWithin(TimeSpan time) => m_process.WaitForExit(time);

    /// <summary>Asks it to end, as the system does when the player logs out.</summary>
    public void Terminate() => Send("TERM");

    /// <summary>Lets one of the game's threads fail. Works only with <see cref="StartupHook.BreakableThread"/>.</summary>
    public void BreakThread() => Send("WINCH");

    /// <summary>It stands still, as on a machine that is asleep.</summary>
    public void Freeze(TimeSpan duration)
    {
        Send("STOP");
        Thread.Sleep(duration);
        Send("CONT");
    }

    /// <summary>The game can't save anything before its end.</summary>
    public void Kill() => m_process.Kill();

    public void Dispose()
    {
        if (!m_process.HasExited) m_process.Kill();
        m_process.WaitForExit();
        m_process.Dispose();
        Directory.Delete(DataFolder, recursive: true);
    }

    /// <summary>Starts the program beside the tests, or one that was unpacked. The latter mustn't find any installed .NET.</summary>
    private static ProcessStartInfo Command(string? unpacked, string options)
    {
        unpacked ??= Path.Combine(AppContext.BaseDirectory, "BobbleRally.dll");
        if (unpacked.EndsWith(".dll", StringComparison.Ordinal)) return new ProcessStartInfo("dotnet", $"\"{unpacked}\" {options}");
        bool isForWindows = unpacked.EndsWith(".exe", StringComparison.Ordinal);
        var start = isForWindows ? new ProcessStartInfo("wine", $"\"{unpacked}\" {options}") : new ProcessStartInfo(unpacked, options);
        foreach (string name in (string[])["DOTNET_ROOT", "DOTNET_ROOT_X64", "DOTNET_HOST_PATH"]) start.Environment.Remove(name);
        if (!isForWindows) start.Environment["PATH"] = "";
        return start;
    }

    private void Send(string signal) => Process.Start("sh", $"-c \"kill -{signal} {m_process.Id}\"").WaitForExit();
}
