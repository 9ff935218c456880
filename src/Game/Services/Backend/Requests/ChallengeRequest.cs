using Engine;

namespace BobbleRally;

/// <summary>Any request about duels. A routine yields it, and then reads the reply.</summary>
public sealed class ChallengeRequest : Wait
{
    public const string k_list = "GetMPStatus", k_opponents = "GetChallengers", k_create = "CreateChallenge", k_delete = "DeleteChallenge";
    public const string k_start = "StartRace", k_result = "PostChallengeResult", k_progress = "ProgressChallenge", k_addRetries = "AddRetries";

    /// <summary>The service's reasons for refusing a duel: the player has begun too many, or can't challenge this rival.</summary>
    public const int k_hasMost = 1, k_isNoRival = 2;

    private bool m_isOver;

    private ChallengeRequest() { }

    public override bool IsOver => m_isOver;

    /// <summary>Null when the request has failed.</summary>
    public ResponseHelper? Reply { get; private set; }

    public bool HasWorked => Reply != null;

    /// <summary>The service's error code.</summary>
    public int Code { get; private set; }

    /// <summary>Fails at once when the game is offline, or too old for the service.</summary>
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
