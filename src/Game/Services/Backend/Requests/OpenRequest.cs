namespace BobbleRally;

/// <summary>For who asks one thing in many ways, and picks from each reply what is needed.</summary>
public class OpenRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : ServiceRequest<ResponseHelper>(name)
{
    protected override IReadOnlyDictionary<string, object?> Arguments { get; } = arguments.ToArray()
        .ToDictionary(static pair => pair.Key, static pair => pair.Value);

    protected override ResponseHelper Read(ResponseHelper reply) => reply;
}
