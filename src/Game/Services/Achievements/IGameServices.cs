namespace BobbleRally;

/// <summary>
/// The platform's game services: they know the player, keep the player's achievements and scores, and show both on screens of their own. All
/// callbacks come on the game's thread.
/// </summary>
public interface IGameServices
{
    /// <summary>The signed-in player, or null.</summary>
    GameServicesPlayer? Player { get; }

    /// <summary>All achievements that the services keep. Null until they have loaded.</summary>
    IReadOnlyList<GameServicesAchievement>? Achievements { get; }

    /// <param name="done">Gets the error, or null when the sign-in has worked. The achievements have loaded by then, too.</param>
    void SignIn(bool isSilent, Action<string?> done);

    void SignOut();

    /// <param name="done">Gets the picture as a PNG file, or null. Any player known to the services has an id.</param>
    void FetchPicture(string playerId, Action<byte[]?> done);

    /// <summary>The services tell the player themselves.</summary>
    void Unlock(string achievement);

    /// <param name="steps">Out of a hundred.</param>
    void Increment(string achievement, int steps);

    void ShowAchievements();

    bool HasBoard(string board);

    /// <param name="score">Times are in milliseconds.</param>
    void PostScore(string board, long score);

    /// <param name="done">Gets the scores of the player and friends, or null when the request has failed.</param>
    void LoadScores(string board, Action<IReadOnlyList<GameServicesScore>?> done);

    /// <param name="board">Empty for all boards.</param>
    void ShowBoards(string board);
}

public sealed record GameServicesPlayer(string Id, string Name);

/// <param name="Progress">In per cent, for an achievement that is reached step by step.</param>
public sealed record GameServicesAchievement(string Name, bool IsUnlocked, bool IsIncremental = false, double Progress = 0);

public sealed record GameServicesScore(GameServicesPlayer Player, long Value);
