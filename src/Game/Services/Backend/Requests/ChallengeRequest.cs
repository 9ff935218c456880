using Engine;

namespace BobbleRally;

/// <summary>Any request about duels or races of the day. A routine yields it, and then reads the reply.</summary>
public sealed class ChallengeRequest : Wait
{
    private bool m_isOver;

    private ChallengeRequest() { }

    public override bool IsOver => m_isOver;

    /// <summary>Null when the request has failed.</summary>
    public ResponseHelper? Reply { get; private set; }

    public bool HasWorked => Reply != null;

    /// <summary>A <see cref="RefusalCode"/>.</summary>
    public int Code { get; private set; }

    /// <summary>Fails at once when the game is offline, or too old for the service.</summary>
    public static ChallengeRequest Send(string name, params ReadOnlySpan<(string Key, object? Value)> arguments)
    {
        var request = new ChallengeRequest { m_isOver = !Game.CanAskService };
        if (!request.IsOver) new OpenRequest(name, arguments).Send(reply => request.End(reply), (code, _) => request.End(null, code));
        return request;
    }

    private void End(ResponseHelper? reply, int code = 0)
    {
        Reply = reply;
        Code = code;
        m_isOver = true;
    }
}
