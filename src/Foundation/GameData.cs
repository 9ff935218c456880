namespace BobbleRally;

/// <summary>content/game.json: what designers decide about the game as a whole.</summary>
public sealed record GameData(
    Game.GameState State,
    bool AnnouncesSunset,
    int[] CoinValues,
    string[] Avatars,
    string[] GhostNames,
    int Bonus,
    string AlternativeFirstStage,
    string StorePage,
    string PrivacyPage = "",
    int LogInReward = 0,
    string SupportAddress = "",
    string ReviewPage = "",
    string ServicePassword = "")
{
    public static GameData Empty { get; } = new(Game.GameState.Soft, false, [5, 10, 20], ["face-mascot"], [], 0, "", "");
}
