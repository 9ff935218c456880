using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>
/// Waits for what other threads and programs do. How long they take says only how busy the machine is, so the limit is far away: it decides how long
/// a broken game hangs.
/// </summary>
internal static class Patience
{
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(10);

    /// <param name="meanwhile">What has to go on until then, such as the frames of a game.</param>
    public static void Await(Func<bool> hasHappened, Action? meanwhile = null, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        for (var clock = Stopwatch.StartNew(); !hasHappened(); Thread.Sleep(2))
        {
            if (clock.Elapsed > Limit) throw new TimeoutException($"It never happens: {what}");
            if (meanwhile == null) continue;
            meanwhile();
            // The pool's threads get their turn, too. Otherwise, a game would give up on a service that has had no time to answer.
            Task.Run(static () => { }).Wait();
        }
    }
}
