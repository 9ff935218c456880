namespace BobbleRally;

/// <summary>A recorded run of another player: who drove it, and where to download the recording.</summary>
/// <param name="arguments">The arguments of this request.</param>
/// <param name="part">The field of the reply that holds the run.</param>
public sealed class ReplayRequest(string name, IReadOnlyDictionary<string, object?> arguments, string part) : ServiceRequest<ResponseHelper?>(name)
{
    protected override IReadOnlyDictionary<string, object?> Arguments => arguments;

    protected override ResponseHelper? Read(ResponseHelper reply) => reply.GetPart(part);
}
