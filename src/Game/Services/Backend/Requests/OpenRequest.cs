namespace BobbleRally;

/// <summary>For requests with varying arguments, where each caller reads from the reply what it needs.</summary>
public class OpenRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : ServiceRequest<ResponseHelper>(name)
{
    protected override IReadOnlyDictionary<string, object?> Arguments { get; } =
        arguments.ToArray().ToDictionary(static pair => pair.Key, static pair => pair.Value);

    protected override ResponseHelper Read(ResponseHelper reply) => reply;
}
