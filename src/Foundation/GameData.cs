namespace BobbleRally;

/// <summary>content/game.json: what designers decide about the game as a whole.</summary>
public sealed record GameData(
    Game.GameState State,
    bool AnnouncesSunset,
    int[] CoinValues,
    string[] Avatars,
    GameData.Ghost[] Ghosts,
    int Bonus,
    string AlternativeFirstStage,
    string StorePage = "",
    string PrivacyPage = "",
    int LogInReward = 0,
    string SupportAddress = "",
    string ReviewPage = "",
    string ServicePassword = "",
    int OvertakeFriendReward = 0)
{
    public static GameData Empty { get; } = new(Game.GameState.Soft, false, [5, 10, 20], ["face-mascot"], [], 0, "");

    /// <summary>A ghost that every stage has from the start.</summary>
    /// <param name="Avatar">Its picture in content/icons.</param>
    /// <param name="Reward">What overtaking it on a stage's board brings.</param>
    public sealed record Ghost(string Name, string Avatar, int Reward = 0);
}
