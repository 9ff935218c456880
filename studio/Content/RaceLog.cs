using System.Text.Json;

namespace BobbleRally.Studio;

/// <summary>Races that drivers of every skill have driven (races.json, recorded by studio/Drives).</summary>
internal sealed class RaceLog
{
    public const float k_clumsy = 0, k_ordinary = 0.6f, k_excellent = 0.95f;

    private static readonly JsonSerializerOptions s_json = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true };

    public List<Entry> Entries { get; } =
        JsonSerializer.Deserialize<List<Entry>>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "races.json")), s_json)!;

    /// <param name="parts">Their level. With those for which a stage is made, the drivers were there for the first time.</param>
    public Result[] Find(string stage, string vehicle, float skill, int parts) => Entries.Find(entry =>
        entry.Stage == stage && entry.Vehicle == vehicle && entry.Skill == skill && Array.TrueForAll(entry.Parts, level => level == parts))?.Results ?? [];

    /// <param name="Parts">Their levels.</param>
    /// <param name="Races">Metres, seconds and coins of each, and the fuel at its lowest, from 0 to 1.</param>
    public sealed record Entry(string Stage, string Vehicle, int[] Parts, float Skill, float[][] Races)
    {
        public Result[] Results { get; } = Array.ConvertAll(Races, race => new Result((int)race[0], race[1], (int)race[2], race[3]));
    }

    public readonly record struct Result(int Distance, float Seconds, int Coins, float Fuel);
}
