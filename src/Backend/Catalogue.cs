using System.Collections.Concurrent;
using System.Text.Json;
using BobbleRally.Backend.Daily;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Promotions;

namespace BobbleRally.Backend;

/// <summary>What the service knows of the game: how long each stage is, which vehicles there are, and what is raced each day.</summary>
/// <param name="Stages">Their lengths in metres, by name.</param>
public sealed record Catalogue(IReadOnlyDictionary<string, int> Stages, IReadOnlySet<int> Vehicles)
{
    private const double k_margin = 2, k_start = 1;     // seconds: vehicles don't stand at the very beginning of the way
    private const double k_topSpeed = 50;               // metres in a second, where nothing is recorded

    private static readonly JsonDocumentOptions s_json = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>The stages of each set.</summary>
    public IReadOnlyList<string[]> Sets { get; init; } = [[.. Stages.Keys]];

    /// <summary>What has been driven on a stage. House players do it again.</summary>
    public Func<string, IReadOnlyList<Recording>> Recordings { get; init; } = _ => [];

    public DailyRaces Daily { get; init; } = DailyRaces.None;

    /// <summary>Other games to tell players of.</summary>
    public IReadOnlyList<PromotedGame> Promotions { get; init; } = [];

    /// <summary>
    /// The limit for honest results: twice as fast as the fastest recorded drive on this stage. It leaves room for every vehicle and driver, but
    /// not for results that were made up.
    /// </summary>
    /// <returns>In seconds.</returns>
    public double ShortestTime(string stage, int distance) => Math.Max(distance / (k_margin * FindSpeed(stage)) - k_start, 0);

    /// <summary>Read from the same files as the game's own.</summary>
    public static Catalogue Read(string contentFolder, bool isForDevelopers = false)
    {
        using var library = Parse(Path.Combine(contentFolder, "sets.json"));
        var sets = library.RootElement.GetProperty("sets").EnumerateArray().ToList();
        var vehicles = sets.ConvertAll(set => set.GetProperty("vehicles").EnumerateArray().Select(Describe).ToArray());
        var stages = sets.ConvertAll(set => set.GetProperty("stages").EnumerateArray().Select(stage => stage.GetString()!).ToArray());
        var recordings = new ConcurrentDictionary<string, IReadOnlyList<Recording>>();
        var daily = DailyRaces.Read(Path.Combine(contentFolder, "daily"), vehicles);
        return new(
            stages.SelectMany(set => set).ToDictionary(stage => stage, stage => LengthOf(contentFolder, stage)),
            vehicles.SelectMany(set => set).Select(vehicle => vehicle.Id).ToHashSet())
        {
            Sets = stages,
            Daily = daily,
            Promotions = PromotedGame.Read(contentFolder, areSamples: isForDevelopers),
            Recordings = stage =>
                recordings.GetOrAdd(stage, _ => ReadRecordings(contentFolder, stage, daily, vehicles[stages.FindIndex(set => set.Contains(stage))])),
        };
    }

    internal static JsonDocument Parse(string path) => JsonDocument.Parse(File.ReadAllText(path), s_json);

    // On a stage, players drive vehicles of its own set. Only the races of the day know others.
    private static List<Recording> ReadRecordings(string contentFolder, string stage, DailyRaces daily, DailyVehicle[] vehicles)
    {
        var ghosts = Directory.GetFiles(Path.Combine(contentFolder, "ghosts"), stage + "-*.ghost").Order().Select(Recording.Read);
        var strongest = Directory.GetFiles(Path.Combine(contentFolder, "duels"), stage + ".ghost").Select(file => new Recording(File.ReadAllBytes(file)));
        return [.. ghosts, .. strongest, .. daily.RecordingsOn(stage).Where(recording => Array.Exists(vehicles, vehicle => vehicle.Id == recording.Vehicle))];
    }

    private double FindSpeed(string stage) =>
        Recordings(stage).Select(run => run.Distance / run.Time)
            .Concat(Daily.Calendar.Rivals.Where(rival => rival.Stage == stage).Select(rival => rival.Distance / rival.Time))
            .DefaultIfEmpty(k_topSpeed).Max();

    private static DailyVehicle Describe(JsonElement vehicle) => new(vehicle.GetProperty("name").GetString()!, vehicle.GetProperty("id").GetInt32());

    private static int LengthOf(string contentFolder, string stage)
    {
        using var file = Parse(Path.Combine(contentFolder, "stages", stage + ".json"));
        return file.RootElement.GetProperty("distance").GetInt32();
    }
}
