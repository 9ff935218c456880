/*
 * Runs the game against scripted game services, to see what BraskSocial sends to them and what it
 * makes of their answers. Open puts a ScriptedServices into the world while it is prepared, and
 * the tests then report achievements and scores through BraskSocial. The services answer within
 * the call and write what they are told into Heard, so a test can compare the text directly,
 * without running frames.
 */
using Engine;
using static BobbleRally.BraskSocial;

namespace BobbleRally.Tests;

/// <summary>Game services of a machine, which are sometimes unavailable.</summary>
public sealed class GameServicesTests
{
    private const ESocialProvider k_services = ESocialProvider.k_eGooglePlayGameServices;

    private static BraskSocial Social => BraskSocial.Get;

    [Fact]
    public void What_was_reached_while_nobody_was_signed_in_is_told_at_the_next_sign_in()
    {
        var services = new ScriptedServices { Refuses = true };
        using var game = Open(services);
        AchievementManager.RefuelWhenEmpty();
        // The service counts whole steps, so 40.9 must arrive as 40: the fraction is cut off, not
        // rounded.
        Social.ReportAchievement("Steps", 40.9f);
        string board = Game.SetLibrary.Stages[0].LeaderboardName;
        Social.ReportScore(board, 1234, ESocialProvider.k_eAll);
        Assert.False(Social.IsLoggedIn(k_services));
        Social.ShowNativeAchievementsUI(ESocialProvider.k_eAll);
        Assert.Equal("", services.Heard);       // who is refused sees no screen, later either

        services.Refuses = false;
        // The sign-in sends what was kept back: first the achievements, then the score. The score
        // of 1234 hundredths of a second becomes 12340 milliseconds.
        Social.LogIn(k_services, bSilentLogInOnly: false);
        Assert.Equal($"Gotgas unlocked. Steps +40. {board} 12340. ", services.Heard);
        Social.ShowNativeAchievementsUI(ESocialProvider.k_eAll);
        // Gotgas is already unlocked, and Half at 99 percent is not finished and has no steps to
        // count, so neither may reach the service. Steps already stands at 40, so only the missing
        // 60 are sent.
        Social.ReportAchievement("Gotgas", 100);
        Social.ReportAchievement("Half", 99);
        Social.ReportAchievement("Steps", 100);
        Assert.Equal($"Gotgas unlocked. Steps +40. {board} 12340. Medals shown. Steps +60. ", services.Heard);
        // The achievement without steps counts as 1 when it is reached, the one with steps by its
        // sum, 40 + 60 = 100.
        Assert.Equal((1, 100), (Social.GetAchievementCompletion("Gotgas"), Social.GetAchievementCompletion("Steps")));
    }

    [Fact]
    public void Scores_travel_in_milliseconds_and_those_of_others_come_back()
    {
        var services = new ScriptedServices();
        using var game = Open(services);
        string board = Game.SetLibrary.Stages[0].LeaderboardName;
        Social.ReportScore(board, 1234, ESocialProvider.k_eAll);
        Assert.Contains($"{board} 12340. ", services.Heard);
        // 12345 milliseconds become 1234 hundredths, which equals the player's own score. In this
        // tie the player keeps place 0 and Juno comes after.
        services.Scores = [new(new("7", "Juno"), 12345)];
        // The picture must be there before the scores are requested, because FetchPicture hands
        // over whatever is set at that moment.
        services.Picture = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png"));
        Social.RequestScores(k_services);
        Assert.Equal(("0.00.12.34", "Player"), (Social.GetFormattedScore(board, 0), Social.GetScoreUser(board, 0)!.Name));
        Assert.Equal(("0.00.12.34", "Juno"), (Social.GetFormattedScore(board, 1), Social.GetScoreUser(board, 1)!.Name));
        Assert.NotNull(Social.GetScoreUser(board, 1)!.ProfilePicture);
        Sprite? face = null;
        // The id is Juno's 7 with the prefix GP:. The picture must come within this call, since no
        // frame runs before the check.
        FriendFace.Fetch("GP:7", picture => face = picture);
        Assert.NotNull(face);
    }

    /// <summary>
    /// The child setting and the services are put in place through prepare, before the tests get
    /// the game. With IsChild at 0 the player counts as grown up.
    /// </summary>
    private static HeadlessGame Open(ScriptedServices services) => HeadlessGame.Open(prepare: world =>
    {
        world.Preferences.SetInt("IsChild", 0);
        world.Own<Providers>().Use<IGameServices>(services);
    });

    private sealed class ScriptedServices : IGameServices
    {
        /// <summary>
        /// The names that the tests may report. Increment reads the old entry first, so a name
        /// missing here would throw.
        /// </summary>
        private readonly Dictionary<string, GameServicesAchievement> m_achievements = new()
        {
            ["Gotgas"] = new("Gotgas", false), ["Half"] = new("Half", false), ["Steps"] = new("Steps", false, IsIncremental: true),
        };

        public bool Refuses { get; set; }
        /// <summary>
        /// One growing text instead of a list of calls: a comparison with it checks the order and
        /// also that nothing else was sent.
        /// </summary>
        public string Heard { get; private set; } = "";
        public byte[]? Picture { get; set; }
        public IReadOnlyList<GameServicesScore> Scores { get; set; } = [];
        public GameServicesPlayer? Player { get; private set; }
        public IReadOnlyList<GameServicesAchievement> Achievements => [.. m_achievements.Values];

        public void SignIn(bool isSilent, Action<string?> done)
        {
            // Player is set before done is called, so the callback already finds who signed in. A
            // null message means success; a refusal leaves Player as it was.
            if (!Refuses) Player = new("1", "Player");
            done(Refuses ? "Not today" : null);
        }

        public void SignOut() => Player = null;

        public void FetchPicture(string playerId, Action<byte[]?> done) => done(Picture);

        public void Unlock(string achievement)
        {
            m_achievements[achievement] = new(achievement, IsUnlocked: true);
            Heard += $"{achievement} unlocked. ";
        }

        public void Increment(string achievement, int steps)
        {
            // Only the progress grows. IsUnlocked stays false even at 100, since nothing but
            // Unlock sets it.
            m_achievements[achievement] = m_achievements[achievement] with { Progress = m_achievements[achievement].Progress + steps };
            Heard += $"{achievement} +{steps}. ";
        }

        public void ShowAchievements() => Heard += "Medals shown. ";
        public bool HasBoard(string board) => true;
        public void PostScore(string board, long score) => Heard += $"{board} {score}. ";
        public void LoadScores(string board, Action<IReadOnlyList<GameServicesScore>?> done) => done(Scores);
        public void ShowBoards(string board) => Heard += "Boards shown. ";
    }
}
