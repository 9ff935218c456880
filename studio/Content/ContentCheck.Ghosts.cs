using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    // Wheels and springs give way, and a bridge sags under a vehicle.
    private const float k_give = 0.5f, k_leastOnTrack = 0.3f;

    /// <summary>A recording belongs to the track on which it was made: on another, it drives through hills.</summary>
    private void CheckGhosts(StageData stage, Level level)
    {
        foreach (var ghost in stage.Ghosts)
        {
            string file = $"{ghost.ResourceName}.ghost", mend = $"record it with \"studio/Drives -- bake {stage.Name}\"";
            Demand(!ghost.CompletedStage || ghost.Distance == stage.Distance,
                $"{file} crossed the line at {ghost.Distance} m, where nobody can pass it: {mend}.");
            var replay = new ReplayDescription();
            if (!World.Current.Resources.Has<byte[]>(ghost.ResourceName) || World.Current.Resources.Find<byte[]>(ghost.ResourceName) is not { } bytes
                || !replay.Deserialise(new MemoryStream(bytes)))
                Demand(false, $"{file} can't be read: {mend}.");
            else Demand(StandsOnTrack(RaceRecorder.ExtractData(replay.GhostData)!, level), $"{file} was recorded on another track: {mend}.");
        }
    }

    // A vehicle has its wheels on the ground for a good part of its way. On springs it is higher for a while, and on machines the road is elsewhere.
    private static bool StandsOnTrack(RaceRecorder.RaceData run, Level level)
    {
        float standing = VehicleData.Find(World.Current, run.m_truckModel)?.SpawnHeight ?? 0;
        var heights = run.m_samples.Where(sample => sample.NearPos.X > 0).Select(sample => sample.NearPos.Y - level.Line!.HeightAt(sample.NearPos.X)).ToList();
        return heights.Count > 0 && heights.Count(height => MathF.Abs(height - standing) < k_give) > k_leastOnTrack * heights.Count;
    }
}
