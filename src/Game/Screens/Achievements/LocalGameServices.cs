using Engine;

namespace BobbleRally;

/// <summary>
/// The game's own achievements, for machines without game services. The player is always signed in, everything is kept in the
/// saved game, and there are no other players.
/// </summary>
internal sealed class LocalGameServices(World world) : IGameServices
{
    private const string k_keptKey = "Medal_", k_player = "Player";
    private const int k_kept = 1, k_new = 2;        // new means that the player hasn't been told yet

    private bool m_isSignedOut = true;

    public GameServicesPlayer? Player => m_isSignedOut ? null : new(k_player, Game.Player.Name is { Length: > 0 } name ? name : k_player);

    public IReadOnlyList<GameServicesAchievement> Achievements =>
        [.. Achievement.All.Select(static achievement => new GameServicesAchievement(achievement.Name, StateOf(achievement.Name) != 0))];

    /// <summary>Shows medals again that the player hadn't seen before the game was closed.</summary>
    public void SignIn(bool isSilent, Action<string?> done)
    {
        m_isSignedOut = false;
        foreach (var achievement in Achievement.All)
            if (StateOf(achievement.Name) == k_new) Tell(achievement.Name);
        done(null);
    }

    public void SignOut() => m_isSignedOut = true;

    public void FetchPicture(string playerId, Action<byte[]?> done) => done(null);

    public void Unlock(string achievement)
    {
        BraskPlayerPrefs.SetInt(k_keptKey + achievement, k_new);
        Tell(achievement);
    }

    // None of the game's own achievements is reached in steps.
    public void Increment(string achievement, int steps) { }

    public void ShowAchievements() => Open(new(UIMedalsPopup.Page.Medals));

    public bool HasBoard(string board) => true;

    // The score is already in the saved game.
    public void PostScore(string board, long score) { }

    public void LoadScores(string board, Action<IReadOnlyList<GameServicesScore>?> done) => done([]);

    public void ShowBoards(string board) => Open(new(UIMedalsPopup.Page.Records));

    private static int StateOf(string achievement) => BraskPlayerPrefs.GetInt(k_keptKey + achievement, 0);

    private void Tell(string achievement) => MedalNotice.Of(world).Show(achievement, () => BraskPlayerPrefs.SetInt(k_keptKey + achievement, k_kept));

    private static void Open(UIMedalsPopup.MedalsPopupData page) => Game.ScreenManager.OpenPopup(UIMedalsPopup.k_name, page);
}
