namespace BobbleRally.Tests;

public sealed class SlownessWatchTests
{
    // The pictures per second during a race, and how often the picture is made simpler.
    [Theory]
    [InlineData(new[] { 60, 59, 61, 60, 60, 60 }, 0)]
    [InlineData(new[] { 60, 12, 20, 60, 15, 60 }, 0)]       // the machine is busy only for moments
    [InlineData(new[] { 60, 20, 20, 20, 50, 50 }, 1)]
    [InlineData(new[] { 20, 20, 20, 20, 20, 20, 20 }, 2)]       // after the first step, it is still too slow
    public void Only_a_machine_that_stays_slow_gets_a_simpler_picture(int[] pictures, int times)
    {
        var watch = new SlownessWatch();
        int drawn = 0, told = 0;
        for (int second = 0; second <= pictures.Length; drawn += second < pictures.Length ? pictures[second] : 0, second++)
            if (watch.Look(second, drawn, wanted: 40) != null) told++;
        Assert.Equal(times, told);
    }
}
