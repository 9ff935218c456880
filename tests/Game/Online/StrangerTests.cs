/*
 * Plays several sessions on one data folder, between a home service that gives back what was saved
 * there and a stranger's whose answers the tests make up. Open starts a session at the place
 * remembered from the last one, Go moves the player, and Quit writes the settings and notes the
 * machine's own keys. Lie then forges a saved game from those notes and from the last one that the
 * stranger received, so it needs a Quit and a save at both services before it. The tests check
 * which saved game wins, and that the stranger's figures end with the visit.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

/// <summary>An invitation has led to a service that lies: about saved games, about who the player is, and about what the game may show.</summary>
public sealed class StrangerTests : IDisposable
{
    /// <summary>
    /// Serves as the address to visit and also as the origin that the conflict question must name.
    /// </summary>
    private const string k_host = "stranger.example.org";
    private const int k_gems = 950, k_gemsThere = 40;

    private readonly TestFolder m_folder = new();
    private readonly FakeService m_home = new()
    {
        Answers = { ["GetUserProfile"] = new() { ["userProfile"] = null }, ["SetUserProfile"] = new() { ["result"] = "success" } },
    };
    private readonly FakeService m_stranger = new()
    {
        Address = k_host,
        Answers =
        {
            ["WakeUp"] = new() { ["validClientVersion"] = false, ["friendCode"] = "ABCD2345" },
            ["GetUserProfile"] = new() { ["userProfile"] = null },
            ["SetUserProfile"] = new() { ["result"] = "success" },
            [".GetPropertyRequest"] = new() { ["property"] = new JsonObject { ["EnableFriendCodes"] = "false" } },
        },
    };

    // What this machine has noted for itself. A stranger could guess it.
    private Dictionary<string, object> m_notes = [];

    /// <summary>
    /// Home answers with the profile it was last sent, as a real service would. The copy is needed
    /// because a JSON node can have only one parent, and this one already belongs to the request.
    /// </summary>
    public StrangerTests() => m_home.Heard += name =>
    {
        if (name == "SetUserProfile") m_home.Answers["GetUserProfile"] = new() { ["userProfile"] = m_home.Requests[^1]["userProfile"]!.DeepClone() };
    };

    [Fact]
    public void What_was_chosen_by_mistake_at_a_strangers_is_taken_back_at_home()
    {
        using (var game = Open())
        {
            Game.Currency.SetBalance(Currency.k_premium, k_gems);
            Game.SetLibrary.Stages[0].NumStars = 3;
            Go(game, new Uri($"http://{k_host}/"));
            Game.Currency.AddToBalance(new(Currency.k_premium, k_gemsThere), logAnalytics: false, isPurchase: false);
            // Gives the stranger a saved game with 950 + 40 = 990 gems, which Lie copies later.
            BraskPlayerPrefs.CloudSync();
            game.Run(1);
            // Has to come before the game is disposed, as it reads the settings of the running
            // game.
            Quit();
        }

        // The two look the same, but for the host.
        Lie(gems: k_gems + k_gemsThere, version: 20);
        using (var game = Open())
        {
            // The session starts at the stranger's, yet the local game still counts as one from
            // home (null), so the player is asked although both sides show the same figures.
            AwaitQuestion(game, (null, k_host));
            Assert.Equal(Game.CloudProfileManager.ConflictInfo.LocalTrucks, Game.CloudProfileManager.ConflictInfo.CloudTrucks);
            CloudProfileTests.Choose(game, "SAVE_ONLINE");
            game.Run(1);
            Quit();
        }
        // Now the lie is plain: 1 gem instead of 990, under a higher version. The choice made in
        // the session before must not spare the player the question.
        Lie(gems: 1, version: 30);
        using (var game = Open())
        {
            AwaitQuestion(game, (null, k_host));
            CloudProfileTests.Choose(game, "SAVE_ONLINE");
            game.Run(2);
            Assert.Equal(1, Currency.GetBalance(Currency.k_premium));
            LeaveByOptions(game);
            // The origins have changed sides: the local game is now the stranger's, and the one
            // online is from home.
            AwaitQuestion(game, (k_host, null));
            CloudProfileTests.Choose(game, "SAVE_ONLINE");
            game.Run(1);
            Quit();
        }
        using (Open())
        {
            // The 40 gems won during the visit count at home, too, so 990 are expected here and in
            // the copy that the home service holds. The 1 gem of the lie is gone from both.
            Assert.Equal((k_gems + k_gemsThere, 3, false),
                (Currency.GetBalance(Currency.k_premium), Game.SetLibrary.Stages[0].NumStars, BraskPlayerPrefs.ConflictInProgress));
            Assert.Equal(k_gems + k_gemsThere, m_home.Answers["GetUserProfile"]["userProfile"]!["iPremium"]!.GetValue<int>());
        }
    }

    [Fact]
    public void A_damaged_file_gives_a_stranger_no_right_to_replace_its_copy()
    {
        // Only the first session moves; the other two begin at the stranger's, because Open goes
        // to the remembered place.
        for (int start = 1; start <= 3; start++)
        {
            using var game = Open();
            if (start == 1) Go(game, new Uri($"http://{k_host}/"));
            Game.Currency.SetBalance(Currency.k_premium, k_gems);
            Quit();
        }
        // Cuts the saved game short between two sessions, so the next start can't read it and has
        // to fall back on a copy.
        File.WriteAllText(m_folder.FileOf("user.dat"), "half a f");
        // Version 99 and the force mark both speak for the stranger's game, and still the player
        // must be asked.
        Lie(gems: 1, version: 99);
        using var later = Open();
        AwaitQuestion(later, (null, k_host));
        // Read while the question is still open: the 950 gems come from this machine and not from
        // the forged game with 1.
        Assert.Equal(k_gems, Currency.GetBalance(Currency.k_premium));
    }

    /// <summary>Its figures change the game while the player is there, and nothing else that it says reaches further than itself.</summary>
    [Fact]
    public void Nothing_that_a_stranger_says_holds_at_home()
    {
        var gift = new DateTimeOffset(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);
        m_stranger.Answers["WakeUp"]["validClientVersion"] = true;
        m_stranger.Answers["WakeUp"]["GiftTime"] = DateTime.UtcNow.AddHours(1).ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture);
        // Replaces the whole earlier answer, so the switch for friend codes is repeated. The four
        // entries match the four values that Rules returns, in the same order.
        m_stranger.Answers[".GetPropertyRequest"] = new()
        {
            ["property"] = new JsonObject
            {
                ["EnableFriendCodes"] = "false", ["Vossik.TopSpeed"] = "9000", ["UpgradeLibrary.Vossik.Engine[0].Cost"] = "90000", ["SetLibrary.Set2.Stars"] = "60",
            },
        };
        m_stranger.Answers["GetLeaderboard"] = OnlineBoardTests.Board(OnlineBoardTests.Row(m_stranger.Player, "Me", 1, 9999, 9));
        // Declared outside the sessions, since it is filled before the visit and compared in the
        // next session, after the return.
        var home = default((bool, float, int, int));
        using (var game = Open())
        {
            home = Rules();
            var stage = Game.SetLibrary.Stages[0];
            stage.BestDistance = 300;
            Game.ReplayManager.UpdateLocalReplay(stage, true, 300, 20, Record("Vossik"));
            Game.Player.GiftManager.GiftTimer = gift;
            Go(game, new Uri($"http://{k_host}/"));
            Quit();
        }
        using (var game = Open())
        {
            // Shows that the stranger's figures do apply during the visit; without this, the
            // comparison at home would prove nothing.
            Assert.Equal((false, 9000, 90000, 60), Rules());
            m_stranger.Answers["GetReplay"] = new()
            {
                ["replay"] = new JsonObject
                {
                    ["distanceCovered"] = 9999, ["timeTaken"] = 9, ["displayName"] = "Me", ["ghostData"] = Convert.ToBase64String(Record("Tank")),
                },
            };
            Game.Manager<OnlineBoards>().Refresh(Game.SetLibrary.Stages[0], static _ => { });
            game.Run(1);
            // Makes sure that the false board was really fetched before the player leaves.
            Assert.Contains("GetLeaderboard", m_stranger.Asked);
            Go(game, null);
            Assert.Equal(home, Rules());
            // The claimed run of 9999 must not displace the 300 driven here, nor the stranger's
            // gift time the one set at home.
            Assert.Equal((300, gift), (Game.ReplayManager.GetBestLocalReplay("Forest1")?.DistanceCovered, Game.Player.GiftManager.GiftTimer));
        }

        static byte[] Record(string vehicle)
        {
            byte[] run = RaceRecorder.CreateBlankRace(vehicle);
            // A blank run gets the version of the first stage, so that it counts as a run on the
            // present track. One byte holds it, so this works for versions up to 255.
            run[16] = (byte)Game.SetLibrary.Stages[0].Data.Version;
            return run;
        }

        static (bool, float, int, int) Rules()
        {
            // The speed is read from the vehicle's controller, which takes over changed figures
            // only when the upgrades are applied.
            Game.Player.Truck!.ApplyUpgrades();
            return (Game.FriendCodesEnabled, Game.Player.Truck.TruckController!.m_forwardSpeed,
                Game.UpgradeLibrary.GetItem("Vossik", UpgradeLibrary.UpgradePart.Engine, 1)!.Cost, Game.SetLibrary.Sets[1].StarRequirement);
        }
    }

    public void Dispose() => m_folder.Dispose();

    private void Quit()
    {
        BraskPlayerPrefs.LocalPrefs.Save(force: true);
        // Kept in a field because Lie runs between two sessions, when no game is open to ask.
        m_notes = BraskPlayerPrefs.LocalPrefs.Where(static pair => MachineKey.Is(pair.Key)).ToDictionary();
    }

    private HeadlessGame Open()
    {
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = m_folder.Path }, prepare: world =>
        {
            var access = world.Own<ServiceAccess>();
            // No place means home; every other address leads to the same stranger.
            access.Connect = place => place == null ? m_home : m_stranger;
            access.Choose(ServiceMove.RememberedPlace(world));
        });
        game.LetPlayerIn();
        game.Run(2);
        return game;
    }

    /// <summary>The stranger knows the last saved game of this machine, and the player's id at home. All marks that it could have are right.</summary>
    private void Lie(int gems, int version)
    {
        // Takes the newest request that carried a profile, and throws if the stranger has received
        // none yet.
        var profile = m_stranger.Requests.Last(static request => request["userProfile"] != null)["userProfile"]!.DeepClone().AsObject();
        profile["iPremium"] = gems;
        profile["version"] = version;
        profile["userId"] = m_home.Player;
        // Names the version that home really holds, so the forged game seems to know the latest
        // state there.
        profile[$"iversionOf{m_home.Player}"] = m_home.Answers["GetUserProfile"]["userProfile"]!["version"]!.DeepClone();
        // Whole numbers carry an "i" before their key in a profile, as in iPremium; other values
        // keep the key as it is.
        foreach (var (key, value) in m_notes) profile[value is int ? "i" + key : key] = JsonValue.Create(value);
        m_stranger.Answers["GetUserProfile"] = new() { ["userProfile"] = profile, ["force"] = true };
    }

    private static void Go(HeadlessGame game, Uri? place)
    {
        // Stays null until the callback comes, which tells a move that is still running from one
        // that has failed.
        bool? hasArrived = null;
        Game.ServiceMove.Go(place, arrived => hasArrived = arrived);
        game.RunUntil(() => hasArrived != null);
        Assert.True(hasArrived);
        game.Run(2);
    }

    /// <summary>With the stranger's saved game, the player is new, and others as new as that don't see the options yet.</summary>
    private static void LeaveByOptions(HeadlessGame game)
    {
        Assert.True(Game.Player.IsFirstTimeUser);
        game.Click(game.Find<UIHomeScreen>().OptionsButton.Owner);
        game.Run(2);
        game.Click(game.Find<UIOptionsScreen>().m_friendCodeButton.Owner);
        game.Run(1);
        game.Click(game.Find<UIAddFriendPopup>().m_leaveButton.Owner);
        game.Run(1);
        ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).OnConfirmButtonClicked();
        game.RunUntil(static () => ServiceMove.Place == null);
    }

    /// <summary>Closes all that the player sees before.</summary>
    private static void AwaitQuestion(HeadlessGame game, (string? Here, string? There) origins)
    {
        // Gives the question up to 60 seconds. The loop stops as soon as it is on top, so Escape
        // closes only popups that come before it and can't answer it.
        for (int seconds = 0; Game.ScreenManager.TopPopup is not UISaveConflictPopup; seconds++)
        {
            Assert.True(seconds < 60, "Nobody asks.");
            if (Game.ScreenManager.IsPopupShowing) game.Tap(Key.Escape);
            game.Run(1);
        }
        Assert.Equal(origins, (Game.CloudProfileManager.ConflictInfo.LocalOrigin, Game.CloudProfileManager.ConflictInfo.CloudOrigin));
    }
}
