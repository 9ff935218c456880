/*
 * Feeds IdleCode.Find with mappings written as Linux lists them in smaps and expects the start and
 * length of those that are executable and unchanged.
 */
namespace Engine.Tests;

public sealed class IdleCodeTests
{
    [Fact]
    public void Only_code_that_stands_in_its_file_as_it_is_may_go()
    {
        // The second and third fall out for 4 kB that were changed or swapped, the next two
        // because they aren't executable.
        string[] map =
        [
            .. Mapping("1000-3000 r-xp 00001000 00:1b 77 /usr/lib/libplain.so"),
            .. Mapping("4000-5000 r-xp 00001000 00:1b 78 /usr/lib/libhooked.so", changed: 4),
            .. Mapping("5000-6000 r-xp 00001000 00:1b 79 /usr/lib/libhooked.so", swapped: 4),
            .. Mapping("6000-7000 rw-p 00003000 00:1b 77 /usr/lib/libplain.so"),
            .. Mapping("8000-9000 r--p 00000000 00:1b 77 /usr/lib/libplain.so"),
            .. Mapping("7fff00001000-7fff00002000 r-xp 00001000 00:1b 80 /usr/bin/high"),
        ];
        // 1000-3000 becomes start 0x1000 and length 0x2000. The high address shows that more than
        // 32 bits are read.
        Assert.Equal([(0x1000, 0x2000), (unchecked((nint)0x7fff00001000), 0x1000)], IdleCode.Find(map));
    }

    private static string[] Mapping(string range, int changed = 0, int swapped = 0) =>
        [range, "Rss:                   4 kB", $"Anonymous:      {changed,8} kB", $"Swap:           {swapped,8} kB", "SwapPss:               0 kB", "VmFlags: rd ex mr mw me"];
}
