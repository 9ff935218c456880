/*
 * Keeps each stage's board in a file of its own, named after the stage, in a folder that all
 * boards share. Save writes a version, a count and then the rows in board order; Load reads them
 * all before it replaces what is in memory. Stars and the player's index aren't stored but worked
 * out again from the order of the rows, and WasOvertaken is lost.
 */
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class Leaderboard
{
    /// <summary>
    /// The smallest entry has three empty strings: five numbers of 4 bytes, two booleans and three
    /// length bytes make 20 + 2 + 3 = 25. It has to follow any change to the fields, as the version
    /// does.
    /// </summary>
    private const int k_version = 1, k_smallestEntry = 25;

    /// <summary>
    /// Null without a data folder; Save then does nothing and Load answers false.
    /// </summary>
    private static string? Folder => World.Current.DataFolder is { } folder ? Path.Combine(folder, "Leaderboards") : null;

    private SafeFile? File => GetFileName() is { } name ? new SafeFile(name) : null;

    /// <summary>None when nothing is to outlive the game.</summary>
    public string? GetFileName() => Folder is { } folder ? Path.Combine(folder, stageName) : null;

    /// <summary>
    /// Removes the files of all stages, while boards already in memory keep their rows.
    /// </summary>
    public static void DeleteAllSaves()
    {
        if (Folder is { } folder) World.Current.DiskWriter.DeleteFolder(folder);
    }

    public void Save()
    {
        if (File is not { } file) return;
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(k_version);
        writer.Write(m_entries.Count);
        foreach (var entry in m_entries) Write(writer, entry);
        World.Current.DiskWriter.Write(file, bytes.ToArray());
    }

    /// <summary>False, and nothing changes, when there is no file or none that can be read.</summary>
    public bool Load()
    {
        if (File is not { } file || World.Current.DiskReader.Read(file, ReadEntries) is not { } entries) return false;
        m_entries.Clear();
        // AddEntry appends without sorting, so the saved order becomes the ranking. It also finds
        // the player's index and refills the remembered ghosts.
        Array.ForEach(entries, AddEntry);
        // One star less for each ghost above the player: with one ghost ahead, 3 - 1 = 2.
        SetStars(PlayerIndex < 0 ? 0 : k_mostStars - m_entries.Take(PlayerIndex).Count(entry => entry.IsBraskGhost));
        return true;
    }

    private static LeaderboardEntry[] ReadEntries(byte[] content)
    {
        using var reader = new BinaryReader(new MemoryStream(content), Encoding.UTF8);
        if (reader.ReadInt32() != k_version) throw new InvalidDataException("No such version is known.");
        var entries = new LeaderboardEntry[reader.ReadCount(k_smallestEntry)];
        for (int i = 0; i < entries.Length; i++) entries[i] = ReadEntry(reader);
        return entries;
    }

    private static void Write(BinaryWriter writer, LeaderboardEntry entry)
    {
        writer.Write(entry.Rank);
        writer.Write(entry.Name);
        writer.Write(entry.TimeInSeconds);
        writer.Write(entry.Distance);
        writer.Write(entry.IsPlayer);
        writer.Write(entry.BraskGhostIndex);
        writer.Write(entry.IsFinished);
        writer.Write(entry.AvatarInfo);
        // Only the vehicle's name is kept, and ReadEntry looks the vehicle up again.
        writer.Write(entry.Item?.Name ?? "");
        writer.Write(entry.PrestigeLevel);
    }

    /// <summary>
    /// Initialisers run in the order in which they are written, so this order must match Write
    /// field by field.
    /// </summary>
    private static LeaderboardEntry ReadEntry(BinaryReader reader) => new()
    {
        Rank = reader.ReadInt32(),
        Name = reader.ReadString(),
        TimeInSeconds = reader.ReadNumber(),
        Distance = reader.ReadInt32(),
        IsPlayer = reader.ReadBoolean(),
        BraskGhostIndex = reader.ReadInt32(),
        IsFinished = reader.ReadBoolean(),
        AvatarInfo = reader.ReadString(),
        Item = Game.SetLibrary.GetTruck(reader.ReadString()),
        PrestigeLevel = reader.ReadInt32(),
    };
}
