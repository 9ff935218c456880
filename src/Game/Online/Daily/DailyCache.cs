using System.Text;
using Engine;
using RaceInfo = BobbleRally.DailyChallengeManager.RaceInfo;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;

namespace BobbleRally;

/// <summary>
/// Files with the day's races and prizes, which are the same all day long. The service leaves them out when the game names the code that they
/// came with, so the code lies beside them, with how many they are and which service they came from.
/// </summary>
internal static class DailyCache
{
    private const string k_challengesFileKey = "Challenges", k_rewardsFileKey = "Rewards", k_codeFileKey = "Code";

    /// <summary>Its path has a slash at the end.</summary>
    public static string Folder => BraskCore.GetGameStorageDirectory(nameof(DailyChallengeManager)) + "/";

    private static string ServiceAddress => World.Current.Own<ServiceAccess>().Address;

    /// <summary>Fills the slots.</summary>
    /// <returns>The code. None: the lists aren't whole, and have to come anew.</returns>
    public static string? Read(IReadOnlyList<RaceInfo> races, IReadOnlyList<RewardInfo> rewards)
    {
        string? code = null;
        Read(k_codeFileKey, new object[1], (reader, _) =>
        {
            string saved = reader.ReadString();
            bool isWhole = reader.ReadString() == ServiceAddress
                && ReadRaces(races).Count == reader.ReadInt32() && ReadRewards(rewards).Count == reader.ReadInt32();
            if (saved != "" && isWhole) code = saved;
        });
        return code;
    }

    public static void Write(string code, IReadOnlyList<RaceInfo> races, IReadOnlyList<RewardInfo> rewards)
    {
        // With the new code, the service would never send again what is missing.
        if (!WriteRaces(races) || !WriteRewards(rewards)) Delete(k_codeFileKey);
        else Write(k_codeFileKey, writer =>
        {
            writer.Write(code);
            writer.Write(ServiceAddress);
            writer.Write(races.Count);
            writer.Write(rewards.Count);
        });
    }

    public static bool WriteRaces(IReadOnlyList<RaceInfo> races) => Write(k_challengesFileKey, writer =>
    {
        foreach (var race in races) race.Write(writer);
    });

    /// <returns>The slots that are filled. A race that is cut off doesn't count.</returns>
    public static List<RaceInfo> ReadRaces(IReadOnlyList<RaceInfo> slots) =>
        Read(k_challengesFileKey, slots, static (reader, race) => race.Read(reader));

    public static bool WriteRewards(IReadOnlyList<RewardInfo> rewards) => Write(k_rewardsFileKey, writer =>
    {
        foreach (var reward in rewards) reward.Write(writer);
    });

    public static List<RewardInfo> ReadRewards(IReadOnlyList<RewardInfo> slots) =>
        Read(k_rewardsFileKey, slots, static (reader, reward) => reward.Read(reader));

    public static void DeleteRaces() => Delete(k_challengesFileKey);

    public static void DeleteRewards() => Delete(k_rewardsFileKey);

    private static void Delete(string name)
    {
        string path = Folder + name;
        if (!File.Exists(path)) return;
        try { File.Delete(path); }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[DailyChallengeManager] - {name} can't be deleted: {error.Message}"); }
    }

    /// <summary>False if it can't be written now. The service sends everything again then, so nobody has to remember it.</summary>
    private static bool Write(string name, Action<BinaryWriter> write)
    {
        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true)) write(writer);
        try { File.WriteAllBytes(Folder + name, content.ToArray()); }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogError($"[DailyChallengeManager] - {name} can't be kept: {error.Message}");
            return false;
        }
        return true;
    }

    private static List<T> Read<T>(string name, IReadOnlyList<T> slots, Action<BinaryReader, T> read) =>
        World.Current.DiskReader.Read(new SafeFile(Folder + name), content => Read(name, content, slots, read)) ?? [];

    private static List<T> Read<T>(string name, byte[] content, IReadOnlyList<T> slots, Action<BinaryReader, T> read)
    {
        var whole = new List<T>();
        try
        {
            using var reader = new BinaryReader(new MemoryStream(content));
            while (reader.BaseStream.Position < reader.BaseStream.Length && whole.Count < slots.Count)
            {
                read(reader, slots[whole.Count]);
                whole.Add(slots[whole.Count]);
            }
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"Unexpected end of stream encountered reading {name}"); }
        return whole;
    }
}
