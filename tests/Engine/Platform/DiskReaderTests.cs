/*
 * Checks how DiskReader and SafeFile deal with files that are damaged, missing or held by someone
 * else, using real files in a temporary folder. The Read helper stands for a caller that parses
 * the content and throws a FormatException where it makes no sense.
 */
namespace Engine.Tests;

public sealed class DiskReaderTests
{
    /// <summary>"new" and "old" are the contents of the file and of the copy before it; "x" is damaged, and "-" isn't there.</summary>
    [Theory]
    [InlineData("new", "old", "new", "new old")]
    [InlineData("x", "old", "old", "old x")]
    [InlineData("x", "-", "nothing", "x")]
    [InlineData("x", "x", "nothing", "x x")]
    [InlineData("-", "-", "nothing", "")]
    public void A_damaged_file_is_set_aside_once_and_costs_only_itself(string content, string before, string read, string left)
    {
        string folder = Directory.CreateTempSubdirectory("engine-").FullName, path = Path.Combine(folder, "board");
        if (content != "-") File.WriteAllText(path, content);
        if (before != "-") File.WriteAllText(path + ".previous", before);
        // Two starts with new objects: the second must read the same and set nothing aside again.
        for (int start = 0; start < 2; start++) Assert.Equal(read, Read(new SafeFile(path)) ?? "nothing");
        // Joins the contents in the order of the file names. "old x" thus means that the damaged
        // content, first at the start, now comes after the good copy.
        Assert.Equal(left, string.Join(' ', Directory.GetFiles(folder).Order().Select(File.ReadAllText)));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_holds_a_hundred_files_for_good_is_waited_for_only_once()
    {
        string folder = Directory.CreateTempSubdirectory("engine-").FullName;
        // One reader serves all hundred files, so that it can remember having waited in vain.
        var reader = new DiskReader((_, _) => { });
        var held = new List<FileStream>();
        long start = Environment.TickCount64;
        for (int i = 0; i < 100; i++)
        {
            string path = Path.Combine(folder, $"{i}");
            File.WriteAllText(path, "sound");
            // FileShare.None keeps others from opening the file until the stream is disposed.
            held.Add(File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None));
            var file = new SafeFile(path);
            Assert.Null(Read(file, reader));
            Assert.Throws<IOException>(() => file.Write("worse"u8));
        }
        // The lower limit shows that the reader did wait for a while before it gave up.
        Assert.InRange(Environment.TickCount64 - start, 1000, 200_000);       // a hundred times, it would be 300 seconds
        // Must come before the files are read below, which the open streams would prevent.
        held.ForEach(file => file.Dispose());
        Assert.All(Directory.GetFiles(folder), file => Assert.Equal("sound", File.ReadAllText(file)));
        // A held file isn't a damaged one: none was set aside, and the failed writes left no extra
        // files.
        Assert.Equal(100, Directory.GetFiles(folder).Length);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Returns null if neither the file nor its copy can be read. The content "x" counts as
    /// damaged, and any other text as sound.
    /// </summary>
    private static string? Read(SafeFile file, DiskReader? reader = null) => (reader ?? new DiskReader((_, _) => { })).Read(file, content =>
        System.Text.Encoding.UTF8.GetString(content) is var text and not "x" ? text : throw new FormatException("It is damaged."));
}
