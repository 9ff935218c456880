using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Marks a class that the <see cref="TestRunner"/> runs by itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PlatformTestAttribute : Attribute;

/// <summary>
/// A test that runs inside the game, for things that the game can't do by itself. It works on any machine, with the providers there. It fails if
/// anything in it throws or takes too long.
/// </summary>
public abstract class PlatformTest : Component
{
    private double m_end;
    private bool m_isStageOver = true;

    public string Name { get; private set; } = "";
    public bool HasFailed { get; private set; }

    /// <summary>The reason for the first failure.</summary>
    public string FailureReason { get; private set; } = "";

    /// <summary>The present stage of the test has taken too long.</summary>
    public bool IsOverdue => !m_isStageOver && Time.RealNow >= m_end;

    /// <summary>The limit for each stage, in seconds of real time.</summary>
    protected virtual float TimeLimit => 60;

    public void SetName(string name) => Name = name;

    public IEnumerator StartTest()
    {
        yield return Watch(Before);
        if (!HasFailed) yield return Watch(Test);
        yield return Watch(After);
    }

    protected virtual IEnumerator Before() { yield return null; }

    protected virtual IEnumerator Test() { yield return null; }

    /// <summary>Runs at the end, also if the test has failed.</summary>
    protected virtual IEnumerator After() { yield return null; }

    protected static Wait WaitForSeconds(float time) => Wait.Seconds(time);

    /// <param name="waitMessage">Logged if the value isn't there yet.</param>
    [ForPhones] protected IEnumerator WaitForNotNull(Func<object?> find, string waitMessage = "")
    {
        if (waitMessage != "" && find() == null) World.Log(LogKind.Plain, waitMessage);
        while (find() == null) yield return null;
    }

    /// <param name="ask">Gets the callback to be tested. The test fails if it is called twice.</param>
    protected static IEnumerator WaitForAnswer<T>(Action<Action<T>> ask, Action<T>? take = null)
    {
        bool isThere = false;
        ask(answer =>
        {
            Assert(!isThere, "It answers twice.");
            isThere = true;
            take?.Invoke(answer);
        });
        while (!isThere) yield return null;
    }

    protected static void AssertTrue(bool condition, string message = "") => Assert(condition, message);

    protected static void AssertFalse(bool condition, string message = "") => Assert(!condition, message);

    protected static void Assert(bool condition, string message = "")
    {
        if (!condition) throw new InvalidOperationException(message == "" ? "Assert failed" : message);
    }

    private void AbortTest(string reason)
    {
        if (!HasFailed)
        {
            HasFailed = true;
            FailureReason = reason;
        }
    }

    private IEnumerator Watch(Func<IEnumerator> stage)
    {
        m_isStageOver = false;
        m_end = Time.RealNow + TimeLimit;
        var steps = Run(Guard(stage));
        while (!steps.IsOver && !IsOverdue) yield return null;
        if (!steps.IsOver) AbortTest($"{stage.Method.Name} wasn't over after {TimeLimit} seconds.");
        else if (!m_isStageOver) AbortTest($"{stage.Method.Name} broke off.");
        steps.Stop();
        m_isStageOver = true;
    }

    // An exception in a routine would only end it. So this method runs the test's steps itself, including nested routines.
    private IEnumerator Guard(Func<IEnumerator> stage)
    {
        var open = new Stack<IEnumerator>();
        while (GoOn(stage, open)) yield return open.Peek().Current;
        m_isStageOver = true;
    }

    /// <returns>False at the end of the routine.</returns>
    private bool GoOn(Func<IEnumerator> stage, Stack<IEnumerator> open)
    {
        try
        {
            if (open.Count == 0) open.Push(stage());
            while (open.TryPeek(out var steps))
            {
                if (!steps.MoveNext()) open.Pop();
                else if (steps.Current is IEnumerator inner) open.Push(inner);
                else return true;
            }
        }
        catch (Exception error)
        {
            World.Log(LogKind.Plain, $"{Name}: {error}");
            AbortTest(error.Message);
        }
        return false;
    }
}
