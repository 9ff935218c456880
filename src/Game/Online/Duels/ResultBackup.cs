using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>The player's run in a duel, kept in a file until the service has it. No other service gets it, even if it claims to hold the same duel.</summary>
/// <param name="Round">The duel may have gone on from another machine meanwhile, so the round is saved, too. 0 in files of older versions.</param>
/// <param name="Prestige">The vehicle's level.</param>
internal sealed partial record ResultBackup(int Round, int Prestige, int Vehicle, int Distance, float Time, byte[] Recording)
{
    private static string Folder => BraskCore.GetGameStorageDirectory(nameof(MultiplayerManager));

    /// <summary>Stands for the service in the names of its files, as an address could lead to another folder.</summary>
    private static string Service =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(World.Current.Own<ServiceAccess>().Address)))[..16];

    public static bool Exists(string challengeId) => Find(challengeId).Count > 0;

    public static void Write(string challengeId, int round, int prestige, byte[] recording)
    {
        if (!ValidId().IsMatch(challengeId)) return;
        string name = string.Create(CultureInfo.InvariantCulture, $"{challengeId}.{round}.{prestige}.{Service}.dat");
        World.Current.DiskWriter.Write(new SafeFile(Path.Combine(Folder, name)), recording);
    }

    /// <summary>Null when there is none, or when it can't be read now: then it still exists.</summary>
    public static ResultBackup? Read(string challengeId)
    {
        if (Find(challengeId) is not [var file, ..]) return null;
        var (round, prestige) = ReadName(file);
        return World.Current.DiskReader.Read(file, recording => RaceRecorder.ExtractData(recording) is { } run
            ? new ResultBackup(round, prestige, run.m_vehicleId, run.m_distance, run.m_time, recording)
            : throw new InvalidDataException("It holds no run."));
    }

    public static void Clear(string challengeId)
    {
        try { Find(challengeId).ForEach(World.Current.DiskWriter.Delete); }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[MultiplayerManager] - A result can't be deleted: {error.Message}"); }
    }

    /// <summary>The id comes from outside, so it must not lead to another folder, and has to be a valid file name on every system.</summary>
    /// <returns>Files of this duel, the latest run first. The others stay until the service has that one.</returns>
    private static List<SafeFile> Find(string challengeId)
    {
        if (!ValidId().IsMatch(challengeId)) return [];
        string folder = Folder;
        var drafts = World.Current.DiskWriter.FindDrafts(folder).Where(file => file.Name.StartsWith(challengeId + ".", StringComparison.Ordinal));
        var written = Directory.Exists(folder) ? Directory.GetFiles(folder, challengeId + ".*dat").Select(static file => new SafeFile(file)) : [];
        return [.. drafts.Concat(written.OrderByDescending(static file => file.WrittenUtc)).DistinctBy(static file => file.Name)
            .Where(IsForThisService).OrderByDescending(static file => ReadName(file).Round)];
    }

    // Older games didn't write it down.
    private static bool IsForThisService(SafeFile file) => file.Name.Split('.') is not [_, _, _, var service, _] || service == Service;

    private static (int Round, int Prestige) ReadName(SafeFile file) =>
        file.Name.Split('.') is [_, var round, var prestige, _, ..]
            && int.TryParse(round, CultureInfo.InvariantCulture, out int number)
            && int.TryParse(prestige, CultureInfo.InvariantCulture, out int level)
            ? (number, level)
            : default;

    [GeneratedRegex(@"^(?!(con|prn|aux|nul|com\d|lpt\d)$)[a-z0-9-]{1,64}\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ValidId();
}
