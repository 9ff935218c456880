using Engine;

namespace BobbleRally;

/// <summary>Everything that is asked about duels. A routine yields it, and then looks what has come.</summary>
public sealed class ChallengeRequest : Wait
{
    public const string k_list = "GetMPStatus", k_opponents = "GetChallengers", k_create = "CreateChallenge", k_delete = "DeleteChallenge";
    public const string k_start = "StartRace", k_result = "PostChallengeResult", k_progress = "ProgressChallenge", k_addRetries = "AddRetries";

    /// <summary>Why the service didn't begin a duel: he has begun too many, or can't challenge this one.</summary>
    public const int k_hasMost = 1, k_isNoRival = 2;

    private bool m_isOver;

    private ChallengeRequest() { }

    public override bool IsOver => m_isOver;

    /// <summary>None when it has come to nothing.</summary>
    public ResponseHelper? Reply { get; private set; }

    public bool HasWorked => Reply != null;

    /// <summary>The service's number for its refusal.</summary>
    public int Code { get; private set; }

    /// <summary>Offline, and when this game is too old for the service, it has failed at once.</summary>
    public static ChallengeRequest Send(string name, params ReadOnlySpan<(string Key, object? Value)> arguments)
    {
        var request = new ChallengeRequest { m_isOver = !CanAsk };
        if (CanAsk) new OpenRequest(name, arguments).Send(reply => request.End(reply), (code, _) => request.End(null, code));
        return request;
    }

    public static bool CanAsk => BraskCore.IsInternetAvailable && Game.ValidClientVersion;

    private void End(ResponseHelper? reply, int code = 0)
    {
        Reply = reply;
        Code = code;
        m_isOver = true;
    }
}
