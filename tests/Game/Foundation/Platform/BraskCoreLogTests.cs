/*
 * Checks which messages reach the world's Log callback and which reach the listeners of
 * BraskCore.LogEvent, how a reported exception is printed, and what MemLog lists. Each test builds
 * a world whose callback fills m_printed, enters it and then logs. The list is cleared where
 * earlier lines would spoil an exact comparison.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class BraskCoreLogTests
{
    private readonly List<string> m_printed = [];

    [Fact]
    public void Channels_decide_what_prints_and_listeners_hear_everything()
    {
        using var world = new World(new WorldSetup { Log = (kind, text) => m_printed.Add(text) });
        using var visit = world.Enter();
        var heard = new List<string>();
        // The listener that throws is added first, so the one after it hears a message only if the
        // exception is caught for each listener separately.
        BraskCore.LogEvent += (_, _, _) => throw new InvalidOperationException("Broken on purpose");
        BraskCore.LogEvent += (message, _, willPrint) => heard.Add($"{message} {willPrint}");

        BraskCore.SetLogChannelStatus("Quiet", false);
        BraskCore.Log("before the core", "Quiet");
        Assert.Contains("before the core", m_printed);

        // The channel was switched off before Create and its message was printed all the same, so
        // it is switched off again once the core exists.
        BraskCore.Create();
        BraskCore.SetLogChannelStatus("Quiet", false);
        m_printed.Clear();
        BraskCore.Log("hidden", "Quiet");
        // One channel that is on is enough to print. Names are case-sensitive: "quiet" isn't
        // "Quiet" and prints by default.
        BraskCore.Log("one of two", "Quiet", "Loud");
        BraskCore.Log("by default");
        BraskCore.Log("another channel", "quiet");

        Assert.Equal(["one of two", "by default", "another channel"], m_printed.Where(text => !text.Contains("Broken on purpose")));
        Assert.Equal(4, m_printed.Count(text => text.Contains("Broken on purpose")));
        Assert.Equal(["hidden False", "one of two True", "by default True", "another channel True"], heard.TakeLast(4));
    }

    [Fact]
    public void An_exception_is_printed_with_its_own_calls_and_those_that_report_it()
    {
        using var world = new World(new WorldSetup { Log = (kind, text) => m_printed.Add($"{kind}: {text}") });
        using var visit = world.Enter();
        // This exception was never thrown and so has no stack trace. The test's own name can only
        // come from the calls that lead to LogException.
        BraskCore.LogException(new InvalidOperationException("Lost"));
        Assert.StartsWith("Exception: System.InvalidOperationException: Lost\n", Assert.Single(m_printed));
        Assert.Contains($"{typeof(BraskCoreLogTests).FullName}.{nameof(An_exception_is_printed_with_its_own_calls_and_those_that_report_it)}\n", m_printed[0]);
    }

    [Fact]
    public void Whoever_looks_for_memory_finds_the_largest_first()
    {
        using var world = new World(new WorldSetup { Log = (_, text) => m_printed.Add(text) });
        using var visit = world.Enter();
        world.Resources.Find<Sprite>("icons/ghost");
        world.Resources.Find<Sprite>("icons/nothing");
        // 400,000 samples of two bytes are 800,000 bytes, more than the 256 × 256 × 4 = 262,144 of
        // the icon, so the sound is listed first although it was added last.
        world.Resources.Add("sounds/beep", new AudioClip(new short[400_000]));
        m_printed.Clear();
        BraskCore.MemLog("now", verbose: true);
        Assert.Equal(
            ["MEMLOG objects=2", "MEMLOG object 0 name=sounds/beep mem=800000", "MEMLOG tex2d 1 name=icons/ghost dim=256x256 mem=262144", "MEMLOG mem=1062144"],
            m_printed[1..]);
    }
}
