using System.Diagnostics;
using System.Text;
using BobbleRally.Desktop;

namespace BobbleRally.Play;

public sealed class PrinterTests
{
    [Fact]
    public void Who_reads_nothing_holds_up_nobody_and_learns_later_how_much_was_left_out()
    {
        using var goesOn = new ManualResetEventSlim();
        var terminal = new StringBuilder();
        using var printer = new Printer(bytes =>
        {
            goesOn.Wait();
            terminal.Append(Encoding.UTF8.GetString(bytes));
        });
        var clock = Stopwatch.StartNew();
        for (int line = 0; line < 5000; line++) printer.WriteLine($"line {line}");
        printer.Finish();
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
        goesOn.Set();
        printer.Finish();
        string[] lines = terminal.ToString().TrimEnd().Split(Environment.NewLine);
        string leftOut = Assert.Single(lines, line => !line.StartsWith("line ", StringComparison.Ordinal));
        Assert.Contains($" {5000 - (lines.Length - 1)} ", leftOut);
    }
}
