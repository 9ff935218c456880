using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>The <see cref="TestRunner"/> runs every class that has this mark itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PlatformTestAttribute : Attribute;

/// <summary>
/// A test of something that the game can't do itself, run inside of the game: on any machine, with whatever stands behind its services there.
/// It has failed when anything in it throws or takes too long.
/// </summary>
public abstract class PlatformTest : Component
{
    private double m_end;
    private bool m_isStageOver = true;

    public string Name { get; private set; } = "";
    public bool HasFailed { get; private set; }

    /// <summary>The first one.</summary>
    public string FailureReason { get; private set; } = "";

    /// <summary>Its stage should be over by now.</summary>
    public bool IsOverdue => !m_isStageOver && Time.RealNow >= m_end;

    /// <summary>For each stage, in seconds that pass in a pause, too.</summary>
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

    /// <summary>Whatever became of the test.</summary>
    protected virtual IEnumerator After() { yield return null; }

    protected static Wait WaitForSeconds(float time) => Wait.Seconds(time);

    /// <param name="waitMessage">Logged when it isn't there yet.</param>
    protected IEnumerator WaitForNotNull(Func<object?> find, string waitMessage = "")
    {
        if (waitMessage != "" && find() == null) World.Log(LogKind.Plain, waitMessage);
        while (find() == null) yield return null;
    }

    /// <param name="ask">Gets whom to answer. Nobody may do so twice.</param>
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

    // A routine that throws only ends. So this one goes through the steps itself, and through those that they wait for.
    private IEnumerator Guard(Func<IEnumerator> stage)
    {
        var open = new Stack<IEnumerator>();
        while (GoOn(stage, open)) yield return open.Peek().Current;
        m_isStageOver = true;
    }

    /// <returns>False at the end.</returns>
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
