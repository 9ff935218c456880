/*
 * Fills a pipe that nobody reads with 5000 lines, then closes it, and checks that Printer.Print
 * neither blocks nor stays silent for the next writer.
 */
using System.IO.Pipes;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

public sealed class PrinterTests
{
    [Fact(Timeout = 20_000)]
    public async Task Nobody_waits_for_a_terminal_that_has_been_stopped()
    {
        using var pipe = new AnonymousPipeServerStream(PipeDirection.Out);      // nobody reads it
        var terminal = new StreamWriter(pipe) { AutoFlush = true };
        // About 500,000 characters are more than a pipe holds, so a plain write would block here
        // until the timeout.
        await Task.Run(() => { for (int i = 0; i < 5000; i++) Printer.Print(terminal, new string('.', 100)); }, TestContext.Current.CancellationToken);
        pipe.DisposeLocalCopyOfClientHandle();      // and now it has been closed
        using var other = new StringWriter();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Printer.Print(other, "Here again");
            Printer.Finish();
            return other.ToString() != "";
        }, TimeSpan.FromSeconds(10)));
    }
}
