using System.Text.Json;

namespace BobbleRally.Studio;

/// <summary>Races that drivers of every skill have driven (races.json, recorded by studio/Drives).</summary>
internal sealed class RaceLog
{
    private static readonly JsonSerializerOptions s_json = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public List<Entry> Entries { get; } =
        JsonSerializer.Deserialize<List<Entry>>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "races.json")), s_json)!;

    /// <summary>One race that a player of this skill might have driven. What lies between two recorded ones is now this, now that.</summary>
    /// <param name="vehicle">Those between the first and the last of a set race like the first.</param>
    public Result Draw(string stage, string vehicle, float meanLevel, float skill, Random random)
    {
        var here = Entries.FindAll(entry => entry.Stage == stage && entry.Parts.Distinct().Count() == 1);
        string driven = here.Exists(entry => entry.Vehicle == vehicle) || here.Count == 0 ? vehicle : here[0].Vehicle;
        here.RemoveAll(entry => entry.Vehicle != driven);
        if (here.Count == 0) throw new InvalidOperationException($"Nobody has raced a {vehicle} on {stage} yet: run \"studio/Drives -- log\".");
        int level = Near([.. here.Select(entry => entry.Parts[0]).Distinct().Order()], meanLevel, random);
        here.RemoveAll(entry => entry.Parts[0] != level);
        float like = Near([.. here.Select(entry => entry.Skill).Distinct().Order()], skill, random);
        return random.GetItems(here.Find(entry => entry.Skill == like)!.Results, 1)[0];
    }

    /// <summary>Races on another track than today's would never reach the finish.</summary>
    public void DemandRacesOn(StageData stage)
    {
        var results = Entries.Where(entry => entry.Stage == stage.Name).SelectMany(entry => entry.Results).ToList();
        if (results.Count > 0 && results.Max(result => result.Distance) != stage.Distance)
            throw new InvalidOperationException($"{stage.Name} has changed since its races were recorded: run \"studio/Drives -- log {stage.Name}\".");
    }

    private static T Near<T>(T[] steps, float wanted, Random random) where T : struct, IConvertible
    {
        int above = Array.FindIndex(steps, step => step.ToSingle(null) > wanted);
        if (above <= 0) return above < 0 ? steps[^1] : steps[0];
        float from = steps[above - 1].ToSingle(null), to = steps[above].ToSingle(null);
        return steps[random.NextSingle() < (wanted - from) / (to - from) ? above : above - 1];
    }

    /// <param name="Parts">Their levels.</param>
    /// <param name="Races">Metres, seconds and coins of each, and the fuel at its lowest, from 0 to 1.</param>
    public sealed record Entry(string Stage, string Vehicle, int[] Parts, float Skill, float[][] Races)
    {
        public Result[] Results { get; } = Array.ConvertAll(Races, race => new Result((int)race[0], race[1], (int)race[2], race[3]));
    }

    public readonly record struct Result(int Distance, float Seconds, int Coins, float Fuel);
}
