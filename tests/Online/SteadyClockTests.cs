using System.Globalization;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>Hours of the machine's run, and by how many its clock is ahead then. What counts is how far ahead the service is.</summary>
public sealed class SteadyClockTests
{
    [Theory]
    [InlineData("set forward and back again and again", "0:0 1:12 1.1:0 1.2:12 1.3:0", "0 0 0 0 0")]
    [InlineData("far ahead, and mended", "0:90000 1:90000 1.1:0 30:0", "90000 90000 0 0")]
    [InlineData("behind, and mended after the start", "0:-90000 0.1:0 0.5:0 1.2:0", "-90000 -90000 -90000 0")]
    [InlineData("asleep for a night, and a little corrected", "0:0 9:0.1 9.1:0", "0 0.1 0")]
    [InlineData("set forward while the machine was off", "0:0 new 0:12 1:12", "0 12 12")]
    public void A_clock_that_was(string story, string sights, string service)
    {
        string folder = Directory.CreateTempSubdirectory("clock-").FullName;
        var wall = new Wall();
        var told = new List<string>();
        string run = "first";
        foreach (string sight in sights.Split(' '))
        {
            if (sight == "new")
            {
                run = "second";
                continue;
            }
            double[] hours = [.. sight.Split(':').Select(hour => double.Parse(hour, CultureInfo.InvariantCulture))];
            wall.Now = DateTimeOffset.UnixEpoch.AddHours(400_000 + hours[0] + hours[1]);
            // The game is started anew each time.
            var clock = new SteadyClock(Path.Combine(folder, "clock"), wall, () => (run, hours[0] * 3600));
            double ahead = (clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalHours - 400_000 - hours[0];
            told.Add((Math.Round(ahead, 2) + 0.0).ToString(CultureInfo.InvariantCulture));
        }
        Directory.Delete(folder, recursive: true);
        Assert.Equal($"{story}: {service}", $"{story}: {string.Join(' ', told)}");
    }

    private sealed class Wall : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
