namespace BobbleRally;

/// <summary>Reports a finished run. The reply is the address for uploading its ghost; empty when the service has a better one.</summary>
public sealed class FinishRaceRequest(string stage, int distance, float time, int vehicle, int prestige) : ServiceRequest<string>(EventName.k_finishRace)
{
    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?>
    {
        [RunField.k_distanceCovered] = distance,
        [RunField.k_timeTaken] = time,
        [RunField.k_track] = stage,
        [RunField.k_vehicleId] = vehicle,
        [RunField.k_prestigeValue] = prestige,
    };

    protected override string Read(ResponseHelper reply) => reply.GetString(RunField.k_uploadUrl, "");
}
