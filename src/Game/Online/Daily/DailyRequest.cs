using System.Collections;

namespace BobbleRally;

/// <summary>A request about the races of the day, while nothing can be pressed. To be run with "Ask".</summary>
internal static class DailyRequest
{
    /// <param name="take">Reads the reply.</param>
    /// <param name="done">Called only if there is a reply, and it could be read.</param>
    public static IEnumerator Send(string name, (string Key, object? Value)[] arguments, Action<ResponseHelper> take, Action<bool> done)
    {
        if (!Game.CanAskService) yield break;
        UILoadingPopup.Show();
        var request = ChallengeRequest.Send(name, arguments);
        yield return request;
        if (request.Reply is not { } reply) yield break;
        take(reply);
        done(true);
    }
}
