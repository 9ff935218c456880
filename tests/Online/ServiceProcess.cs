using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace BobbleRally.Tests;

/// <summary>The service as it is really started, which can be killed and comes back at the same address.</summary>
internal sealed class ServiceProcess : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
    private readonly int m_port = FindFreePort();
    private readonly int m_files;
    private Process m_process;

    /// <param name="files">How many it may have open.</param>
    public ServiceProcess(int files = 10_000)
    {
        m_files = files;
        m_process = Start();
    }

    public Uri Address => new($"ws://127.0.0.1:{m_port}/");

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

    /// <summary>It gets no chance to do anything.</summary>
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

    public void Dispose()
    {
        Kill();
        Directory.Delete(m_folder, recursive: true);
    }

    private Process Start()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "BobbleRally.Server.dll");
        var process = Process.Start(new ProcessStartInfo("sh", ["-c", $"ulimit -n {m_files}; exec dotnet \"$@\"", "sh", program, "--port", $"{m_port}", "--data", m_folder]) { RedirectStandardOutput = true })!;
        return process.StandardOutput.ReadLine()?.Contains("listens", StringComparison.Ordinal) == true ? process : throw new InvalidOperationException("The service doesn't start.");
    }

    private static int FindFreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
