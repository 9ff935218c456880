/*
 * Blocks the output of a Printer while 5000 lines are written, then releases it and checks that
 * each line was either printed or counted in a note.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using BobbleRally.Desktop;

namespace BobbleRally.Play;

public sealed partial class PrinterTests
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
        // Has to give up while the output is still blocked, or the test would hang here. The
        // second call, after the release, lets the rest come out.
        printer.Finish();
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
        goesOn.Set();
        printer.Finish();
        string[] lines = terminal.ToString().TrimEnd().Split(Environment.NewLine);
        var notes = lines.Select(static line => LeftOut().Match(line)).Where(static note => note.Success).ToList();
        Assert.NotEmpty(notes);
        // Notes aren't lines of their own: 1001 lines with one note of 4000 make 1001 - 1 + 4000 =
        // 5000.
        Assert.Equal(5000, lines.Length - notes.Count + notes.Sum(static note => int.Parse(note.Groups[1].Value, CultureInfo.InvariantCulture)));
    }

    [GeneratedRegex(@"^\(Nobody has read (\d+) more here\.\)$")]
    private static partial Regex LeftOut();
}
