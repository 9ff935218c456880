/*
 * Checks that saved values survive kills, damaged or locked files, failed writes and bad days, and
 * how the cloud takes part. A world made on a TestFolder stands for one run of the game; closing
 * it saves what was set, so the next world shows what was really kept. The saved game is user.dat,
 * written first as user.dat.new. Behind it stand user.dat.previous, the state before the last
 * change, and one copy per weekday in the folder copies; an unreadable file is set aside as
 * user.dat.damaged.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace BobbleRally.Tests;

public sealed class BraskPlayerPrefsTests
{
    [Fact]
    public void A_game_killed_while_it_saves_loses_nothing_that_was_saved()
    {
        using var folder = new TestFolder();
        var random = new Random(1);
        for (int kill = 0, saved = 0; kill < 12; kill++)
        {
            string program = Path.Combine(AppContext.BaseDirectory, "Killed.dll");
            using var game = Process.Start(new ProcessStartInfo("dotnet", [program, folder.Path]) { RedirectStandardOutput = true })!;
            // Waiting for the first line makes sure that the program has begun to save before it
            // is killed. The line break is added because LastNumber ignores whatever follows the
            // last one.
            saved = LastNumber(game.StandardOutput.ReadLine() + "\n");
            Thread.Sleep(random.Next(20));
            game.Kill();
            // The rest of the output may be empty, which counts as 0, or cut off: "13\n14\n1"
            // gives 14. Max keeps the number already read.
            saved = Math.Max(saved, LastNumber(game.StandardOutput.ReadToEnd()));
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            // The count may be higher than the last number read, because the game can die after a
            // save but before it prints.
            Assert.InRange(BraskPlayerPrefs.GetInt("Count", 0), saved, int.MaxValue);
        }
        Assert.Empty(Directory.GetFiles(folder.Path, "*.damaged*"));
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_the_copy_before_it_loaded()
    {
        using var folder = new TestFolder();
        foreach (int run in (int[])[1, 2])
        {
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Runs", run);
        }
        // The second run moved the state with Runs = 1 to user.dat.previous, so 1 is what can
        // still be loaded.
        File.WriteAllText(folder.FileOf("user.dat"), "nonsense");
        using (var world = folder.NewWorld())
        {
            using var visit = world.Enter();
            Assert.Equal(1, BraskPlayerPrefs.GetInt("Runs", 0));
        }
        Assert.Equal("nonsense", File.ReadAllText(folder.FileOf("user.dat.damaged")));
    }

    [Fact]
    public void A_start_with_the_copy_before_changes_no_file_until_it_has_worked()
    {
        using var folder = new TestFolder();
        foreach (int run in (int[])[1, 2])
        {
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Runs", run);
        }
        string[] files = [folder.FileOf("user.dat"), folder.FileOf("user.dat.previous")], before = [.. files.Select(File.ReadAllText)];
        foreach (bool hasWorked in (bool[])[false, true])
        {
            using (var world = folder.NewWorld())
            {
                using var visit = world.Enter();
                // The place has to be chosen before the first access to BraskPlayerPrefs in this
                // world, because the file is loaded then. Place 1 is the copy before, which holds
                // Runs = 1.
                world.Own<SavedGameChoice>().Place = 1;
                // While the world counts as starting, the new value must not reach the disk, not
                // even when the world closes.
                world.IsStarting = !hasWorked;
                BraskPlayerPrefs.SetInt("Later", 1);
                Assert.Equal(1, BraskPlayerPrefs.GetInt("Runs", 0));
            }
            if (!hasWorked) Assert.Equal(before, files.Select(File.ReadAllText));
        }
        // Now the passed-over user.dat is kept as the damaged one, and the copy that worked stays
        // in place instead of being overwritten by it.
        Assert.Equal((before[0], before[1]), (File.ReadAllText(folder.FileOf("user.dat.damaged")), File.ReadAllText(files[1])));
        Assert.Contains("Later=", File.ReadAllText(files[0]));
    }

    [Fact]
    public void A_save_that_has_begun_is_finished_before_the_game_ends()
    {
        using var folder = new TestFolder();
        using (var world = folder.NewWorld(worksInBackground: true))
        {
            using var visit = world.Enter();
            // Twenty million characters take a while to write, so the world is closed while the
            // save still runs in the background and has to wait for it.
            BraskPlayerPrefs.SetString("Long", new string('x', 20_000_000));
            world.Frame();
        }
        Assert.True(File.Exists(folder.FileOf("user.dat")));
    }

    [Fact]
    public void Saving_the_same_again_keeps_the_copy_before_it()
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        // The third save changes nothing. If it still moved the files along, user.dat.previous
        // would hold 2 and the 1 would be gone.
        foreach (int run in (int[])[1, 2, 2])
        {
            BraskPlayerPrefs.SetInt("Runs", run);
            BraskPlayerPrefs.LocalPrefs.Save(force: true);
        }
        Assert.Contains("i1", File.ReadAllText(folder.FileOf("user.dat.previous")));
    }

    /// <summary>The saved game and the copy before the last save are both damaged.</summary>
    [Fact]
    public void The_newest_sound_copy_of_the_week_is_the_last_to_go_on_with()
    {
        using var folder = new TestFolder();
        foreach (int day in (int[])[1, 2, 3])
        {
            using var world = new World(new WorldSetup { DataFolder = folder.Path, Clock = new Day(day), Log = (_, _) => { } });
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Day", day);
            world.Frame();
            // The disk stamps files with the real time, not with the world's clock, so the age of
            // each copy is set by hand to its day.
            File.SetLastWriteTimeUtc(folder.FileOf($"copies/{new Day(day).GetUtcNow().DayOfWeek}.dat"), new Day(day).GetUtcNow().UtcDateTime);
        }
        // Three files are spoilt, among them the copy of day 3, which leaves day 2 as the newest
        // sound one.
        foreach (string file in (string[])["user.dat", "user.dat.previous", $"copies/{new Day(3).GetUtcNow().DayOfWeek}.dat"])
            File.WriteAllText(folder.FileOf(file), "nonsense");
        // A folder with the name of the temporary file makes each save of the next run fail. That
        // run must not use up the sound copy, so the one after it still finds day 2.
        string fullDisk = Directory.CreateDirectory(folder.FileOf("user.dat.new")).FullName;
        using (var world = folder.NewWorld())
        {
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Lost", 1);
        }
        Directory.Delete(fullDisk);
        using var next = folder.NewWorld();
        using var nextVisit = next.Enter();
        Assert.Equal(2, BraskPlayerPrefs.GetInt("Day", 0));
    }

    /// <summary>Somebody who has lost something, and starts the game again to look for it, can still go back behind it.</summary>
    [Fact]
    public void The_copy_of_a_day_outlives_all_later_starts_until_a_week_has_passed()
    {
        using var folder = new TestFolder();
        // The second start on day 1 has lost its coins, yet the copy keeps 10. Day 8 is the same
        // weekday a week later, so its 5 replaces the old copy.
        foreach (var (day, coins, copied) in new[] { (1, 10, 10), (1, 0, 10), (8, 5, 5) })
        {
            var clock = new Day(day);
            string copy = folder.FileOf($"copies/{clock.GetUtcNow().DayOfWeek}.dat");
            using var world = new World(new WorldSetup { DataFolder = folder.Path, Clock = clock, Log = (_, _) => { } });
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Coins", coins);
            world.Frame();
            File.SetLastWriteTimeUtc(copy, clock.GetUtcNow().UtcDateTime);
            Assert.Equal(copied, new Prefs(Path.ChangeExtension(copy, null), false).GetInt("Coins", -1));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_that_another_program_holds_is_waited_for_and_never_replaced(bool forGood)
    {
        using var folder = new TestFolder();
        foreach (int run in (int[])[1, 2])
        {
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Runs", run);
        }
        // FileShare.None keeps everybody else out. The timer lets go after 200 milliseconds, in
        // which case loading waits and finds 2, or not at all, in which case the game asks to quit
        // and names the failure.
        using (var holder = File.Open(folder.FileOf("user.dat"), FileMode.Open, FileAccess.Read, FileShare.None))
        using (var letGo = new Timer(_ => holder.Dispose(), null, forGood ? Timeout.Infinite : 200, Timeout.Infinite))
        using (var world = folder.NewWorld())
        {
            using var visit = world.Enter();
            Assert.Equal(forGood ? 0 : 2, BraskPlayerPrefs.GetInt("Runs", 0));
            Assert.Equal((forGood, forGood), (world.WantsToQuit, world.Failure?.Contains("can't be read") == true));
            // The file is released before the world closes. Otherwise the lock itself would
            // prevent a wrong save, and the check below would prove nothing.
            holder.Dispose();
            if (forGood) BraskPlayerPrefs.SetInt("Runs", 0);
        }
        using var next = folder.NewWorld();
        using var nextVisit = next.Enter();
        Assert.Equal(2, BraskPlayerPrefs.GetInt("Runs", 0));
    }

    [Fact]
    public void It_saves_once_a_second_and_at_once_when_the_game_goes_away()
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        var saved = new HashSet<string>();
        // The value changes and a sync is requested in every frame, yet 90 frames leave only three
        // different files, about one save in thirty frames.
        for (int frame = 0; frame < 90; frame++)
        {
            BraskPlayerPrefs.SetInt("Coins", frame);
            BraskPlayerPrefs.CloudSync();
            world.Frame();
            saved.Add(File.ReadAllText(folder.FileOf("user.dat")));
        }
        Assert.Equal(3, saved.Count);

        // Going to the background must save at once, even with automatic saving blocked and
        // without another frame.
        Prefs.m_blockAutoSave = true;
        BraskPlayerPrefs.SetInt("Coins", 1000);
        world.SetBackground(true);
        Assert.Contains("i1000", File.ReadAllText(folder.FileOf("user.dat")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_failed_save_is_tried_again(bool worksInBackground)
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld(worksInBackground);
        using var visit = world.Enter();
        string inTheWay = Directory.CreateDirectory(folder.FileOf("user.dat.new")).FullName;
        BraskPlayerPrefs.SetInt("Coins", 7);
        world.Frame();
        // In the background the failure comes some time after the frame. The way may be cleared
        // only once it has been noticed, or the first attempt could succeed and nothing would be
        // retried.
        Patience.Await(() => !BraskPlayerPrefs.CanSave);
        Directory.Delete(inTheWay);
        string file = folder.FileOf("user.dat");
        // No value is set again; running frames alone must bring the second attempt.
        Patience.Await(() => File.Exists(file), world.Frame);
    }

    [Fact]
    public void The_cloud_gets_what_is_flagged_for_it_and_answers_first()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var cloud = new Cloud();
        // The cloud is handed over only when it is asked for, through this event.
        BraskPlayerPrefs.RequestCloudPrefsInstance += () => BraskPlayerPrefs.SetCloudPrefsInstance(cloud);
        BraskPlayerPrefs.SetInt("Coins", 5);
        BraskPlayerPrefs.SetInt("Local", 6, bUseCloudIfAvailable: false);
        // Changed behind the back of BraskPlayerPrefs, so that cloud and local values differ and
        // show who answered.
        cloud.Values["Coins"] = 50;
        Assert.Equal((50, 5), (BraskPlayerPrefs.GetInt("Coins", 0), BraskPlayerPrefs.GetInt("Coins", 0, false)));
        // The cloud doesn't know "Local", so GetInt falls through to the local value, while HasKey
        // asks the cloud alone. With UseLocalFallThru off the default comes back.
        Assert.Equal(6, BraskPlayerPrefs.GetInt("Local", 0));
        Assert.False(BraskPlayerPrefs.HasKey("Local"));
        BraskPlayerPrefs.UseLocalFallThru = false;
        Assert.Equal(0, BraskPlayerPrefs.GetInt("Local", 0));

        // While a conflict is unresolved the cloud is left out, so the local 5 answers although
        // the cloud still holds 50.
        BraskPlayerPrefs.MarkUnresolved();
        Assert.Equal(5, BraskPlayerPrefs.GetInt("Coins", 0));
    }

    // The last line may be incomplete.
    private static int LastNumber(string output) =>
        output.Split('\n') is [.., var last, _] ? int.Parse(last, CultureInfo.InvariantCulture) : 0;

    /// <summary>
    /// Stands still at noon UTC on the given day of May 2030. Numbers seven apart fall on the same
    /// weekday and thus share a copy.
    /// </summary>
    private sealed class Day(int number) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2030, 5, number, 12, 0, 0, TimeSpan.Zero);
    }

    private sealed class Cloud : BraskPlayerPrefs.ICloudPrefsProvider
    {
        public Dictionary<string, object> Values { get; } = [];
        public bool IsAvailable => true;
        public bool IsSignedIn => true;
        public bool IsValidKey(string key) => true;
        public bool HasKey(string key) => Values.ContainsKey(key);
        public void SetInt(string key, int value) => Values[key] = value;
        public void SetBool(string key, bool value) => Values[key] = value;
        public void SetFloat(string key, float value) => Values[key] = value;
        public void SetString(string key, string value) => Values[key] = value;
        public int GetInt(string key, int defaultValue) => Get(key, defaultValue);
        public bool GetBool(string key, bool defaultValue) => Get(key, defaultValue);
        public float GetFloat(string key, float defaultValue) => Get(key, defaultValue);
        public string GetString(string key, string defaultValue) => Get(key, defaultValue);
        public void Delete(string key) => Values.Remove(key);
        public void DeleteAll() => Values.Clear();
        public void Sync() { }
        public void ResolveConflictTakeCloudPrefs() { }
        public void ResolveConflictTakeLocalPrefs() { }

        /// <summary>
        /// The cast unboxes, so a value must be read with the type it was stored with; an int read
        /// as a float throws InvalidCastException.
        /// </summary>
        private T Get<T>(string key, T otherwise) => Values.TryGetValue(key, out object? value) ? (T)value : otherwise;
    }
}
