/*
 * Plays the backend without a network. LogIn succeeds on the spot, whereas Execute notes the
 * function and posts the outcome to the current world.
 */
namespace BobbleRally.Tests;

/// <summary>Answers what it is told to, and remembers what it was asked.</summary>
internal sealed class FakeBackend : BraskBackend.IBackend
{
    public event Action<bool>? LogInSuccess;

    public bool IsConnected => IsLoggedIn;
    public bool IsLoggedIn { get; private set; }
    public List<string> Asked { get; } = [];

    /// <summary>By event. The others fail.</summary>
    public Dictionary<string, Dictionary<string, object?>> Answers { get; } = [];

    public void LogIn()
    {
        IsLoggedIn = true;
        LogInSuccess?.Invoke(false);
    }

    public void Execute(string function, IReadOnlyDictionary<string, object?> data, Action<IReadOnlyDictionary<string, object?>?>? successCallback,
        Action<int, string>? failureCallback, float timeout, bool persistent)
    {
        Asked.Add(function);
        // The answer is looked up when the posted action runs, so one that is prepared shortly
        // after the call still counts. Data, timeout and persistence are ignored.
        Engine.World.Current.Post(() =>
        {
            if (Answers.TryGetValue(function, out var answer)) successCallback?.Invoke(answer);
            else failureCallback?.Invoke(0, "no answer");
        });
    }
}
