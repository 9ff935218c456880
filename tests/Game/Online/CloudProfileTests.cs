/*
 * Plays the meeting of the saved game on this machine with the one at the service. Each test fills
 * a FakeService with answers, opens the game with it, lets the player in and runs some frames.
 * Then it looks at the popup, the balances or the requests that the service has noted. A conflict
 * is settled through Choose, which clicks as a player would. Tests that close the game and start
 * it again share a TestFolder, since only the saved file and the service carry over.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class CloudProfileTests
{
    [Fact]
    public void A_new_players_saved_game_goes_to_the_service_whole()
    {
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = null },
            ["SetUserProfile"] = new() { ["result"] = "success" } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        (string Key, string Value) text = ("Friend.Note", "Zoë = 1");
        BraskPlayerPrefs.SetString(text.Key, text.Value);
        BraskPlayerPrefs.SetFloat("A.Time", 1.5f);
        BraskPlayerPrefs.SetBool("Flag", true);
        ServiceNotes.Set("Debt", 1);
        game.LetPlayerIn();
        game.Run(1);
        var sent = service.Requests.Last(request => request["userProfile"] != null)["userProfile"]!;
        // Keys are sent with a letter for the type, none for text, and with ~ for the dot, so the
        // float A.Time becomes fA~Time.
        Assert.Equal((text.Value, 1.5f, true), (sent["Friend~Note"]!.GetValue<string>(), sent["fA~Time"]!.GetValue<float>(), sent["bFlag"]!.GetValue<bool>()));
        Assert.Equal((1, BraskCore.DeviceIdentifier()), (sent["version"]!.GetValue<int>(), sent["device"]!.GetValue<string>()));
        Assert.DoesNotContain(sent.AsObject(), field => field.Key.Contains('@') || field.Key is "userId" or "saveId");
        // The first save has become version 1 here too, and nothing was asked.
        Assert.Equal((1, false), (BraskPlayerPrefs.GetInt("version", 0), Game.ScreenManager.IsPopupShowing));
    }

    [Theory]
    [InlineData("SAVE_ONLINE", 900)]
    [InlineData("SAVE_HERE", 30)]
    public void Of_two_saved_games_the_player_chooses_one_and_has_all_of_it(string choice, int premium)
    {
        using var folder = new TestFolder();
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = OtherProfile(5) },
            ["SetUserProfile"] = new() { ["result"] = "success" } } };
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: service.Join);
        // These 30 stand against the 900 of OtherProfile, so the balance alone tells which game
        // won.
        Game.Currency.SetBalance(Currency.k_premium, 30);
        BraskPlayerPrefs.SetInt("OnlyHere", 1);
        game.LetPlayerIn();
        game.Run(1);
        Assert.IsType<UISaveConflictPopup>(Game.ScreenManager.TopPopup);
        Assert.Equal((900, 30), (Game.CloudProfileManager.ConflictInfo.CloudPremium, Game.CloudProfileManager.ConflictInfo.LocalPremium));
        Choose(game, choice);

        // The choice is already in the file, so it can't be lost any more.
        bool isOnline = choice == "SAVE_ONLINE";
        string saved = File.ReadAllText(folder.FileOf("user.dat"));
        Assert.Equal((isOnline, !isOnline), (saved.Contains("OnlyThere=", StringComparison.Ordinal), saved.Contains("OnlyHere=", StringComparison.Ordinal)));
        game.Run(1);
        Assert.Equal(premium, Currency.GetBalance(Currency.k_premium));
        BraskPlayerPrefs.SetInt("Later", 3);
        BraskPlayerPrefs.CloudSync();
        game.Run(0.5);
        var sent = service.Requests.Last(request => request["userProfile"] != null)["userProfile"]!;
        // The version goes on from the service's 5 for either choice and has reached 7 with this
        // save.
        Assert.Equal((7, 3, isOnline), (sent["version"]!.GetValue<int>(), sent["iLater"]!.GetValue<int>(), sent["iOnlyThere"] != null));

        // Keeping the game here is marked with keepOther, while taking the one online sends the
        // local game along as givenUp.
        Assert.Equal(!isOnline, service.Requests.Exists(request => request["keepOther"]?.GetValue<bool>() == true));
        Assert.Equal(isOnline, service.Requests.Exists(request => request["givenUp"]?["iOnlyHere"] != null));
        // Restoring brings back the side that was not chosen in place of the other: after
        // SAVE_ONLINE, OnlyHere returns and OnlyThere is gone.
        BraskPlayerPrefs.RestoreFrom(CloudProfileManager.k_givenUp);
        Assert.Equal((!isOnline, isOnline), (BraskPlayerPrefs.LocalPrefs.HasKey("OnlyThere"), BraskPlayerPrefs.LocalPrefs.HasKey("OnlyHere")));
    }

    [Fact]
    public void The_home_screen_shows_the_saved_game_that_was_chosen()
    {
        var other = OtherProfile(5);
        other["LastLoadedStage"] = "Forest1";
        other["iForest1IsUnlocked"] = 1;
        other["iVossikCoins"] = 77;
        // The service is down at first, so the home screen and the level come up with the local
        // game before the conflict arrives.
        var service = new FakeService { IsUp = false,
            Answers = { ["GetUserProfile"] = new() { ["userProfile"] = other }, ["SetUserProfile"] = new() { ["result"] = "success" } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        Game.SetLibrary.Stages[1].IsUnlocked = true;
        // The local game stands on the second stage, so the last check fails if the level is not
        // loaded again after the choice.
        Game.LastLoadedStage = Game.SetLibrary.Stages[1];
        game.LetPlayerIn();
        game.Run(1);
        Assert.Same(Game.SetLibrary.Stages[1], Game.Level!.StageInfo);
        service.ComeUp();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UISaveConflictPopup);
        game.Run(1);
        Choose(game, "SAVE_ONLINE");
        game.Run(2);
        Assert.Equal((900, 77), (game.Find<UIHomeScreen>().Premium.Value, Currency.GetBalance("VossikCoins")));
        Assert.Same(Game.SetLibrary.Stages[0], Game.Level!.StageInfo);
    }

    /// <summary>The time of the last start wouldn't help the player to choose, as it is always now.</summary>
    [Fact]
    public void The_saved_game_here_is_as_old_as_its_last_race()
    {
        using var folder = new TestFolder();
        var raced = new DateTime(2026, 3, 4, 18, 0, 0, DateTimeKind.Utc);
        // The race belongs to the first visit, and the second opens the same folder 40 days later.
        // Showing the date of that start instead of the race would fail.
        using (var game = Races.Open(setup: new WorldSetup { DataFolder = folder.Path, Clock = new Clock(raced) })) game.DriveAndDie(metres: 20);
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = OtherProfile(5) } } };
        using var later = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path, Clock = new Clock(raced.AddDays(40)) }, prepare: service.Join);
        later.LetPlayerIn();
        later.Run(1);
        Assert.IsType<UISaveConflictPopup>(Game.ScreenManager.TopPopup);
        Assert.StartsWith(raced.ToLocalTime().ToString("d", Localisation.Here.Culture), Game.CloudProfileManager.ConflictInfo.LocalTimeStamp,
            StringComparison.Ordinal);
    }

    /// <summary>The game is closed before the service has received the choice.</summary>
    [Theory]
    [InlineData("SAVE_ONLINE", 900)]
    [InlineData("SAVE_HERE", 30)]
    public void Who_has_chosen_is_not_asked_again(string choice, int premium)
    {
        using var folder = new TestFolder();
        // SetUserProfile has no answer here, and the service goes on offering its version 5 at the
        // second start.
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = OtherProfile(5) } } };
        for (int start = 1; start <= 2; start++)
        {
            using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: service.Join);
            // Set only once, so that the second start shows what the choice has left in the file.
            if (start == 1) Game.Currency.SetBalance(Currency.k_premium, 30);
            game.LetPlayerIn();
            game.Run(1);
            Assert.Equal(start == 1, Game.ScreenManager.TopPopup is UISaveConflictPopup);
            if (start == 1) Choose(game, choice);
            game.Run(1);
            Assert.Equal(premium, Currency.GetBalance(Currency.k_premium));
        }
    }

    [Fact]
    public void A_service_on_another_machine_that_always_has_another_saved_game_is_heard_only_once()
    {
        // A save is answered with "sync" and yet another profile, of version 9. Asking again each
        // time would never let the player go on.
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = OtherProfile(5) },
            ["SetUserProfile"] = new() { ["result"] = "sync", ["currentProfile"] = OtherProfile(9) } } };
        using var game = HeadlessGame.Open(prepare: world =>
        {
            // Whatever address is chosen, the connection leads to the fake service.
            world.Own<ServiceAccess>().Connect = _ => service;
            world.Own<ServiceAccess>().Choose(new Uri("http://rally.example.org/"));
        });
        game.LetPlayerIn();
        game.Run(1);
        Choose(game, "SAVE_HERE");
        game.Run(2);
        Assert.Contains("SetUserProfile", service.Asked);
        Assert.False(BraskPlayerPrefs.ConflictInProgress || Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>The two games have the same device number, because one machine is a copy of the other. The copy has saved since.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_save_of_its_own_goes_on_without_asking(bool isFromCopy)
    {
        using var folder = new TestFolder();
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = null },
            ["SetUserProfile"] = new() { ["result"] = "success" } } };
        // The first start leaves an acknowledged save. The second sends one without getting a
        // reply, so this machine can't know whether it arrived.
        Start();
        service.Answers.Remove("SetUserProfile");       // this reply never comes
        Start();
        // This is what the second start sent, to be given out as the service's own. It is cloned
        // because a JsonNode can have only one parent.
        var kept = service.Requests.Last(request => request["userProfile"] != null)["userProfile"]!.DeepClone();
        // A single changed value makes it the copy's save, though device and version still match.
        if (isFromCopy) kept["iPremium"] = 1;
        service.Answers["GetUserProfile"] = new() { ["userProfile"] = kept };
        Assert.Equal(isFromCopy, Start());

        bool Start()
        {
            using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: service.Join);
            game.LetPlayerIn();
            game.Run(1);
            return Game.ScreenManager.TopPopup is UISaveConflictPopup;
        }
    }

    /// <summary>They marked both saved games in another way. The reply to the last save may never have come.</summary>
    [Theory]
    [InlineData(5, "5-desk", false)]
    [InlineData(6, "6-desk", false)]
    [InlineData(6, "6-copy", true)]
    public void A_saved_game_of_older_games_goes_on_without_asking(int version, string save, bool isAsked)
    {
        using var folder = new TestFolder();
        using (var world = folder.NewWorld())
        using (world.Enter())
        {
            var saved = new Prefs("user", false);
            // Version 5 is the last one known here, and 6-desk marks the save sent after it. The
            // service may therefore hold 5, or 6 with the same mark. 6-copy was saved elsewhere
            // and brings the question.
            saved.SetInt("versionOf7", 5);
            saved.SetString("saveId", "6-desk");
            saved.Save(force: true);
        }
        var profile = OtherProfile(version);
        profile["saveId"] = save;
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = profile } } };
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: service.Join);
        game.LetPlayerIn();
        game.Run(1);
        Assert.Equal(isAsked, Game.ScreenManager.TopPopup is UISaveConflictPopup);
    }

    [Fact]
    public void What_a_damaged_file_has_lost_comes_back_from_the_service_without_a_question()
    {
        using var folder = new TestFolder();
        var service = new FakeService { Answers = { ["GetUserProfile"] = new() { ["userProfile"] = null },
            ["SetUserProfile"] = new() { ["result"] = "success" } } };
        string file = folder.FileOf("user.dat"), copy = "";
        foreach (int premium in (ReadOnlySpan<int>)[100, 130])
        {
            // Read before each start: nothing at the first, and at the second the file with 100.
            // That becomes the .previous file below, so the expected 130 can only come from the
            // service.
            if (File.Exists(file)) copy = File.ReadAllText(file);
            using var game = Start();
            Game.Currency.SetBalance(Currency.k_premium, premium);
            BraskPlayerPrefs.CloudSync();
            game.Run(1);
            // From now on the service gives back the last save it got.
            service.Answers["GetUserProfile"] =
                new() { ["userProfile"] = service.Requests.Last(request => request["userProfile"] != null)["userProfile"]!.DeepClone() };
        }
        File.WriteAllText(file, "half a f");
        File.WriteAllText($"{file}.previous", copy);
        using var later = Start();
        Assert.Equal((false, 130), (BraskPlayerPrefs.ConflictInProgress, Currency.GetBalance(Currency.k_premium)));

        HeadlessGame Start()
        {
            var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }, prepare: service.Join);
            game.LetPlayerIn();
            game.Run(1);
            return game;
        }
    }

    /// <summary>
    /// Without a reply, or with one that lacks userProfile, the manager stays unavailable. A
    /// userProfile of null is a proper answer and means a new player.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("{}")]
    public void A_profile_that_could_not_be_fetched_or_read_is_fetched_later(string? reply)
    {
        var service = new FakeService();
        if (reply != null) service.Answers["GetUserProfile"] = JsonNode.Parse(reply)!.AsObject();
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.LetPlayerIn();
        game.Run(5);
        // The good answer is there now, but only a second request can fetch it. That one is
        // expected within the next 30 seconds, and no third.
        service.Answers["GetUserProfile"] = new() { ["userProfile"] = null };
        Assert.False(Game.CloudProfileManager.IsAvailable);
        game.Run(30);
        Assert.True(Game.CloudProfileManager.IsAvailable);
        Assert.Equal(2, service.Asked.Count(name => name == "GetUserProfile"));
    }

    /// <summary>
    /// Takes the named game in the conflict popup and confirms. The popup must be showing, or the
    /// lookups find nothing and the test throws. The half second lets the question for confirmation
    /// come up.
    /// </summary>
    internal static void Choose(HeadlessGame game, string choice)
    {
        game.Click(game.World.FindObject(choice)!.Child("Use")!);
        game.Run(0.5);
        var confirm = game.World.FindObject("Confirm")!.Require<Box>().AreaInWindow;
        game.World.Input.FeedPointer(confirm.Min + confirm.Size / 2);
        game.Tap(Key.MouseLeft);
    }

    /// <summary>
    /// Makes a new object at each call, since a JsonNode can't be put under two parents. iOnlyThere
    /// marks this game, as OnlyHere marks the local one.
    /// </summary>
    private static JsonObject OtherProfile(int version) =>
        new() { ["version"] = version, ["device"] = "another", ["userId"] = "7", ["timeStamp"] = "1767225600.5", ["iPremium"] = 900,
            ["iOnlyThere"] = 1, ["Name"] = "Zoë" };

    /// <summary>
    /// Always gives the same moment. HeadlessGame keeps this clock, as it replaces only
    /// TimeProvider.System with its own. The DateTime must be in UTC, or the conversion would apply
    /// the machine's offset.
    /// </summary>
    private sealed class Clock(DateTime now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }
}
