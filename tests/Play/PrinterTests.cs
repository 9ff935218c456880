using System.Diagnostics;
using System.Text;
using BobbleRally.Desktop;

namespace BobbleRally.Play;

public sealed class PrinterTests
{
    [Fact]
    public void Who_reads_nothing_holds_up_nobody_and_learns_later_how_much_was_left_out()
    {
        using var terminal = new StoppedTerminal();
        using var printer = new Printer(terminal);
        var clock = Stopwatch.StartNew();
        for (int line = 0; line < 5000; line++) printer.WriteLine($"line {line}");
        printer.Finish();
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
        terminal.GoesOn.Set();
        printer.Finish();
        string[] lines = terminal.Text.TrimEnd().Split(Environment.NewLine);
        string leftOut = Assert.Single(lines, line => !line.StartsWith("line ", StringComparison.Ordinal));
        Assert.Contains($" {5000 - (lines.Length - 1)} ", leftOut);
    }

    private sealed class StoppedTerminal : MemoryStream
    {
        public ManualResetEventSlim GoesOn { get; } = new();
        public string Text => Encoding.UTF8.GetString(ToArray());

        public override void Write(byte[] buffer, int offset, int count)
        {
            GoesOn.Wait();
            base.Write(buffer, offset, count);
        }
    }
}
