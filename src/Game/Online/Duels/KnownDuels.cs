using RaceInfo = BobbleRally.MultiplayerManager.RaceInfo;

namespace BobbleRally;

/// <summary>The duels with friends that the player has last seen in the list. If one of them is missing in the next list, the friend has ended it.</summary>
internal static class KnownDuels
{
    private const string k_noteName = "KnownDuels";
    private const char k_end = '\n';

    private static string[] Notes
    {
        get => ServiceNotes.GetString(k_noteName, "").Split(k_end, StringSplitOptions.RemoveEmptyEntries);
        set => ServiceNotes.Set(k_noteName, string.Join(k_end, value));
    }

    /// <returns>The names of the friends who have ended theirs, as the player calls them.</returns>
    public static string[] Compare(List<RaceInfo> duels)
    {
        string[] notes = Notes;
        if (notes is [] && !duels.Exists(duel => duel.IsFriend)) return [];
        Notes = [.. duels.Where(duel => duel.IsFriend).Select(duel => $"{duel.m_challengeId} {duel.m_name}")];
        return [.. notes.Select(note => note.Split(' ', 2)).Where(note => !duels.Exists(duel => duel.m_challengeId == note[0]))
            .Select(note => Game.Player.GetFriendAlias(note[^1])).Distinct()];
    }

    /// <summary>To be called when the player ends a duel, or has already heard of its end.</summary>
    public static void Forget(string duelId) => Notes = [.. Notes.Where(note => !note.StartsWith(duelId + " ", StringComparison.Ordinal))];
}
