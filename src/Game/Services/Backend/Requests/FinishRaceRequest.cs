namespace BobbleRally;

/// <summary>Reports a finished run. The reply is the address for uploading its ghost; empty when the service has a better one.</summary>
public sealed class FinishRaceRequest(string stage, int distance, float time, int vehicle, int prestige) : ServiceRequest<string>("FinishRace")
{
    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?>
    {
        ["distanceCovered"] = distance,
        ["timeTaken"] = time,
        ["track"] = stage,
        ["vehicleId"] = vehicle,
        ["prestigeValue"] = prestige,
    };

    protected override string Read(ResponseHelper reply) => reply.GetString("uploadUrl", "");
}
