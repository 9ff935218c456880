/*
 * Loads the rivals and prizes from a content folder with Read, which builds one object whose lists
 * stay as they are from then on. The constructor passes the rivals to the calendar and indexes
 * names and vehicles. Recordings are left on disk until FindRecording or RecordingsOn asks for
 * them, and are then kept in memory by rival name.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Daily;

/// <summary>All that the races of the day are made of, as the game's content has it: rivals with their recordings, and prizes.</summary>
/// <param name="vehicles">Of each set of stages.</param>
/// <param name="folder">Where the recordings are.</param>
public sealed partial class DailyRaces(IReadOnlyList<DailyRival> rivals, DailyPrizes prizes, IReadOnlyList<DailyVehicle[]> vehicles, string folder)
{
    /// <summary>
    /// Without rivals every day has two empty sets. The two prize entries are all zeros, so
    /// PrizesOf yields nothing and never indexes the empty vehicle list.
    /// </summary>
    public static DailyRaces None { get; } = new([], new DailyPrizes { Sets = [new(), new()] }, [], "");

    private readonly HashSet<string> m_names = [.. rivals.Select(rival => rival.Name)];
    /// <summary>
    /// A missing file is remembered as null, too: a recording added later isn't seen by this
    /// object.
    /// </summary>
    private readonly ConcurrentDictionary<string, byte[]?> m_recordings = [];
    /// <summary>
    /// A vehicle name that occurs twice, even in different sets, makes the constructor throw.
    /// </summary>
    private readonly Dictionary<string, int> m_vehicles = vehicles.SelectMany(set => set).ToDictionary(vehicle => vehicle.Name, vehicle => vehicle.Id);

    public DailyCalendar Calendar { get; } = new(rivals);

    public DailyPrizes Prizes => prizes;

    public static DailyRaces Read(string folder, IReadOnlyList<DailyVehicle[]> vehicles) => new(
        Read(Path.Combine(folder, "rivals.json"), ContentLayout.Default.DailyRivalArray),
        Read(Path.Combine(folder, "prizes.json"), ContentLayout.Default.DailyPrizes), vehicles, folder);

    /// <summary>
    /// Bit n of openSets belongs to vehicles[n]: with 5, binary 101, the coins are for a vehicle of
    /// vehicles[2], if there are that many.
    /// </summary>
    public IReadOnlyList<DailyPrize> PrizesOf(long day, int set, long openSets) => [.. prizes.Find(day, set, openSets, vehicles)];

    /// <summary>The number of the rival's vehicle.</summary>
    public int VehicleOf(DailyRival rival) => m_vehicles[rival.Vehicle];

    /// <returns>Null when there is no such rival.</returns>
    public byte[]? FindRecording(string name) => m_names.Contains(name) ? m_recordings.GetOrAdd(name, Read) : null;

    /// <summary>
    /// Runs anew each time it is enumerated, with the bytes coming from memory after the first
    /// time. Rivals without a file are left out.
    /// </summary>
    public IEnumerable<Recording> RecordingsOn(string stage) =>
        from rival in rivals
        where rival.Stage == stage
        let ghost = FindRecording(rival.Name)
        where ghost != null
        select new Recording(rival.Distance, rival.Time, ghost);

    private byte[]? Read(string name)
    {
        string path = Path.Combine(folder, name + ".ghost");
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>
    /// The exception is for a file that holds just the JSON word null; malformed text already
    /// throws in Deserialize.
    /// </summary>
    private static T Read<T>(string path, JsonTypeInfo<T> layout) =>
        JsonSerializer.Deserialize(File.ReadAllText(path), layout) ?? throw new InvalidDataException($"{path} is empty.");

    [JsonSerializable(typeof(DailyRival[]))]
    [JsonSerializable(typeof(DailyPrizes))]
    [JsonSourceGenerationOptions(JsonSerializerDefaults.Web, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true)]
    private sealed partial class ContentLayout : JsonSerializerContext;
}

/// <summary>As games call it, and its number.</summary>
public readonly record struct DailyVehicle(string Name, int Id);
