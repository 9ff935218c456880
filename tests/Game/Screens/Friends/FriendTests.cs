/*
 * Drives the add-friend popup in a headless game. Tests that need the service put a FakeService in
 * its place, and one for pictures uses a ScriptedNetwork. The usual path is to open the game, call
 * Open for the popup, type a code, press the button and run game time so that the answer and the
 * transitions can arrive. Results are read from Game.ScreenManager and Game.Player, which belong
 * to the running game, so a HeadlessGame must be open first. An answer has to be in place before
 * the request that it serves.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class FriendTests
{
    [Fact]
    public void A_friend_is_added_by_code_and_gets_a_name_before_the_player_goes_on()
    {
        var service = new FakeService
        {
            Answers =
            {
                ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "OWNCODE1" },
                ["AddFriend"] = new() { ["result"] = "success", ["friendInfo"] = new JsonObject { ["avatarId"] = 99, ["displayName"] = "Zuvo0000042" } },
            },
        };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.3);
        var popup = Open(game);
        // Seven characters leave the button locked and the eighth opens it. The code is typed in
        // small letters because the request must carry capitals: abcd1234 is sent as ABCD1234.
        popup.m_friendCodeText.Text = "abcd123";
        Assert.False(popup.m_addFriendButton.IsInteractable);
        popup.m_friendCodeText.Text = "abcd1234";
        game.Click(popup.m_addFriendButton.Owner);
        game.Run(1);
        // Requests without a friendCode are in the same list, so the newest one that has the field
        // is picked.
        Assert.Equal("ABCD1234", service.Requests.Last(request => request["friendCode"] != null)["friendCode"]!.GetValue<string>());

        var added = Assert.IsType<UIFriendAddedPopup>(Game.ScreenManager.TopPopup);
        game.Tap(Key.Escape);                   // without a name, the player is back where he came from
        game.Run(0.5);
        // Escape closes only the popup for the name: the very same add-friend popup is on top
        // again, and no alias has been stored.
        Assert.Equal((popup, false), (Game.ScreenManager.TopPopup, Game.Player.HasFriendAlias("Zuvo0000042")));
        popup.m_friendCodeText.Text = "ABCD1234";
        game.Click(popup.m_addFriendButton.Owner);
        game.Run(1);
        added = Assert.IsType<UIFriendAddedPopup>(Game.ScreenManager.TopPopup);
        // The spaces and the equals sign must survive storing, because the alias is read back and
        // compared unchanged below.
        added.m_aliasText.Text = "Anna = 1";
        game.Click(added.m_okButton.Owner);
        game.Run(0.3);
        game.Click(added.m_okButton.Owner);
        game.Run(0.5);
        // Once the name is confirmed no popup is left at all, whereas Escape led back to the
        // add-friend popup.
        Assert.False(Game.ScreenManager.IsPopupShowing);
        Assert.Equal("Anna = 1", Game.Player.GetFriendAlias("Zuvo0000042"));

        // The same invitation again.
        popup = Open(game);
        popup.m_friendCodeText.Text = "ABCD1234";
        game.Click(popup.m_addFriendButton.Owner);
        game.Run(1);
        // For a friend who has an alias, the name is already in the field and OK can be pressed
        // without typing.
        Assert.Equal(("Anna = 1", true), (added.m_aliasText.Text, added.m_okButton.IsInteractable));
    }

    /// <summary>To choose the friend for a duel, or to the duel that the friend has begun in the meantime.</summary>
    [Theory]
    [InlineData(Game.k_settingsScreenName, "Mia", true, nameof(UIMultiplayerScreen), nameof(UINewMultiplayerChallengePopup))]
    [InlineData(Game.k_settingsScreenName, "Juno", true, nameof(UIMultiplayerScreen), "")]
    [InlineData(Game.k_settingsScreenName, "Mia", false, nameof(UIOptionsScreen), nameof(UIConfirmationPopup))]
    [InlineData(Game.k_multiplayerScreenName, "Mia", true, nameof(UIMultiplayerScreen), nameof(UINewMultiplayerChallengePopup))]
    [InlineData(Game.k_hudScreenName, "Mia", true, nameof(UIHudScreen), "")]
    public void A_new_friend_is_followed_by_the_way_to_race_him(string from, string friend, bool hasDuels, string screen, string popup)
    {
        // Two rows stay on the screen where they began: a player without duels gets a
        // UIConfirmationPopup over the options, and a race in progress keeps its HUD with no popup
        // on it. The other rows end on the multiplayer screen, even if the player was there
        // before.
        var rivalry = new Rivalry();
        rivalry.Service.Answers["AddFriend"] = new()
        {
            ["result"] = "success", ["friendInfo"] = new JsonObject { ["avatarId"] = 1, ["displayName"] = friend, ["fbid"] = "1" },
        };
        // The challenger carries the same name as the friend in the AddFriend answer, so the two
        // can be matched by it.
        rivalry.Service.Answers["GetChallengers"] = new() { ["challengers"] = new JsonArray(new JsonObject { ["opponentName"] = friend, ["opponentId"] = "8" }) };
        using var game = rivalry.Open();
        Game.Player.HasUnlockedMultiplayer = hasDuels;
        Game.ScreenManager.SwitchTo(from);
        game.Run(2);
        var question = Open(game);
        question.m_friendCodeText.Text = "FRIEND12";
        question.OnAddFriendClicked();
        // Waits for the popup and the end of its transition, not for a fixed time, because Enter
        // has to reach this popup and no earlier one.
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIFriendAddedPopup { HasTransitionedIn: true });
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Run(3);
        Assert.Equal((screen, popup), (Game.ScreenManager.TopScreenName, Game.ScreenManager.TopPopupName));
    }

    /// <summary>
    /// The player's own code is refused without asking the service, hence 0 requests. The other
    /// codes are sent once, and the result decides the text: "unknown" gives FRIEND_ADDED_FAILED
    /// and "full" gives FRIEND_FULL.
    /// </summary>
    [Theory]
    [InlineData("OWNCODE1", "unknown", 0, "FRIEND_OWN_CODE")]
    [InlineData("NOBODY12", "unknown", 1, "FRIEND_ADDED_FAILED")]
    [InlineData("FRIEND12", "full", 1, "FRIEND_FULL")]
    public void Who_has_typed_a_wrong_code_is_told_so(string code, string result, int requests, string reason)
    {
        var service = new FakeService
        {
            Answers =
            {
                ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "OWNCODE1" },
                ["AddFriend"] = new() { ["result"] = result },
            },
        };
        var story = new Story();
        using var game = HeadlessGame.Open(prepare: world =>
        {
            service.Join(world);
            // The sink is registered before the game starts, so that the last check can search the
            // recorded events: a refused code must not be reported as an added friend.
            world.Own<Providers>().Use<IEventSink>(story);
        });
        game.Run(0.3);
        var popup = Open(game);
        popup.m_friendCodeText.Text = code;
        game.Click(popup.m_addFriendButton.Owner);
        game.Run(1);
        Assert.Equal(BraskCore.Localise(reason), Assert.IsType<UIFriendAddedPopup>(Game.ScreenManager.TopPopup).BodyText!.Text);
        Assert.Equal(requests, service.Asked.Count(name => name == "AddFriend"));
        Assert.DoesNotContain(story.Events, told => told.Name == "AddedFriend");
    }

    [Fact]
    public void A_picture_that_comes_after_the_popup_has_been_closed_does_no_harm()
    {
        // HasSlowPictures holds the picture back until SendPictures, which lets the test close the
        // popup first. The bytes come from a real icon, so there is a picture to decode.
        var network = new ScriptedNetwork { HasSlowPictures = true, Picture = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png")) };
        using var game = HeadlessGame.Open(prepare: network.Join);
        BraskSocial.Get.LogIn(BraskSocial.ESocialProvider.k_eFacebook, bSilentLogInOnly: false);
        Game.Player.IsChild = false;        // a child's friends have no pictures
        Game.ScreenManager.OpenPopup(UIFriendAddedPopup.k_name, new UIFriendAddedPopup.FriendAddedPopupData("", true, "7", 1, "Mia"));
        game.Run(0.5);
        Game.ScreenManager.TopPopup!.ClosePopup();
        game.Run(1);
        // An exception thrown out of this call would fail the test. The check after it adds that a
        // late picture brings no popup back.
        network.SendPictures();
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void Players_can_invite_once_the_service_has_told_their_code()
    {
        // The service is down while the popup opens, so the popup has no code to offer. After
        // ComeUp the open popup must unlock its button by itself, without being opened again.
        var service = new FakeService { IsUp = false, Answers = { ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "OWNCODE1" } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        var popup = Open(game);
        Assert.False(popup.m_clipboardButton.IsInteractable);
        service.ComeUp();
        game.Run(1);
        Assert.True(popup.m_clipboardButton.IsInteractable);
    }

    [Fact]
    public void A_silent_service_is_not_taken_for_a_wrong_code()
    {
        var service = new FakeService { Answers = { ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "OWNCODE1" } } };
        using var game = HeadlessGame.Open(prepare: service.Join);
        game.Run(0.3);
        var popup = Open(game);
        // Silence begins only after the start, so that the failure belongs to the AddFriend
        // request.
        service.IsSilent = true;
        popup.m_friendCodeText.Text = "RIGHT123";
        game.Click(popup.m_addFriendButton.Owner);
        // Six seconds have to outlast the game's wait for an answer. Afterwards the button must be
        // usable again, so that the player can send the same code once more.
        game.Run(6);
        Assert.Equal(BraskCore.Localise("SERVER_UNAVAILABLE_BODY"), Assert.IsType<UIConfirmationPopup>(Game.ScreenManager.TopPopup).BodyText!.Text);
        Assert.True(popup.m_addFriendButton.IsInteractable);
    }

    [Fact]
    public void Escape_takes_back_what_was_typed_and_else_leaves_at_once()
    {
        using var game = HeadlessGame.Open();
        var popup = Open(game);
        game.Run(0.5);
        // The field is in editing as soon as the popup is there, so the text fed below needs no
        // click first.
        Assert.True(popup.m_friendCodeText.IsEditing);
        game.World.Input.FeedText("AB");
        game.Run(0.1);
        game.Tap(Key.Escape);
        game.Run(0.5);
        // The first Escape empties the field and leaves the popup open; the second closes it. In
        // the second round nothing is typed, so one Escape is enough although the popup opens in
        // the same way.
        Assert.Equal(("", popup), (popup.m_friendCodeText.Text, Game.ScreenManager.TopPopup));
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.False(Game.ScreenManager.IsPopupShowing);
        Open(game);
        game.Run(0.5);
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    private static UIAddFriendPopup Open(HeadlessGame game)
    {
        // Half a second of game time lets the popup come in before a test types or clicks.
        var popup = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        game.Run(0.5);
        return popup;
    }
}
