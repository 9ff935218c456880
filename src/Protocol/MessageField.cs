namespace BobbleRally;

/// <summary>What stands around every request, reply and piece of news.</summary>
public static class MessageField
{
    /// <summary>A <see cref="RequestKind"/>.</summary>
    public const string k_class = "@class";

    /// <summary>The reply has the same one, and a request that comes twice is known by it. News have none.</summary>
    public const string k_requestId = "requestId";

    public const string k_eventKey = "eventKey";

    /// <summary>The answer to an event.</summary>
    public const string k_scriptData = "scriptData";

    /// <summary>In place of an answer: what was asked isn't done.</summary>
    public const string k_error = "error";

    /// <summary>In the error: a <see cref="RefusalCode"/>.</summary>
    public const string k_code = "CODE";

    /// <summary>In the error: the reason, for developers.</summary>
    public const string k_message = "message";

    // News.
    public const string k_extCode = "extCode";
    public const string k_messageId = "messageId";
    public const string k_notification = "notification";
    public const string k_data = "data";
}
