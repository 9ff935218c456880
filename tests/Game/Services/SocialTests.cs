/*
 * Checks BraskSocial and what hangs on it: logging in through a network, names and pictures of
 * members, achievements, scores and their boards, sharing and mail. Most tests open a HeadlessGame
 * with a ScriptedNetwork that answers at once, too late or not at all, and run the game long
 * enough for its waiting to end. Where the backend log-in matters, a FakeService records which
 * requests were made. Tests of what is kept open two games on one folder, and the weekly board
 * gets a clock that the test moves by hand.
 */
using System.Buffers.Binary;
using Engine;
using static BobbleRally.BraskSocial;

namespace BobbleRally.Tests;

public sealed class SocialTests
{
    private const ESocialProvider k_network = ESocialProvider.k_eFacebook;

    /// <summary>
    /// In the last case the page is completed but the question for the player's name stays open, so
    /// only the game's own time limit can end the log-in.
    /// </summary>
    [Theory]
    [InlineData(true, ScriptedNetwork.k_me, true)]
    [InlineData(false, ScriptedNetwork.k_me, false)]        // the player has closed the page
    [InlineData(true, ScriptedNetwork.k_nonsense, false)]
    [InlineData(true, null, false)]                         // the network never answers
    public void Every_log_in_ends_in_one_answer_and_can_be_tried_again(bool isWilling, string? me, bool hasWorked)
    {
        var network = new ScriptedNetwork { IsWilling = isWilling, Me = me };
        using var game = HeadlessGame.Open(prepare: network.Join);
        var answers = new List<bool>();
        NetworkLogInSuccess += _ => answers.Add(true);
        NetworkLogInFail += _ => answers.Add(false);
        BraskSocial.Get.LogIn(k_network, bSilentLogInOnly: false);
        // Long enough for the game to give up on a silent network. ScriptedNetwork answers each
        // log-in twice, and still there may be only one entry.
        game.Run(20);
        Assert.Equal([hasWorked], answers);
        // The one friend is Ben. Without a log-in the number is -1, not 0.
        Assert.Equal((hasWorked, hasWorked ? 1 : -1), (BraskSocial.Get.IsLoggedIn(k_network), BraskSocial.Get.NumFriends(k_network)));

        // A network that never gave a name still holds its own log-in, so both sides are logged
        // out before the second try.
        BraskSocial.Get.LogOut(k_network);
        network.IsWilling = true;
        network.Me = ScriptedNetwork.k_me;
        BraskSocial.Get.LogIn(k_network, bSilentLogInOnly: false);
        game.Run(1);
        Assert.Equal(("Anna", "2", true), (BraskSocial.Get.PlayerAlias, BraskSocial.Get.FBFriendID(0), BraskSocial.Get.IsLoggedIn(k_network)));
    }

    /// <summary>Without a name, the old one stays. A damaged picture must not crash the game.</summary>
    [Theory]
    [InlineData(64, int.MaxValue, true)]
    [InlineData(64, 60, false)]                 // the file is incomplete
    [InlineData(60_000, int.MaxValue, false)]
    [InlineData(64, 3, false)]
    public void What_a_network_says_of_people_is_not_trusted(int width, int length, bool isPicture)
    {
        byte[] file = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png"));
        // In a PNG file the width lies at byte 16, after the signature (8 bytes) and the length
        // and type of the first chunk (4 each), with the highest byte first. A width of 64 leaves
        // the file untouched.
        if (width > 64) BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(16), width);
        // A length of 60 keeps the header but loses most of the content; 3 ends within the
        // signature. int.MaxValue keeps the whole file, because Min stops at its end.
        var network = new ScriptedNetwork { Me = ScriptedNetwork.k_nameless, Picture = file[..Math.Min(length, file.Length)] };
        using var game = HeadlessGame.Open(prepare: network.Join);
        BraskSocial.Get.LogIn(k_network, bSilentLogInOnly: false);
        // The network gave an empty name, so both places keep the name they had.
        Assert.Equal(("Player", "Player"), (BraskSocial.Get.PlayerAlias, Game.Player.Name));
        Texture? picture = null;
        // The same bytes arrive on two ways, for another member and for the player's own user, and
        // both must come to the same verdict. The callback may get null or not be called at all.
        Game.GetFacebookProfilePic("7", taken => picture = taken);
        Assert.Equal((isPicture, isPicture), (picture != null, BraskSocial.Get.PlayerUser.ProfilePicture != null));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Members_are_seen_with_their_picture_from_there_until_they_choose_a_face(bool isChild, bool hasPicture)
    {
        var network = new ScriptedNetwork { Picture = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png")) };
        using var game = HeadlessGame.Open(prepare: network.Join);
        Game.Player.IsChild = isChild;
        BraskSocial.Get.LogIn(k_network, bSilentLogInOnly: false);
        game.Run(1);
        // Sprite 0 is what the player has without a picture from the network. A child keeps it
        // even though the network has sent one.
        Assert.Equal(hasPicture, Game.Player.AvatarTexture != Game.AvatarSprite(0));
        Game.Player.AvatarId = 2;
        Assert.Same(Game.AvatarSprite(2), Game.Player.AvatarTexture);
        // In the first case IsChild is already false here, yet the chosen face must give way. The
        // setter therefore has an effect even when the value stays the same, and must not return
        // early.
        Game.Player.IsChild = false;
        Assert.NotSame(Game.AvatarSprite(2), Game.Player.AvatarTexture);
        Game.Player.IsChild = true;
        Assert.Same(Game.AvatarSprite(2), Game.Player.AvatarTexture);
    }

    /// <summary>Members log in with their account in the network. If that fails, they log in with their device.</summary>
    [Theory]
    [InlineData(true, true, ".FacebookConnectRequest")]
    [InlineData(true, false, ".DeviceAuthenticationRequest")]
    [InlineData(false, false, ".DeviceAuthenticationRequest")]
    public void A_member_of_the_network_gets_online_one_way_or_the_other(bool hasNetwork, bool isWilling, string expected)
    {
        var service = new FakeService();
        var network = new ScriptedNetwork { IsWilling = isWilling };
        using var game = HeadlessGame.Open(prepare: world =>
        {
            service.Join(world);
            if (hasNetwork) network.Join(world);
            // A grown-up with a stored FbId counts as a member of the network, so the game tries
            // to log in there first as it starts.
            world.Preferences.SetInt("IsChild", 0);
            world.Preferences.SetString("FbId", "1");
        });
        game.Run(1);
        // Finds the last request for a log-in. The connect request ends in "tRequest", but the one
        // for the device ends in "nRequest" and needs its own comparison. The && binds more
        // tightly than the ||.
        Assert.Equal(expected,
            service.Asked.Last(name => name.StartsWith('.') && name.EndsWith("tRequest", StringComparison.Ordinal) || name == ".DeviceAuthenticationRequest"));
        Assert.True(BraskBackend.Get.IsLoggedIn);
    }

    /// <summary>A member who was logged in yesterday loses the account only if the network refuses it, not if it doesn't answer.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(ScriptedNetwork.k_nonsense, false)]
    [InlineData(ScriptedNetwork.k_me, true)]
    public void Silence_costs_no_member_the_account(string? me, bool isRefusing)
    {
        var service = new FakeService();
        // The network already holds a log-in from before, so the game starts with a token and
        // doesn't need the log-in page.
        var network = new ScriptedNetwork { IsLoggedIn = true, Me = me, IsRefusing = isRefusing };
        using var game = HeadlessGame.Open(prepare: world =>
        {
            service.Join(world);
            network.Join(world);
            world.Preferences.SetInt("IsChild", 0);
            world.Preferences.SetString("FbId", "1");
        });
        // The time must exceed the game's patience, so that silence has really been taken as the
        // end of the wait.
        game.Run(20);
        Assert.Equal((isRefusing ? "" : "1", !isRefusing), (Game.Player.FbId, network.IsLoggedIn));
        // Silence and an answer without sense still lead to the connect request, since the token
        // is there. Only a refusal clears the FbId and leads to the log-in by device.
        Assert.Equal((!isRefusing, isRefusing), (service.Asked.Contains(".FacebookConnectRequest"), service.Asked.Contains(".DeviceAuthenticationRequest")));
        Assert.True(BraskBackend.Get.IsLoggedIn);

        network.Me = ScriptedNetwork.k_me;
        // Once the network gives the name, a silent log-in must succeed within the call. After a
        // refusal it must not, as this network goes on refusing.
        BraskSocial.Get.LogIn(k_network, bSilentLogInOnly: true);
        Assert.Equal(!isRefusing, BraskSocial.Get.IsLoggedIn(k_network));
    }

    /// <summary>
    /// Times are in hundredths of a second: 6105 is 61.05 seconds, written as 0 hours, 01 minutes,
    /// 01 seconds and 05 hundredths. The small negative number must keep both its sign and its
    /// leading zeros.
    /// </summary>
    [Theory]
    [InlineData(EScoreFormatType.k_eFixedPoint2DP, 1205, "12.05")]
    [InlineData(EScoreFormatType.k_eFixedPoint3DP, -7, "-0.007")]
    [InlineData(EScoreFormatType.k_eElapsedTimeHun, 6105, "0.01.01.05")]
    [InlineData(EScoreFormatType.k_eElapsedTimeHun, 123456, "0.20.34.56")]
    [InlineData(EScoreFormatType.k_eMoneyWhole, 1234567, "1234567")]
    public void Scores_are_written_with_all_their_digits(EScoreFormatType format, long score, string expected) =>
        Assert.Equal(expected, new BraskSocial.Leaderboard("Board", format, EScoreSortOrder.k_eLowToHigh).Format(score));

    /// <summary>An achievement with the same name must not change the score.</summary>
    [Fact]
    public void Only_better_scores_count_and_outlast_the_game()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        using (HeadlessGame.Open(setup: setup))
        {
            BraskSocial.Get.ReportAchievement("Forest1", 100);
            // Shorter times are better on this board: 6000 is ignored, 4500 replaces 5000, and the
            // second 4500 adds nothing. 4500 hundredths are the 45 seconds below.
            foreach (long score in (long[])[5000, 6000, 4500, 4500]) BraskSocial.Get.ReportScore("Forest1", score, ESocialProvider.k_eAll);
            Assert.Equal("0.00.45.00", BraskSocial.Get.GetFormattedScore("Forest1", 0));
        }
        using var next = HeadlessGame.Open(setup: setup);
        // There is one entry in all, and a place without one gives -1.
        Assert.Equal((1, 4500, -1), (BraskSocial.Get.GetNumScores("Forest1"), BraskSocial.Get.GetScore("Forest1", 0), BraskSocial.Get.GetScore("Forest1", 1)));
        // The achievement is stored under its bare name, so the score needs a key of its own. With
        // a shared key, one would overwrite the other.
        Assert.Equal(100, BraskPlayerPrefs.GetInt("Forest1", 0));
    }

    [Fact]
    public void What_the_player_shares_lies_among_his_pictures()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var told = new List<ESocialProvider>();
        BraskSocial.Get.PostSuccess += told.Add;
        var gem = game.World.Resources.Find<Texture>("icons/gem")!;
        // No network is logged in, so of all the providers only the sharing one may report
        // success.
        BraskSocial.Get.PostTexture("Look!", gem, ESocialProvider.k_eAll);
        Assert.Equal([ESocialProvider.k_eShare], told);
        Assert.Equal(gem.Size, Texture.Read(Path.Combine(BraskCore.GetPictureStorageDirectory(), "PostScreenshot.png")).Size);
    }

    [Fact]
    public void On_a_weekly_board_scores_fade_after_a_week()
    {
        var clock = new Days();
        using var game = HeadlessGame.Open(setup: new WorldSetup { Clock = clock }, prepare: new ScriptedNetwork().Join);
        var social = BraskSocial.Get;
        social.AddLeaderboard("Week", EUserScope.k_eFriendsOnly, ETimeScope.k_eWeek, 1, 10, EScoreFormatType.k_eInteger,
            EScoreSortOrder.k_eHighToLow, k_network);
        social.ReportScore("Week", 900, k_network);
        clock.Now += TimeSpan.FromDays(5);
        social.ReportScore("Week", 400, k_network);
        // On day 5 both scores are younger than a week, and the higher one counts.
        Assert.Equal(900, social.RetrieveLocalTimeScopeScore("Week"));
        // On day 8 the 900 has expired, while the 400 is only three days old and takes its place.
        clock.Now += TimeSpan.FromDays(3);
        Assert.Equal(400, social.RetrieveLocalTimeScopeScore("Week"));

        var ben = social.GetAddUser("Ben");
        // The first question also notes when this score was seen, and the age below is counted
        // from there.
        Assert.False(social.IsUserScoreOutOfDate("Week", ben, 700));
        clock.Now += TimeSpan.FromDays(8);
        // 700 has now stood for eight days and is out of date, whereas 701 is a new score and
        // starts afresh. The old score must be asked about first, because the new one may replace
        // it.
        Assert.Equal((true, false), (social.IsUserScoreOutOfDate("Week", ben, 700), social.IsUserScoreOutOfDate("Week", ben, 701)));
    }

    /// <summary>
    /// Spaces must become %20 and not a plus sign, a line feed becomes the pair %0D%0A, and ü is
    /// written as its two UTF-8 bytes.
    /// </summary>
    [Fact]
    public void A_mail_for_help_holds_the_whole_text() => Assert.Equal(
        "mailto:help@example.com?subject=A%26B&body=1%20%2B%201%0D%0A%C3%BC%3F",
        BraskEmail.AddressOf("help@example.com", "A&B", "1 + 1\nü?"));

    /// <summary>
    /// Time stands still until a test moves Now. Only the time of day is replaced: timers and
    /// timestamps of TimeProvider still follow the real clock.
    /// </summary>
    private sealed class Days : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
