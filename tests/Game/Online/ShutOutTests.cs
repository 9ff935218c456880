/*
 * Checks what the game does when its log-in can't be signed, which a FakeService brings about
 * through KeyFault. One test counts the attempts over time and then lifts the fault, one walks
 * through the screens that need the service, and one follows an invitation to a service where
 * signing fails. The last two read the message through ReadAndLeave, which closes it by way of
 * Leave and checks what is left on top.
 */
using System.Security.Cryptography;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The service is there, but the player's machine can't sign that it is his.</summary>
public sealed class ShutOutTests
{
    private const string k_words = "The race office can't log you in right now.", k_logIn = ".DeviceAuthenticationRequest";

    [Fact]
    public void The_log_in_ends_and_is_tried_again_now_and_then_while_the_game_goes_on()
    {
        var service = ServiceWithoutKeys();
        using var game = HeadlessGame.Open(prepare: service.Join);
        var heard = new List<string>();
        // Asked before any log-in has worked, so it must end by itself after its timeout: one
        // failure with code 0, and no answer later.
        BraskBackend.Get.Execute("GetXPromoEvents", _ => heard.Add("yes"), (code, _) => heard.Add($"no {code}"), timeout: 2);
        game.Run(60);
        Assert.Equal(3, service.Asked.Count(static name => name == k_logIn));       // after 0, 15 and 45 seconds
        Assert.Single(game.Log, static line => line.Contains("no keys", StringComparison.Ordinal));
        Assert.Equal(["no 0"], heard);

        // The same game goes on without a restart, so only a further attempt of its own within
        // these 60 seconds can log it in.
        service.KeyFault = null;
        game.Run(60);
        Assert.Equal((true, false), (BraskBackend.Get.IsLoggedIn, BraskBackend.Get.IsShutOut));
    }

    [Theory]
    [InlineData("mouse")]
    [InlineData("keyboard")]
    [InlineData("gamepad")]
    public void Every_screen_that_needs_the_service_says_so_and_lets_the_player_out(string hands)
    {
        var rivalry = new Rivalry();
        rivalry.Service.KeyFault = new CryptographicException("no keys");
        using var game = rivalry.Open();
        var home = game.Find<UIHomeScreen>();
        // Progress is granted first, so that the tag on the buttons speaks of the log-in.
        foreach (var stage in Game.SetLibrary.Stages.Take(5)) stage.IsCompleted = true;
        Game.Player.HasUnlockedMultiplayer = true;
        home.UpdateButtons();
        foreach (var button in (Button[])[home.VersusButton, home.DailyButton])
        {
            Assert.Equal("Not logged in", button.Owner.Require<Lock>().Tag.Text);
            game.Click(button.Owner);
            ReadAndLeave(game, hands);
        }
        // Switching directly goes past the locked buttons; the screens themselves must show the
        // message and fall back to the home screen.
        foreach (string screen in (string[])[Game.k_multiplayerScreenName, Game.k_dailyChallengeScreenName])
        {
            Game.ScreenManager.SwitchTo(screen);
            ReadAndLeave(game, hands);
        }
        var friends = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        game.Run(0.5);
        Assert.Equal("Not logged in", friends.m_ownCodeTitle.Text);
        friends.m_friendCodeText.Text = "ABCD2345";
        game.Click(friends.m_addFriendButton.Owner);
        game.Run(6);
        // The message lies on top of the friends popup, which must still be there once the message
        // is closed.
        ReadAndLeave(game, hands, friends);
        Leave(game, hands, friends.m_cancelButton);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void Who_follows_an_invitation_in_vain_reads_so_and_is_at_home_again()
    {
        FakeService inside = new(), friends = ServiceWithoutKeys();
        inside.Answers["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "OWNCODE1" };
        using var game = HeadlessGame.Open(prepare: world =>
        {
            var access = world.Own<ServiceAccess>();
            // No place means home, which logs in as usual; any other place gets the service that
            // fails.
            access.Connect = place => place == null ? inside : friends;
            access.Choose(null);
        });
        game.LetPlayerIn();
        game.Run(1);
        var popup = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        game.Run(0.5);
        popup.m_friendCodeText.Text = "http://192.168.0.10:14850/ABCD2345";
        game.Click(popup.m_addFriendButton.Owner);
        game.Run(1);
        game.Click(((UIConfirmationPopup)Game.ScreenManager.TopPopup!).ConfirmText!.Owner);
        game.Run(2);
        ReadAndLeave(game, "keyboard", popup);
        Assert.Equal((null, true), (ServiceMove.Place, BraskBackend.Get.IsLoggedIn));
    }

    private static FakeService ServiceWithoutKeys() => new() { KeyFault = new CryptographicException("no keys") };

    private static void ReadAndLeave(HeadlessGame game, string hands, PopupBase? below = null)
    {
        game.Run(1);
        var popup = Assert.IsType<UIConfirmationPopup>(Game.ScreenManager.TopPopup);
        Assert.StartsWith(k_words, popup.BodyText!.Text);
        // Only the mouse needs a button, and a message without an active cancel button is closed
        // by its confirm button.
        Leave(game, hands, popup.CancelButton is { Owner.IsActive: true } cancel ? cancel : popup.ConfirmText!);
        Assert.Equal((typeof(UIHomeScreen), below), (Game.ScreenManager.TopScreen!.GetType(), Game.ScreenManager.TopPopup));
    }

    private static void Leave(HeadlessGame game, string hands, Component button)
    {
        // Keyboard and gamepad go back by key, so the button passed in doesn't matter to them.
        if (hands == "mouse") game.Click(button.Owner);
        else game.Tap(hands == "keyboard" ? Key.Escape : Key.PadB);
        game.Run(2);
    }
}
