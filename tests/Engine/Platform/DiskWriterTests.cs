/*
 * Tries what becomes of writes that fail because something stands in their way on the disk. A
 * world's DiskWriter keeps such a write as a draft, answers from it meanwhile and tries again
 * later, at the latest while the world is disposed. The tests block a path on purpose, write,
 * clear the path and then look at the real files. The test class is made anew for each case, so
 * each has a folder and a log of its own.
 */
namespace Engine.Tests;

public sealed class DiskWriterTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("engine-").FullName;
    private readonly List<string> m_log = [];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_cannot_be_written_follows_later_unless_nobody_wants_it_any_more(bool worksInBackground)
    {
        using var world = new World(new WorldSetup { LoadsInBackground = worksInBackground, Log = (_, text) => { lock (m_log) m_log.Add(text); } });
        string inTheWay = FileOf("full");
        File.WriteAllText(inTheWay, "");
        // "full" is a plain file for now, so nothing can be created below it, and three of the
        // writes must fail.
        SafeFile stuck = new(FileOf("stuck")), changed = new(FileOf("full/changed")), unwanted = new(FileOf("full/unwanted")),
            cleared = new(FileOf("full/old/cleared"));
        // A folder with the name of the temporary file blocks this write in another way, and it
        // stays there to the end.
        Directory.CreateDirectory(stuck.FullName + ".new");
        foreach (var file in (SafeFile[])[stuck, changed, unwanted, cleared])
            foreach (byte version in (byte[])[1, 2]) Assert.False(await world.DiskWriter.Write(file, new[] { version }));
        // The second version has replaced the first, so only [2] is left to be written.
        Assert.Equal([2], world.DiskWriter.FindDraft(changed));
        Assert.NotNull(world.DiskWriter.FindProblem(changed));
        world.DiskWriter.Delete(unwanted);
        world.DiskWriter.DeleteFolder(FileOf("full/old"));

        File.Delete(inTheWay);
        Patience.Await(() => world.DiskWriter.FindProblem(changed) == null, world.Frame);
        Assert.Equal([2], File.ReadAllBytes(changed.FullName));
        // The deleted draft and the one in the deleted folder must not come back once the way is
        // free.
        Assert.Equal(["changed"], Directory.GetFileSystemEntries(FileOf("full")).Select(Path.GetFileName));
        // Nothing of "stuck" has reached its place, yet it exists for the game because its draft
        // counts.
        Assert.Equal((true, null), (world.DiskWriter.Exists(stuck), world.DiskWriter.FindProblem(changed)));
        // Eight writes have failed and been tried again, but each of the four files is reported
        // once.
        lock (m_log) Assert.Equal(4, m_log.Count(line => line.Contains("can't be written", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task What_another_program_holds_for_a_moment_is_written_even_if_the_game_ends_just_then()
    {
        var file = new SafeFile(FileOf("held"));
        string inTheWay = Directory.CreateDirectory(file.FullName + ".new").FullName;
        var world = new World(new WorldSetup { LoadsInBackground = true, Log = (_, _) => { } });
        Assert.False(await world.DiskWriter.Write(file, new byte[] { 1 }));
        // A thread of its own: one of the pool might come too late on a busy machine.
        var release = new Thread(() =>
        {
            Thread.Sleep(100);
            Directory.Delete(inTheWay);
        });
        release.Start();
        // The way is still blocked here for about 100 ms, so disposing has to go on trying instead
        // of giving up at the first failure.
        world.Dispose();
        release.Join();
        Assert.Equal([1], File.ReadAllBytes(file.FullName));
    }

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    private string FileOf(string name) => Path.Combine(m_folder, name);
}
