/*
 * Keeps the day's races and prizes in binary files and decides on reading whether they can still
 * be used. WriteCache saves both lists and then the code file. ReadCache opens the code file and,
 * from inside that read, has both lists read into m_challenges and m_rewards to compare their
 * counts. Write and Read do the file work and get the layout of a record from their callbacks, so
 * a change to one side needs the same change on the other.
 */
using System.Text;
using Engine;

namespace BobbleRally;

// The day's lists are the same all day long. The service leaves them out for who names the code that they came with, so the code lies beside
// them on this machine, with how many they are and which service they came from.
public sealed partial class DailyChallengeManager
{
    private const string k_challengesFileKey = "Challenges", k_rewardsFileKey = "Rewards", k_codeFileKey = "Code";

    /// <summary>
    /// CreateDirectory also returns a folder that already exists, so callers can append a file name
    /// and write at once.
    /// </summary>
    public static string GetStoragePath() => Directory.CreateDirectory(Path.Combine(Game.DataPath, nameof(DailyChallengeManager))).FullName + "/";

    /// <summary>
    /// The code file stays. If it names 5 races, the next ReadCache counts 0 and returns null.
    /// </summary>
    public void ClearCachedChallenges() => Delete(k_challengesFileKey);

    /// <summary>What is on offer depends on which vehicles are supercharged.</summary>
    public void ClearCachedRewards() => Delete(k_rewardsFileKey);

    public void SerializeChallenges(IReadOnlyList<RaceInfo> challenges) => Write(k_challengesFileKey, writer =>
    {
        foreach (var race in challenges)
        {
            writer.Write(race.m_track);
            writer.Write(race.m_truckType);
            // No count goes before the levels. DeserializeChallenges reads four per race, so any
            // other number here would shift all that follows.
            foreach (var upgrade in race.m_truckUpgrades) writer.Write(upgrade.m_level);
        }
    });

    /// <summary>Into the day's slots. A race that is cut off doesn't count.</summary>
    public List<RaceInfo> DeserializeChallenges() => Read(k_challengesFileKey, m_challenges, static (reader, race) =>
    {
        // Everything is read before the slot changes, as arguments are evaluated before the call.
        // A race that ends early throws first and leaves its slot as it was.
        string track = reader.ReadString();
        string truckType = reader.ReadString();
        race.SetUpgradeInfo(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        race.m_track = track;
        race.m_truckType = truckType;
    });

    public void SerializeRewards(IReadOnlyList<RewardInfo> rewards) => Write(k_rewardsFileKey, writer => WriteRewards(writer, rewards));

    public List<RewardInfo> DeserializeRewards() => Read(k_rewardsFileKey, m_rewards, ReadReward);

    private static void WriteRewards(BinaryWriter writer, IReadOnlyList<RewardInfo> rewards)
    {
        foreach (var reward in rewards)
        {
            // Saved by name, so reordering RewardType doesn't change what a file means, but a
            // renamed member is no longer found by ReadReward.
            writer.Write(reward.m_type.ToString());
            writer.Write(reward.m_truckType);
            writer.Write(reward.m_quantity);
            writer.Write(reward.m_currencyQuantity);
        }
    }

    private static void ReadReward(BinaryReader reader, RewardInfo reward)
    {
        if (!Enum.TryParse(reader.ReadString(), out RewardType type)) throw new InvalidDataException("No prize of this kind is known.");
        string truckType = reader.ReadString();
        int quantity = reader.ReadInt32();
        int currencyQuantity = reader.ReadInt32();
        reward.SetInfo(type, truckType, quantity);
        reward.m_currencyQuantity = currencyQuantity;
    }

    /// <summary>Fills the slots. None: the lists aren't whole, and have to come anew.</summary>
    private string? ReadCache()
    {
        string? code = null;
        // The single dummy slot makes Read call this once at most. If the file is missing or
        // empty, code stays null.
        Read(k_codeFileKey, new object[1], (reader, _) =>
        {
            string saved = reader.ReadString();
            // The values must be read in the order in which WriteCache writes them. With 5 races
            // saved and the last cut off, 4 == 5 fails and the prizes aren't read.
            bool isWhole = reader.ReadString() == ServiceAddress
                && DeserializeChallenges().Count == reader.ReadInt32() && DeserializeRewards().Count == reader.ReadInt32();
            if (saved != "" && isWhole) code = saved;
        });
        if (code != null) return code;
        // The check may have failed after some slots were already filled.
        ResetChallenges();
        ResetRewards();
        return null;
    }

    private void WriteCache(string code)
    {
        var races = ActiveChallenges;
        var rewards = GetRewards(includeSuperchargedTokens: true);
        SerializeChallenges(races);
        SerializeRewards(rewards);
        Write(k_codeFileKey, writer =>
        {
            writer.Write(code);
            writer.Write(ServiceAddress);
            writer.Write(races.Count);
            writer.Write(rewards.Count);
        });
    }

    /// <summary>
    /// Without a connection this is empty text, as BinaryWriter throws on a null string.
    /// </summary>
    private string ServiceAddress => World.Own<ServiceAccess>().Connection?.Address ?? "";

    private static void Delete(string name)
    {
        string path = GetStoragePath() + name;
        if (File.Exists(path)) File.Delete(path);
    }

    private static void Write(string name, Action<BinaryWriter> write)
    {
        // Built in memory first, so a callback that throws leaves the file on disk untouched.
        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true)) write(writer);
        try { File.WriteAllBytes(GetStoragePath() + name, content.ToArray()); }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"[DailyChallengeManager] - {name} can't be kept: {error.Message}"); }
    }

    private static List<T> Read<T>(string name, T[] slots, Action<BinaryReader, T> read)
    {
        var whole = new List<T>();
        string path = GetStoragePath() + name;
        if (!File.Exists(path)) return whole;
        try
        {
            using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(path)));
            // The count is also the index of the next slot. If the third record throws, the result
            // holds two; records beyond the last slot are ignored.
            while (reader.BaseStream.Position < reader.BaseStream.Length && whole.Count < slots.Length)
            {
                read(reader, slots[whole.Count]);
                whole.Add(slots[whole.Count]);
            }
        }
        catch (Exception error) when (error.IsDamage()) { BraskCore.LogError($"Unexpected end of stream encountered reading {name}"); }
        return whole;
    }
}
