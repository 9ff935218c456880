/*
 * Finds the classes marked with PlatformTestAttribute and turns each into a component on an object
 * of its own. OnCreated creates them all before RunTests takes them in turn, while Uncover keeps
 * posting itself to the world and watches for overdue stages. Both Create and RunTests add to
 * m_testResults, from which WriteTestReport makes the report and End decides how the game closes.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Runs all platform tests one after the other, writes a report, and ends the game, with an error code if a test has failed.</summary>
public sealed partial class TestRunner : Component
{
    public const string Scene = "PlatformTests", k_report = "TestResults.json";

    /// <summary>
    /// Complete before RunTests loops over it; a change during the loop would make it throw.
    /// Finished tests stay in it, but aren't overdue, because Watch marks their last stage as over.
    /// </summary>
    private readonly List<PlatformTest> m_tests = [];
    private readonly List<TestResult> m_testResults = [];

    public sealed record TestResult(string Name, bool Passed, string FailReason);

    public sealed record TestReport(int NumberOfTests, int NumberOfPasses, int NumberOfFailures, bool AllTestsPassed, IReadOnlyList<TestResult> TestResults);

    public static void Build(World world)
    {
        // Comes before the runner is added, since the runner's OnCreated starts the tests.
        StandIns.AnswerForPlayer(world);
        Kit.Title("The tests of the platform are running. The window closes when they are over.", 28).In(Kit.Canvas("Title", order: 0)).Fill();
        world.Create("Tests").Add<TestRunner>();
    }

    protected override void OnCreated()
    {
        foreach (var type in FindTests()) Create(type);
        Run(RunTests());
        World.Post(Uncover);
    }

    // Closes an advertisement that covers the game: this component would be paused, too, and never notice that a test takes too long.
    private void Uncover()
    {
        // Ends the chain of posts once the runner is gone; otherwise it would go on without it.
        if (!this.IsAlive()) return;
        // This only clears the way. The failure itself is recorded by the test's Watch, when it
        // runs again and sees that the time is up.
        if (m_tests.Exists(static test => test.IsOverdue)) World.Interlude?.Destroy();
        World.Post(Uncover);
    }

    [UnconditionalSuppressMessage("Trimming", "IL2026", Justification = "Native builds keep the game's own code whole.")]
    private static IEnumerable<Type> FindTests()
    {
        Assembly[] libraries = [typeof(PlatformTestAttribute).Assembly, Assembly.GetEntryAssembly()!];
        // Without inheritance, a class derived from a marked test runs only if it carries the mark
        // itself.
        return libraries.SelectMany(static library => library.GetTypes()).Where(static type => type.IsDefined(typeof(PlatformTestAttribute), inherit: false));
    }

    // A test that can't even be created has failed, too.
    [UnconditionalSuppressMessage("Trimming", "IL2071", Justification = "Native builds keep the game's own code whole.")]
    [UnconditionalSuppressMessage("AOT", "IL3050", Justification = "All components share the code that adds them.")]
    private void Create(Type type)
    {
        try
        {
            // Add is generic and the type is known only at run time, hence the reflection. Invoke
            // wraps an exception in a TargetInvocationException, so the catch below takes the
            // message of the innermost one.
            var test = (PlatformTest)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(type).Invoke(World.Create(type.FullName!), [])!;
            test.SetName(type.Name);
            m_tests.Add(test);
        }
        catch (Exception error) { m_testResults.Add(new TestResult(type.Name, Passed: false, error.GetBaseException().Message)); }
    }

    private IEnumerator RunTests()
    {
        foreach (var test in m_tests)
        {
            // Comes back even if the test throws or hangs: Guard catches exceptions, and Watch
            // gives up after the time limit. So one bad test doesn't keep the next from running.
            yield return test.StartTest();
            m_testResults.Add(new TestResult(test.Name, !test.HasFailed, test.HasFailed ? test.FailureReason : "NA"));
            test.Owner.Destroy();
        }
        // The report is written first, because End makes the game quit.
        End(WriteTestReport());
    }

    private TestReport WriteTestReport()
    {
        // Tests that couldn't be created count as well: 12 results with 10 passed give 2 failures.
        int passed = m_testResults.Count(static result => result.Passed), failed = m_testResults.Count - passed;
        var report = new TestReport(m_testResults.Count, passed, failed, failed == 0, m_testResults);
        World.Log(LogKind.Plain, $"Total tests: {report.NumberOfTests} -- Passed: {report.NumberOfPasses} -- Failed: {report.NumberOfFailures}");
        // Without a data folder, the totals are only logged.
        if (World.DataFolder is { } folder)
            File.WriteAllText(Path.Combine(folder, k_report), JsonSerializer.Serialize(report, ReportLayout.Default.TestReport));
        return report;
    }

    private void End(TestReport report)
    {
        // The query runs only when string.Join reads it, so not at all if everything has passed.
        var failures = m_testResults.Where(static result => !result.Passed).Select(static result => $"{result.Name} has failed: {result.FailReason}");
        if (report.AllTestsPassed) World.WantsToQuit = true;
        else World.GiveUp(string.Join('\n', failures));
    }

    [JsonSerializable(typeof(TestReport))]
    private sealed partial class ReportLayout : JsonSerializerContext;
}
