using System.Text.Json.Nodes;

namespace BobbleRally.Backend;

/// <summary>The service doesn't do what it was asked, and says why.</summary>
/// <param name="code">A <see cref="RefusalCode"/>, where games have to tell the reasons apart.</param>
internal sealed class Refusal(string message, int code = 0, JsonObject? details = null) : Exception(message)
{
    public JsonObject ToReply()
    {
        var error = details?.DeepClone().AsObject() ?? [];
        error[MessageField.k_message] = Message;
        if (code != 0) error[MessageField.k_code] = code;
        return new JsonObject { [MessageField.k_error] = error };
    }
}
