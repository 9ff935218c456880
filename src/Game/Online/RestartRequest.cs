namespace BobbleRally;

/// <summary>Decides whether there is another try in a race with others, which may take a while.</summary>
internal interface IRestarter
{
    event Action<bool>? OnRestartComplete;

    void RestartLevel();
}

internal static class RestartRequest
{
    /// <param name="done">Hears the answer, once.</param>
    public static void Send(IRestarter restarter, Action<bool> done)
    {
        Await(restarter, done);
        restarter.RestartLevel();
    }

    /// <summary>Somebody else has asked, or will.</summary>
    public static void Await(IRestarter restarter, Action<bool> done)
    {
        restarter.OnRestartComplete += Answer;

        void Answer(bool success)
        {
            restarter.OnRestartComplete -= Answer;
            done(success);
        }
    }
}
