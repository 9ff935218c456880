/*
 * Tests how the world's Resources turn JSON files of a content folder into records, remember them
 * and report what is wrong. The attribute on the assembly hands the engine the generated
 * MillRecords, through which a Mill can be read. The tests write files into a folder of their own,
 * ask for them by path without the ending, and look at the record and the log.
 */
using System.Text.Json.Serialization;

[assembly: Engine.Records<Engine.Tests.ResourcesTests.MillRecords>]

namespace Engine.Tests;

public sealed partial class ResourcesTests : IDisposable
{
    /// <summary>
    /// The test class is made anew for each case, so neither files nor log lines pass from one to
    /// the next.
    /// </summary>
    private readonly string m_folder = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly List<string> m_log = [];

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    /// <summary>
    /// A misspelled field, a wrong kind of value, an unknown name, a missing field and a number in
    /// place of a name: each has to be refused with its own hint.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "Odd", "bladeLenght": 9 }""", "bladeLenght: there is no such field here.")]
    [InlineData("""{ "name": "Odd", "bladeLength": "long" }""", "bladeLength: another kind of value is wanted here.")]
    [InlineData("""{ "name": "Odd", "speed": "Quick" }""", "speed: it must be one of Slow, Fast.")]
    [InlineData("""{ "bladeLength": 9 }""", "'name' is missing.")]
    [InlineData("""{ "name": "Odd", "speed": 1 }""", "speed: it must be one of Slow, Fast.")]
    public void Who_writes_a_file_is_told_what_to_mend_and_where(string json, string mistake)
    {
        File.WriteAllText(Path.Combine(m_folder, "mill.json"), $"// A mill\n{json}");
        using var world = new World(new WorldSetup { ContentFolder = m_folder, Log = (_, text) => m_log.Add(text) });
        Assert.Null(world.Resources.Find<Mill>("mill"));
        Assert.Equal([$"mill.json can't be read: line 2, {mistake}"], m_log);
    }

    /// <summary>
    /// Comments and a comma at the end are accepted, and missing fields take the defaults of Mill.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "Tall", /* metres */ "bladeLength": 9.5, }""", "Tall 9.5 Slow")]
    [InlineData("""{ "name": "Small", "speed": "Fast" }""", "Small 6 Fast")]
    [InlineData("""{ "name": "Odd", "bladeLenght": 9 }""", null)]
    [InlineData("""{ "bladeLength": 9 }""", null)]
    [InlineData("null", null)]
    [InlineData(null, null)]
    public void A_record_is_read_once_and_what_is_wrong_with_it_is_said_once(string? json, string? expected)
    {
        // Here null means that there is no file at all, while the text "null" makes a file that
        // holds nothing but a JSON null. Both count as failures.
        if (json != null) File.WriteAllText(Path.Combine(m_folder, "mill.json"), json);
        using var world = new World(new WorldSetup { ContentFolder = m_folder, Log = (_, text) => m_log.Add(text) });
        var mill = world.Resources.Find<Mill>("mill");
        Assert.Equal(expected, mill is null ? null : FormattableString.Invariant($"{mill.Name} {mill.BladeLength} {mill.Speed}"));
        // The second call must give the same object, or null again without another line in the
        // log: failures are remembered too.
        Assert.Same(mill, world.Resources.Find<Mill>("mill"));
        Assert.Equal(expected == null ? 1 : 0, m_log.Count);
    }

    [Fact]
    public void A_missing_file_can_come_later_and_what_is_in_use_outlives_a_clearing()
    {
        using var world = new World(new WorldSetup { ContentFolder = m_folder, Log = (_, text) => m_log.Add(text) });
        // This one has no file to come back from, so it must outlive ForgetUnused although nobody
        // holds it.
        world.Resources.Add("made", new Mill("Made"));
        File.WriteAllText(Path.Combine(m_folder, "used.json"), """{ "name": "Used" }""");
        File.WriteAllText(Path.Combine(m_folder, "idle.json"), """{ "name": "Idle" }""");
        File.WriteAllText(Path.Combine(m_folder, "once.json"), """{ "name": "Once" }""");
        // The variable is used again in the last assertion, so the record stays in use while the
        // unused ones are forgotten.
        var used = world.Resources.Find<Mill>("used");
        Assert.Equal((null, "Idle"), (NameOf("late"), NameOf("idle")));
        // With keeps: false nothing is remembered, and two calls read the file twice.
        Assert.NotSame(world.Resources.Find<Mill>("once", keeps: false), world.Resources.Find<Mill>("once", keeps: false));
        // Neither change is noticed by itself: "late" is remembered as missing and "idle" with its
        // old content, until the two calls below.
        File.WriteAllText(Path.Combine(m_folder, "late.json"), """{ "name": "Late" }""");
        File.WriteAllText(Path.Combine(m_folder, "idle.json"), """{ "name": "New" }""");

        world.Resources.ForgetFailures();
        world.Resources.ForgetUnused();
        Assert.Equal(("Late", "New", "Made"), (NameOf("late"), NameOf("idle"), NameOf("made")));
        Assert.Same(used, world.Resources.Find<Mill>("used"));

        // Returns just the name, so that the test itself doesn't hold on to the record.
        string? NameOf(string path) => world.Resources.Find<Mill>(path)?.Name;
    }

    [Fact]
    public void What_nothing_can_be_drawn_without_is_waited_for()
    {
        // It comes when the log says that it is missing.
        void Update(LogKind kind, string text) => File.WriteAllText(Path.Combine(m_folder, "late.json"), """{ "name": "Late" }""");
        // The file is missing at first. The log line about that calls Update, which writes it, and
        // Require then has to try again instead of failing.
        using var world = new World(new WorldSetup { ContentFolder = m_folder, Log = Update });
        Assert.Equal("Late", world.Resources.Require<Mill>("late").Name);
        // One miss is enough for this to stay false, even though the record has come since; as
        // unreadable it is no longer listed.
        Assert.False(world.Resources.IsWhole);
        Assert.Null(world.Resources.FindUnreadable());
    }

    /// <summary>
    /// Name has no default and is therefore required, while the other two may be left out.
    /// </summary>
    internal sealed record Mill(string Name, float BladeLength = 6, MillSpeed Speed = MillSpeed.Slow);

    /// <summary>
    /// Reads the value by its name and refuses numbers, as the case with "speed": 1 expects.
    /// </summary>
    [JsonConverter(typeof(NameText<MillSpeed>))]
    internal enum MillSpeed { Slow, Fast }

    [JsonSerializable(typeof(Mill))]
    internal sealed partial class MillRecords : JsonSerializerContext;
}
