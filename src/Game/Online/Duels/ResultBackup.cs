using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>A run in a duel, kept until the service has it: a recording that knows how far and how fast it was. One for each duel.</summary>
internal sealed partial record ResultBackup(int Vehicle, int Distance, float Time, byte[] Recording)
{
    public static bool Exists(string challengeId) => PathOf(challengeId) is { } file && File.Exists(file);

    public static void Write(string challengeId, byte[] recording)
    {
        if (PathOf(challengeId) is not { } file) return;
        try
        {
            using (var stream = File.Create(file + ".new"))
            {
                stream.Write(recording);
                stream.Flush(flushToDisk: true);        // a power cut may come between the two, and must not leave an empty run
            }
            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[MultiplayerManager] - The result can't be kept: {error.Message}"); }
    }

    /// <summary>None without one. A damaged one is of no use to anybody, and goes.</summary>
    public static ResultBackup? Read(string challengeId)
    {
        if (!Exists(challengeId)) return null;
        byte[] recording = File.ReadAllBytes(PathOf(challengeId)!);
        if (RaceRecorder.ExtractData(recording) is { } run) return new(run.m_vehicleId, run.m_distance, run.m_time, recording);
        BraskCore.LogError("[MultiplayerManager] - A result that was kept is damaged.");
        Clear(challengeId);
        return null;
    }

    public static void Clear(string challengeId)
    {
        if (PathOf(challengeId) is { } file && File.Exists(file)) File.Delete(file);
    }

    /// <summary>The name comes from outside: it must lead nowhere else, and be a file's on every system.</summary>
    private static string? PathOf(string challengeId) => ValidId().IsMatch(challengeId)
        ? Path.Combine(Directory.CreateDirectory(Path.Combine(Game.DataPath, nameof(MultiplayerManager))).FullName, challengeId + ".dat")
        : null;

    [GeneratedRegex(@"^(?!(con|prn|aux|nul|com\d|lpt\d)$)[a-z0-9-]{1,64}\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ValidId();
}
