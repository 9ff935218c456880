/*
 * Plays out stories of a wrong or mended clock against SteadyClock and checks the times it tells.
 * Each test supplies a Wall, which is the machine's clock, and a function that returns the name of
 * the machine's run and its seconds. In the stories, what the clock has learnt passes from one
 * instance to the next through a file in a temporary folder, which is deleted once the clocks are
 * disposed.
 */
using System.Globalization;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>
/// "3:12" means that after 3 hours, the machine's clock is 12 hours ahead. "new" restarts the machine. The results say how far the service is
/// ahead, and then how far the time is by which waits end.
/// </summary>
public sealed class SteadyClockTests
{
    /// <summary>
    /// In the sixth story, the third run starts at hour 2 with the clock 12 hours ahead. At 2.9
    /// that time is still doubted; at 3.1 it has stood for over an hour and is believed. The
    /// service's lead then leaps from -0.9 to 12, and waits take part in the leap: 11.1 + 12.9 =
    /// 24. A step back, as from 12 to 0 at hour 1.1, leaves them at 12.
    /// </summary>
    [Theory]
    [InlineData("set forward and back again and again", "0:0 1:12 1.1:0 1.2:12 1.3:0", "0 0 0 0 0", "0 0 0 0 0")]
    [InlineData("far ahead, and mended", "0:90000 1:90000 1.1:0 30:0", "90000 90000 0 0", "90000 90000 90000 90000")]
    [InlineData("behind, and mended after the start", "0:-90000 0.1:0 0.5:0 1.2:0", "-90000 -90000 -90000 0", "-90000 -90000 -90000 0")]
    [InlineData("asleep for a night, and a little corrected", "0:0 9:0.1 9.1:0", "0 0.1 0", "0 0.1 0")]
    [InlineData("right after a night without the machine", "0:0 new 9:0", "0 0", "0 0")]
    [InlineData("set forward again and again during the nights", "0:0 new 1:12 1.1:0 new 2:12 2.9:12 3.1:12", "0 12 0 -0.9 -0.9 12", "0 12 12 11.1 11.1 24")]
    [InlineData("set forward before the machine was started anew", "0:0 3:12 new 3.1:12 4.2:12", "0 0 -0.1 12", "0 0 -0.1 12")]
    [InlineData("mended, and right after the next nights", "0:12 1:0 new 10:0 11.1:0 new 20:0", "12 0 -9 0 0", "12 12 3 12 12")]
    public void A_clock_that_was(string story, string sights, string service, string waits)
    {
        string folder = Directory.CreateTempSubdirectory("clock-").FullName;
        var wall = new Wall();
        var told = new List<string>();
        var patient = new List<string>();
        int run = 0;
        double start = 0;
        foreach (string sight in sights.Split(' '))
        {
            if (sight == "new")
            {
                run++;
                // Not a number until the next sight, whose hour becomes the start of this run, so
                // its seconds begin at 0.
                start = double.NaN;
                continue;
            }
            double[] hours = [.. sight.Split(':').Select(hour => double.Parse(hour, CultureInfo.InvariantCulture))];
            if (double.IsNaN(start)) start = hours[0];
            wall.Now = DateTimeOffset.UnixEpoch.AddHours(400_000 + hours[0] + hours[1]);
            // The game is restarted each time.
            using var clock = new SteadyClock(Path.Combine(folder, "clock"), wall, () => ($"{run}", (hours[0] - start) * 3600), (_, _) => { });
            told.Add(Lead(clock));
            patient.Add(Lead(clock.Patient));

            // Takes the true hour off the told time, so 0 means right. Adding 0.0 turns a negative
            // zero, which would print as "-0", into 0.
            string Lead(TimeProvider time) =>
                (Math.Round((time.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalHours - 400_000 - hours[0], 2) + 0.0).ToString(CultureInfo.InvariantCulture);
        }
        Directory.Delete(folder, recursive: true);
        Assert.Equal($"{story}: {service}; {waits}", $"{story}: {string.Join(' ', told)}; {string.Join(' ', patient)}");
    }

    /// <summary>Right after it has been mended, it would be doubted for an hour.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(12, false)]
    public void A_clock_that_agrees_with_another_machine_is_believed_at_once(int hoursAhead, bool isBelieved)
    {
        string folder = Directory.CreateTempSubdirectory("clock-").FullName;
        var time = DateTimeOffset.UnixEpoch.AddHours(400_000);
        var wall = new Wall { Now = time.AddDays(-9) };
        using (var clock = new SteadyClock(Path.Combine(folder, "clock"), wall, () => ("run", 100), (_, _) => { }))
        {
            clock.GetUtcNow();
            wall.Now = time.AddHours(hoursAhead);
            Assert.Equal(time.AddDays(-9), clock.GetUtcNow());
            // The other machine is 2 seconds ahead of the true time. A wall clock at the true time
            // agrees with it and is believed; one that is 12 hours ahead doesn't, and the told
            // time stays nine days behind.
            clock.Compare(time.AddSeconds(2));
            Assert.Equal(isBelieved ? wall.Now : time.AddDays(-9), clock.GetUtcNow());
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Otherwise, days and gifts would stand still for an hour, or for as long as the machine runs.</summary>
    [Theory]
    [InlineData("run 50 0 -1 False")]
    [InlineData("run 50 1E+300 -1 False")]
    [InlineData("run 1E+300 1440000000 -1 False")]
    [InlineData("run 50 1440000000 1E+300 False")]
    [InlineData("run NaN NaN NaN True")]
    [InlineData("run 50 1440000000 -1 True 1E+300")]
    [InlineData("nonsense")]
    public void Numbers_that_no_machine_has_written_are_not_believed(string content)
    {
        string folder = Directory.CreateTempSubdirectory("clock-").FullName, file = Path.Combine(folder, "clock");
        File.WriteAllText(file, content);
        var wall = new Wall { Now = DateTimeOffset.UnixEpoch.AddHours(400_001) };
        // Except for "nonsense", the content names this very run, so it has to be rejected for its
        // numbers.
        using (var clock = new SteadyClock(file, wall, () => ("run", 100), (_, _) => { }))
            Assert.Equal((wall.Now, wall.Now), (clock.GetUtcNow(), clock.Patient.GetUtcNow()));
        Directory.Delete(folder, recursive: true);
    }

    private sealed class Wall : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
