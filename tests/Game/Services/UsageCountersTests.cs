/*
 * Checks that play statistics last from one start to the next and that an ordinary frame neither
 * allocates nor saves. Play opens a fresh world on the same TestFolder, so earlier counts can
 * reach it only through that folder, while Clock fixes the time of the start.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class UsageCountersTests
{
    [Fact]
    public void Sessions_days_and_time_add_up_over_all_starts()
    {
        using var folder = new TestFolder();
        Assert.Equal((1, 0.25f, 2), Play(folder, day: 0.25, races: 2));
        // Day 0.75 is still the first calendar day, so its race joins the two before it and makes
        // 3. Day 4.5 is a new day, and the count starts again at 1.
        Assert.Equal((2, 0.75f, 3), Play(folder, day: 0.75, races: 1));
        Assert.Equal((3, 4.5f, 1), Play(folder, day: 4.5, races: 1));
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        // Three starts of 300 frames, 10 s each. Nothing has called Create in this world, yet
        // reading Get counts the fourth session.
        Assert.Equal(3 * 10, UsageCounters.Get.TotalGameTime, tolerance: 0.01);
        Assert.Equal((4, 0), (UsageCounters.Get.NumSessions, UsageCounters.Get.RunsThisSession));
    }

    [Fact]
    public void A_frame_of_play_leaves_no_garbage_and_writes_no_file()
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        UsageCounters.Create();
        for (int i = 0; i < 100; i++) world.Frame();
        // With the file gone, a write during the frames below would show as a new file.
        File.Delete(folder.FileOf("stats.dat"));
        Assert.Equal(0, Garbage.Of(world.Frame));
        for (int i = 0; i < 100; i++) world.Frame();
        Assert.False(File.Exists(folder.FileOf("stats.dat")));
    }

    private static (int Sessions, float Days, int RunsToday) Play(TestFolder folder, double day, int races)
    {
        using var world = new World(new WorldSetup { DataFolder = folder.Path, Clock = new Clock(day), Log = (_, _) => { } });
        using var visit = world.Enter();
        var usage = UsageCounters.Create();
        for (int i = 0; i < 300; i++) world.Frame();
        for (int i = 0; i < races; i++) usage.CountRaceStart();
        return (usage.NumSessions, usage.DaysSinceFirstBoot, usage.RunsToday);
    }

    private sealed class Clock(double day) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2016, 12, 1, 0, 0, 0, TimeSpan.Zero).AddDays(day);
    }
}
