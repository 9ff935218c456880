/*
 * Runs the scene of the test runner in a headless game until it wants to quit, then compares the
 * JSON report it leaves in the data folder with what the nested tests must bring. Those nested
 * classes are samples: one passes, and the others fail by an assertion, an exception, the time
 * limit or their constructor. The runner finds them by their attribute, beside the tests of the
 * game itself.
 */
using System.Collections;
using System.Text.Json;
using BobbleRally.Testing;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The runner must find the tests below, just as those of the game.</summary>
public sealed class PlatformTestTests
{
    [Fact]
    public void The_report_says_what_became_of_each_test_and_a_failure_fails_the_game()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(
            TestRunner.Scene, new WorldSetup { DataFolder = folder.Path }, static world => DeveloperTools.AddTo(world, showsButton: false));
        // Time advances in steps of a second, and 300 of them bound the loop if the runner never
        // quits.
        for (int seconds = 0; seconds < 300 && !game.World.WantsToQuit; seconds++) game.Run(1);
        var report = JsonSerializer.Deserialize<TestRunner.TestReport>(File.ReadAllText(Path.Combine(folder.Path, TestRunner.k_report)))!;
        string[] expected =
        [
            $"{nameof(Breaking)}: There is no such thing.", $"{nameof(BrowserTest)}: NA", $"{nameof(ClipboardTest)}: NA",
            $"{nameof(Covered)}: Test wasn't over after 2 seconds.", $"{nameof(Endless)}: Test wasn't over after 2 seconds.", $"{nameof(LogInTest)}: NA",
            $"{nameof(Lying)}: One isn't two.",
            $"{nameof(MailTest)}: NA", $"{nameof(NoticeTest)}: NA", $"{nameof(Passing)}: NA", $"{nameof(ShopTest)}: NA", $"{nameof(ShowAdtest)}: NA",
            $"{nameof(Unborn)}: No.",
        ];
        // Sorting by ordinal makes the order of the runs irrelevant, so a new entry in the
        // expected list must stand in ordinal order too.
        Assert.Equal(expected, report.TestResults.Select(result => $"{result.Name}: {result.FailReason}").Order(StringComparer.Ordinal));
        // Eight lines above end in NA and count as passes. Breaking, Covered, Endless, Lying and
        // Unborn are the five failures.
        Assert.Equal((13, 8, 5, false), (report.NumberOfTests, report.NumberOfPasses, report.NumberOfFailures, report.AllTestsPassed));
        Assert.Contains("Lying has failed: One isn't two.", game.World.Failure);
        // Exactly 3 shows that After ran once although the test had failed, and that the line
        // setting 100 was never reached. Otherwise it would be 103.
        Assert.Equal(3, Lying.Cleaned);
    }

    [PlatformTest]
    internal class Passing : PlatformTest
    {
        protected override IEnumerator Test()
        {
            // The null of the first frames keeps the test waiting, so it passes only if the runner
            // goes on over several frames.
            yield return WaitForNotNull(() => World.Time.Frame > 5 ? this : null, "Waiting");
            AssertFalse(false);
        }
    }

    /// <summary>Without the attribute, it isn't a test.</summary>
    internal sealed class Unmarked : Passing;

    [PlatformTest]
    internal sealed class Lying : PlatformTest
    {
        [ThreadStatic] private static int s_cleaned;

        public static int Cleaned => s_cleaned;

        protected override IEnumerator Test()
        {
            // The assertion fails inside a nested routine, a frame later, and must still end the
            // outer one.
            yield return Check();
            s_cleaned = 100;
        }

        protected override IEnumerator After()
        {
            s_cleaned += 3;
            yield break;
        }

        private static IEnumerator Check()
        {
            yield return null;
            AssertTrue(1 == 2.0, "One isn't two.");
        }
    }

    [PlatformTest]
    internal sealed class Breaking : PlatformTest
    {
        /// <summary>
        /// Without a yield this isn't an iterator, so it throws at the call itself and not at the
        /// first step.
        /// </summary>
        protected override IEnumerator Before() => throw new InvalidOperationException("There is no such thing.");
    }

    [PlatformTest]
    internal sealed class Endless : PlatformTest
    {
        protected override float TimeLimit => 2;

        protected override IEnumerator Test()
        {
            yield return Wait.Until(static () => false);
        }
    }

    [PlatformTest]
    internal sealed class Covered : PlatformTest
    {
        protected override float TimeLimit => 2;

        protected override IEnumerator Test()
        {
            // The body ends after one more step, yet the report must name the time limit, because
            // the interlude is never taken away.
            World.Interlude = World.Create("Advertisement");
            yield return null;
        }
    }

    [PlatformTest]
    internal sealed class Unborn : PlatformTest
    {
        public Unborn() => throw new InvalidOperationException("No.");
    }
}
