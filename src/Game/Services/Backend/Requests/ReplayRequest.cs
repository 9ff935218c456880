namespace BobbleRally;

/// <summary>Somebody's recorded run: who it was, and where the recording is.</summary>
/// <param name="arguments">What the event asks for.</param>
/// <param name="part">Under which the replay stands in the answer.</param>
public sealed class ReplayRequest(string name, IReadOnlyDictionary<string, object?> arguments, string part) : ServiceRequest<ResponseHelper?>(name)
{
    protected override IReadOnlyDictionary<string, object?> Arguments => arguments;

    protected override ResponseHelper? Read(ResponseHelper reply) => reply.GetPart(part);
}
