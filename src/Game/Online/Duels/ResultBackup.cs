using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>A run in a duel, kept until the service has it: a recording that knows how far and how fast it was. One for each duel.</summary>
/// <param name="Round">The duel may have gone on without this machine. 0: an older game has kept it.</param>
/// <param name="Prestige">Of the vehicle.</param>
internal sealed partial record ResultBackup(int Round, int Prestige, int Vehicle, int Distance, float Time, byte[] Recording)
{
    private static string Folder => Directory.CreateDirectory(Path.Combine(Game.DataPath, nameof(MultiplayerManager))).FullName;

    public static bool Exists(string challengeId) => Find(challengeId).Count > 0;

    public static void Write(string challengeId, int round, int prestige, byte[] recording)
    {
        if (!ValidId().IsMatch(challengeId)) return;
        string file = Path.Combine(Folder, string.Create(CultureInfo.InvariantCulture, $"{challengeId}.{round}.{prestige}.dat"));
        try
        {
            using (var stream = File.Create(file + ".new"))
            {
                stream.Write(recording);
                stream.Flush(flushToDisk: true);        // a power cut may come between the two, and must not leave an empty run
            }
            File.Move(file + ".new", file, overwrite: true);
            foreach (string older in Find(challengeId).Where(other => other != file)) File.Delete(older);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[MultiplayerManager] - The result can't be kept: {error.Message}"); }
    }

    /// <summary>None without one. A damaged one is of no use to anybody, and goes.</summary>
    public static ResultBackup? Read(string challengeId)
    {
        if (Find(challengeId) is not [var file, ..]) return null;
        byte[] recording = File.ReadAllBytes(file);
        var (round, prestige) = ReadName(file);
        if (RaceRecorder.ExtractData(recording) is { } run) return new(round, prestige, run.m_vehicleId, run.m_distance, run.m_time, recording);
        BraskCore.LogError("[MultiplayerManager] - A result that was kept is damaged.");
        Clear(challengeId);
        return null;
    }

    public static void Clear(string challengeId)
    {
        foreach (string file in Find(challengeId)) File.Delete(file);
    }

    /// <summary>The name comes from outside: it must lead nowhere else, and be a file's on every system.</summary>
    /// <returns>The last round first: a game that was ended while it wrote may have left two.</returns>
    private static List<string> Find(string challengeId) =>
        ValidId().IsMatch(challengeId) ? [.. Directory.GetFiles(Folder, challengeId + ".*dat").OrderByDescending(file => ReadName(file).Round)] : [];

    private static (int Round, int Prestige) ReadName(string file) =>
        Path.GetFileName(file).Split('.') is [_, var round, var prestige, _]
            && int.TryParse(round, CultureInfo.InvariantCulture, out int number) && int.TryParse(prestige, CultureInfo.InvariantCulture, out int level)
            ? (number, level) : default;

    [GeneratedRegex(@"^(?!(con|prn|aux|nul|com\d|lpt\d)$)[a-z0-9-]{1,64}\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ValidId();
}
