/*
 * Simulates 1200 pictures on a clock of plain numbers and measures the rate of the second half,
 * when the rhythm has settled.
 */
namespace Engine.Tests;

public sealed class PictureRhythmTests
{
    private const double k_display = 1 / 60.0;

    /// <param name="isHeldBack">The display limits how many pictures are drawn.</param>
    [Theory]
    [InlineData(true, 0.004, 60)]
    [InlineData(false, 0.004, 60)]
    [InlineData(true, 0.020, 30)]
    [InlineData(false, 0.020, 50)]
    public void Pictures_come_in_the_displays_rhythm_or_as_fast_as_the_machine_can(bool isHeldBack, double work, double expected)
    {
        var rhythm = new PictureRhythm();
        double now = 0, half = 0;
        for (int i = 0; i < 1200; i++)
        {
            if (i == 600) half = now;
            double begun = now;
            now += work;
            // Waits for the display's next tick: 20 ms of work end at the second one, hence 30
            // pictures. The small subtraction keeps a time that is already on a tick from slipping
            // to the next through rounding.
            if (isHeldBack) now = Math.Ceiling(now / k_display - 1e-6) * k_display;
            now += Math.Max(rhythm.RestAfter(begun, now, k_display), 0) + 0.0002;         // the system always wakes the thread a little late
        }

        // Without holding back, 20 ms and the late wake make 20.2 ms, or 49.5 pictures a second,
        // just within the tolerance.
        Assert.Equal(expected, 600 / (now - half), tolerance: 0.5);
    }
}
