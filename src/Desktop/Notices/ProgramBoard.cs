using System.Diagnostics;

namespace BobbleRally.Desktop;

/// <summary>
/// For systems with a program that shows notices. What they say reaches it as data and never as part of a command. Only the player takes them
/// away again.
/// </summary>
internal sealed class ProgramBoard(string program, string[] options, bool asArguments) : INoticeBoard
{
    public Task<bool> IsThere() => Task.FromResult(true);

    public async Task<uint> Show(string title, string text)
    {
        var start = new ProcessStartInfo(program, asArguments ? [.. options, title, text] : options) { CreateNoWindow = true, UseShellExecute = false };
        start.Environment["NOTICE_TITLE"] = title;
        start.Environment["NOTICE_TEXT"] = text;
        using var running = Process.Start(start)!;
        await running.WaitForExitAsync();
        return running.ExitCode == 0 ? 0u : throw new InvalidOperationException($"{program} says {running.ExitCode}.");
    }

    public Task TakeDown(uint notice) => Task.CompletedTask;

    public void Dispose() { }
}
