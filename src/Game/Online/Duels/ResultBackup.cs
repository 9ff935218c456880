using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>The player's run in a duel, kept in a file until the service has it. There is at most one for each duel.</summary>
/// <param name="Round">The duel may have gone on from another machine meanwhile, so the round is saved, too. 0 in files of older versions.</param>
/// <param name="Prestige">The vehicle's level.</param>
internal sealed partial record ResultBackup(int Round, int Prestige, int Vehicle, int Distance, float Time, byte[] Recording)
{
    private static string Folder => BraskCore.GetGameStorageDirectory(nameof(MultiplayerManager));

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
                stream.Flush(flushToDisk: true);        // without this, a power cut between writing and renaming could leave an empty file
            }
            File.Move(file + ".new", file, overwrite: true);
            foreach (string older in Find(challengeId).Where(other => other != file)) File.Delete(older);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[MultiplayerManager] - The result can't be kept: {error.Message}"); }
    }

    /// <summary>Null when there is none. A damaged file is deleted.</summary>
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
        try
        {
            foreach (string file in Find(challengeId)) File.Delete(file);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[MultiplayerManager] - A result can't be deleted: {error.Message}"); }
    }

    /// <summary>The id comes from outside, so it must not lead to another folder, and has to be a valid file name on every system.</summary>
    /// <returns>Files of this duel, the latest round first. There may be two if the game was ended while writing.</returns>
    private static List<string> Find(string challengeId) =>
        ValidId().IsMatch(challengeId) && Directory.Exists(Folder)
            ? [.. Directory.GetFiles(Folder, challengeId + ".*dat").OrderByDescending(file => ReadName(file).Round)]
            : [];

    private static (int Round, int Prestige) ReadName(string file) =>
        Path.GetFileName(file).Split('.') is [_, var round, var prestige, _]
            && int.TryParse(round, CultureInfo.InvariantCulture, out int number)
            && int.TryParse(prestige, CultureInfo.InvariantCulture, out int level)
            ? (number, level)
            : default;

    [GeneratedRegex(@"^(?!(con|prn|aux|nul|com\d|lpt\d)$)[a-z0-9-]{1,64}\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ValidId();
}
