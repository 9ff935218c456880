/*
 * Checks how Prefs keeps named values in a text file. A TestFolder comes first, then a world on
 * it, and the world is entered before Prefs is used; leaving the scope undoes this in reverse.
 * Values go out through the Set methods, and mostly a second Prefs of the same name reads them
 * from the file, so the result can't come from the first one's memory. Two tests instead put text
 * of their own into the file, to see what Load refuses and what it must go on reading.
 */
using System.Globalization;

namespace BobbleRally.Tests;

public sealed class PrefsTests
{
    [Theory]
    [InlineData("")]
    [InlineData("de-DE")]
    [InlineData("th-TH")]
    public void All_values_read_back_whatever_the_machine_speaks(string culture)
    {
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        var written = new Prefs("values", false);
        written.SetInt("Debt", -1234567);
        written.SetFloat("Time", 123456.789f);
        written.SetFloat("Small", 0.00001f);
        written.SetFloat("Large", 15_000_000);
        written.SetBool("Flag", true);
        written.SetString("Text", "a=b,c");
        written.SetString("Nothing", null);
        written.Save(true);
        // A float is written with seven digits: 123456.789 becomes 123456.8, so that is what the
        // reading below expects. In German the decimal sign would be a comma, which already
        // separates the hash from the value.
        Assert.Contains(",f123456.8\n", written.ToString());
        Assert.Contains(",f1E-05\n", written.ToString());
        Assert.Contains(",f1.5E+07\n", written.ToString());
        Assert.Equal(written.ToString(), File.ReadAllText(folder.FileOf("values.dat")));

        var read = new Prefs("values", false);
        Assert.Equal(written.ToString(), read.ToString());
        Assert.Equal(-1234567, read.GetInt("Debt", 0));
        Assert.Equal(123456.8f, read.GetFloat("Time", 0));
        Assert.True(read.GetBool("Flag", false));
        Assert.Equal("a=b,c", read.GetString("Text", ""));
        // A null text is stored as an empty one. The key exists, so the default "?" isn't used.
        Assert.Equal("", read.GetString("Nothing", "?"));
    }

    [Fact]
    public void No_name_or_text_makes_the_file_unreadable()
    {
        // These contain the file's own separators and line ends, and lone halves of surrogate
        // pairs, which UTF-8 can't encode.
        string[] names = ["a=b", "two\r\nlines", "", "half \ud83d", "half \ud83e", "ünï ☃ 🚗", "a,b"];
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        // With true, setting a value saves it at once, so no call of Save is needed before the
        // second Prefs reads.
        var written = new Prefs("names", true);
        foreach (string name in names) written.SetString(name, $"{name}\n{name}\r");
        var read = new Prefs("names", false);
        Assert.True(read.HasLoaded);
        Assert.All(names, name => Assert.True(read.HasKey(name)));
        // The line feed and the carriage return each came back as a space, since a raw one would
        // split the entry.
        Assert.Equal("ünï ☃ 🚗 ünï ☃ 🚗 ", read.GetString("ünï ☃ 🚗", ""));
    }

    [Theory]
    [InlineData("i250", "i350")]        // a richer player
    [InlineData("2\n", "3\n")]          // cut off
    [InlineData("2\n", "1\n")]
    [InlineData("2\n", "-2\n")]
    [InlineData("2\n", "")]
    [InlineData("Premium=", "Premiums=")]
    [InlineData(",bTrue", ",b")]
    public void A_changed_file_loads_empty(string from, string to)
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        var prefs = new Prefs("changed", false);
        prefs.SetInt("Premium", 250);
        prefs.SetBool("Flag", true);
        prefs.Save(true);
        string file = folder.FileOf("changed.dat"), text = File.ReadAllText(file);
        // Makes sure that the replacement below really changes something, should the format ever
        // change.
        Assert.Contains(from, text);
        File.WriteAllText(file, text.Replace(from, to, StringComparison.Ordinal));
        // The same object loads again: its two values from before must be gone, and being empty
        // must not count as a change to save.
        prefs.Load();
        Assert.Equal((0, false, false), (prefs.Count, prefs.HasLoaded, prefs.Dirty));
    }

    // Otherwise, old saved games couldn't be read any more. The salt and the hash are part of the format.
    [Fact]
    public void The_format_stays_as_it_is()
    {
        using var folder = new TestFolder();
        // The hashes in old.dat are fixed, so the device id is fixed too, before the world opens.
        File.WriteAllText(folder.FileOf("deviceid.dat"), "0123456789abcdef0123456789abcdef");
        File.WriteAllText(folder.FileOf("old.dat"), "2\nPremium=3B5B14D6,i250\nBest=446BFC07,f99.5\n");
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        Assert.Equal(250, new Prefs("old", false).GetInt("Premium", 0));
    }

    [Fact]
    public void A_race_holds_back_all_but_forced_saves()
    {
        using var folder = new TestFolder();
        using var world = folder.NewWorld();
        using var visit = world.Enter();
        var prefs = new Prefs("race", true);
        // The flag is static, so it also holds back a Prefs that already existed when it was set.
        Prefs.m_blockAutoSave = true;
        prefs.SetInt("Coins", 1);
        Assert.True(prefs.Dirty);
        Assert.False(File.Exists(folder.FileOf("race.dat")));
        prefs.Save(true);
        Assert.False(prefs.Dirty);
        Assert.Equal(1, new Prefs("race", false).GetInt("Coins", 0));
    }
}
