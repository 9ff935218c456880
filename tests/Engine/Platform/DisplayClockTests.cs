/*
 * Measures how evenly movement looks on simulated displays. A MadeUpDisplay plays thousands of
 * pictures without waiting in real time and tells for each when it was begun, when it was seen and
 * how much time it showed. The test then compares two errors against the moments of being seen:
 * that of the raw times of waking and that of the evened times.
 */
namespace Engine.Tests;

public sealed class DisplayClockTests
{
    /// <summary>
    /// The first 600 pictures, ten seconds at 60 Hz, give the rhythm time to settle. They don't
    /// count for evenness, but the drift is checked from the start.
    /// </summary>
    private const int k_pictures = 6000, k_settled = 600;

    /// <summary>
    /// A display keeps its clock, its random numbers and its rhythm from one call of Show to the
    /// next, so each case needs an entry that no other case uses.
    /// </summary>
    private static readonly Dictionary<string, MadeUpDisplay> s_displays = new()
    {
        ["60 Hz"] = new() { Rate = 60, ToldRate = 60 },
        ["60 Hz, very late wakes"] = new() { Rate = 60, ToldRate = 60, Lateness = 3 },
        ["60 Hz, three pictures queued"] = new() { Rate = 60, ToldRate = 60, Queue = 3 },
        ["59.94 Hz told as 60"] = new() { Rate = 59.94, ToldRate = 60 },
        ["59.94 Hz told as 59"] = new() { Rate = 59.94, ToldRate = 59 },
        ["144 Hz"] = new() { Rate = 143.98, ToldRate = 144 },
        ["144 Hz, each picture shown twice"] = new() { Rate = 144, ToldRate = 144, Work = 0.0087, Queue = 0 },
        ["240 Hz"] = new() { Rate = 239.76, ToldRate = 240, Work = 0.001 },
        ["60 Hz, hitches"] = new() { Rate = 60, ToldRate = 60, Hitch = 0.2 },
        ["144 Hz told as 60"] = new() { Rate = 144, ToldRate = 60 },
        ["144 Hz, slow machine"] = new() { Rate = 144, ToldRate = 144, Work = 0.009 },
        ["variable rate"] = new() { Rate = 144, ToldRate = 144, IsVariable = true, Work = 0.009 },
        ["virtual screen"] = new() { Rate = 60, ToldRate = 60, HoldsBack = false },
        ["virtual screen, slow machine"] = new() { Rate = 60, ToldRate = 60, HoldsBack = false, Work = 0.035 },
        ["virtual screen, limit of 58"] = new() { Rate = 60, ToldRate = 60, HoldsBack = false, Limit = 58 },
        ["60 Hz, limit of 30"] = new() { Rate = 60, ToldRate = 60, Limit = 30 },
    };

    /// <summary>Compares how far each picture lies from where even movement would have brought it, with that by the moments of waking.</summary>
    /// <param name="share">What is left of the mean distance, at most.</param>
    [Theory]
    [InlineData("60 Hz", 0.1)]
    [InlineData("60 Hz, very late wakes", 0.1)]
    [InlineData("60 Hz, three pictures queued", 0.1)]
    [InlineData("59.94 Hz told as 60", 0.1)]
    [InlineData("59.94 Hz told as 59", 0.1)]
    [InlineData("144 Hz", 0.1)]
    [InlineData("144 Hz, each picture shown twice", 0.1)]
    [InlineData("240 Hz", 0.15)]
    [InlineData("60 Hz, hitches", 0.75)]
    [InlineData("144 Hz told as 60", 1)]
    [InlineData("144 Hz, slow machine", 1)]
    [InlineData("variable rate", 1)]
    [InlineData("virtual screen", 1)]
    [InlineData("virtual screen, slow machine", 1)]
    [InlineData("virtual screen, limit of 58", 1)]
    [InlineData("60 Hz, limit of 30", 1.1)]           // the display itself is uneven there
    public void Movement_is_even_where_the_display_is_and_never_leaves_the_clock(string name, double share)
    {
        var display = s_displays[name];
        var pictures = display.Show(k_pictures);
        double woken = 0, shown = 0, away = 0;
        for (int i = 1; i < k_pictures; i++)
        {
            // Shown of picture i covers the time between the beginnings of i - 1 and i, so all
            // three values speak of the same interval.
            double passed = pictures[i].Begun - pictures[i - 1].Begun, seen = pictures[i].Seen - pictures[i - 1].Seen;
            // The sum carries on over all pictures, so even a tiny error in each would add up and
            // be found.
            away += passed - pictures[i].Shown;
            // Evened time may be ahead of the clock or behind it by one picture of the display at
            // most, 16.7 ms at 60 Hz.
            Assert.InRange(Math.Abs(away), 0, 1 / display.Rate);
            if (i < k_settled) continue;
            woken += Math.Abs(passed - seen);
            shown += Math.Abs(pictures[i].Shown - seen);
        }
        // A share of 0.1 means that nine tenths of the unevenness are gone, and 1 that it is no
        // worse than without evening. The small addition allows for rounding where both sums are
        // equal.
        Assert.InRange(shown / woken, 0, share + 1e-9);
    }
}
