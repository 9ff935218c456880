using System.Diagnostics;

namespace BobbleRally.Tests;

/// <summary>The service as a program of its own. It can be killed and started again at the same address.</summary>
internal sealed class ServiceProcess : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
    private readonly int m_port = FreePort.Find();
    private readonly int m_files;
    private Process m_process;

    /// <param name="files">How many files the service may open.</param>
    /// <param name="database">The connection string of a PostgreSQL server, or null for SQLite.</param>
    public ServiceProcess(int files = 10_000, string? database = null)
    {
        m_files = files;
        Database = database;
        m_process = Start();
    }

    public Uri Address => new($"ws://127.0.0.1:{m_port}/");

    /// <summary>A change takes effect at the next start.</summary>
    public string? Database { get; set; }

    /// <summary>In bytes.</summary>
    public long Memory
    {
        get
        {
            m_process.Refresh();
            return m_process.WorkingSet64;
        }
    }

    /// <summary>In seconds.</summary>
    public double ProcessorTime => m_process.TotalProcessorTime.TotalSeconds;

    /// <summary>The service can't save or say anything before its end.</summary>
    public void KillAndRestart()
    {
        Kill();
        Restart();
    }

    public void Kill()
    {
        m_process.Kill();
        m_process.WaitForExit();
        m_process.Dispose();
    }

    public void Restart() => m_process = Start();

    /// <summary>Runs a command for the operator beside the service.</summary>
    public async Task Do(params string[] command)
    {
        using var process = Run([.. command, "--data", m_folder]);
        string said = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        if (process.ExitCode != 0) throw new InvalidOperationException($"{string.Join(' ', command)} has failed. {said}");
    }

    /// <summary>Deletes the database, so that the next start creates a new one.</summary>
    public void PutDataAside() => Directory.Delete(m_folder, recursive: true);

    public void Dispose()
    {
        Kill();
        if (Directory.Exists(m_folder)) Directory.Delete(m_folder, recursive: true);
    }

    private Process Start()
    {
        var process = Run(["--port", $"{m_port}", "--data", m_folder]);
        return process.StandardOutput.ReadLine()?.Contains("listens", StringComparison.Ordinal) == true ? process
            : throw new InvalidOperationException("The service doesn't start.");
    }

    private Process Run(string[] arguments)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "BobbleRally.Server.dll");
        var start = new ProcessStartInfo("sh",
            ["-c", $"ulimit -n {m_files}; exec dotnet \"$@\"", "sh", program, .. arguments]) { RedirectStandardOutput = true };
        start.Environment["BOBBLE_RALLY_DATABASE"] = Database;
        return Process.Start(start)!;
    }
}
