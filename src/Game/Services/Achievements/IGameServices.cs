namespace BobbleRally;

/// <summary>
/// Game services: they know the player, keep his achievements and scores, and show them on screens of their own. Whatever is asked of them
/// ends on the game's thread.
/// </summary>
public interface IGameServices
{
    /// <summary>Who is signed in. None: nobody.</summary>
    GameServicesPlayer? Player { get; }

    /// <summary>All that they keep. None while they don't know yet.</summary>
    IReadOnlyList<GameServicesAchievement>? Achievements { get; }

    /// <param name="done">Hears why it has failed; nothing when it has worked. By then the achievements are there, too.</param>
    void SignIn(bool isSilent, Action<string?> done);

    void SignOut();

    /// <param name="done">Gets the PNG file of anybody whom they know, or none.</param>
    void FetchPicture(string playerId, Action<byte[]?> done);

    /// <summary>They tell the player.</summary>
    void Unlock(string achievement);

    /// <param name="steps">Of a hundred.</param>
    void Increment(string achievement, int steps);

    void ShowAchievements();

    bool HasBoard(string board);

    /// <param name="score">Times are in milliseconds.</param>
    void PostScore(string board, long score);

    /// <param name="done">Gets those of the player's circle, or none when it has failed.</param>
    void LoadScores(string board, Action<IReadOnlyList<GameServicesScore>?> done);

    /// <param name="board">Empty for all of them.</param>
    void ShowBoards(string board);
}

public sealed record GameServicesPlayer(string Id, string Name);

/// <param name="Progress">In per cent, for one that is reached step by step.</param>
public sealed record GameServicesAchievement(string Name, bool IsUnlocked, bool IsIncremental = false, double Progress = 0);

public sealed record GameServicesScore(GameServicesPlayer Player, long Value);
