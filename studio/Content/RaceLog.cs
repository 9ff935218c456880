using System.Text.Json;

namespace BobbleRally.Studio;

/// <summary>Races that drivers of every skill have driven (races.json, recorded by studio/Drives).</summary>
internal sealed class RaceLog
{
    private static readonly JsonSerializerOptions s_json = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true };

    public List<Entry> Entries { get; } =
        JsonSerializer.Deserialize<List<Entry>>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "races.json")), s_json)!;

    /// <param name="Parts">Their levels.</param>
    /// <param name="Races">Metres, seconds and coins of each, and the fuel at its lowest, from 0 to 1.</param>
    public sealed record Entry(string Stage, string Vehicle, int[] Parts, float Skill, float[][] Races)
    {
        public Result[] Results { get; } = Array.ConvertAll(Races, race => new Result((int)race[0], race[1], (int)race[2], race[3]));
    }

    public readonly record struct Result(int Distance, float Seconds, int Coins, float Fuel);
}
