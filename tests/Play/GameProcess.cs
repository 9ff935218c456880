using System.Diagnostics;

namespace BobbleRally.Play;

/// <summary>The real program, started as a player starts it, with a data folder of its own.</summary>
internal sealed class GameProcess : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    private readonly Process m_process;
    private readonly Task<string> m_errors;

    public GameProcess(string options, string display = "")
    {
        string program = Path.Combine(AppContext.BaseDirectory, "BobbleRally.dll");
        var start = new ProcessStartInfo("dotnet", $"\"{program}\" {options}") { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = display;
        m_process = Process.Start(start)!;
        m_process.OutputDataReceived += (_, _) => { };
        m_process.BeginOutputReadLine();
        m_errors = m_process.StandardError.ReadToEndAsync();
    }

    public int Id => m_process.Id;

    public bool HasEnded => m_process.HasExited;

    /// <summary>What it complained about; waits for its end.</summary>
    public string Errors => m_errors.Result;

    /// <summary>How it ended. A program that doesn't is a fault.</summary>
    public int WaitForEnd() =>
        m_process.WaitForExit(s_patience) ? m_process.ExitCode : throw new TimeoutException("The program doesn't end.");

    public void Terminate() => Process.Start("kill", $"-TERM {Id}").WaitForExit();

    public void Dispose()
    {
        if (!HasEnded) m_process.Kill();
        m_process.WaitForExit();
        m_process.Dispose();
    }
}
