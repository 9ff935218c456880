/*
 * Tests logging in to the social network from the prompt screen and from the login popup, and
 * where the player ends up afterwards. A ScriptedNetwork plays the other side: it can answer,
 * refuse, send nonsense or keep the player waiting. Open joins it and a FakeService to the world,
 * starts the game and switches to the prompt screen. The action handed over with that switch
 * decides the way on: if there is one it is called, and if it is null the game goes to the home or
 * avatar screen.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class NetworkPromptTests
{
    /// <summary>The player logs in on the invitation screen, and later again in the friends' popup.</summary>
    [Fact]
    public void The_present_for_logging_in_comes_once_whichever_way_the_player_takes()
    {
        using var game = Open(new ScriptedNetwork(), out var prompt);
        // The balance is read before the first login, so both later checks measure against the
        // same amount: one present after the first login and still one after the second.
        int before = Currency.GetBalance(Currency.k_premium);
        prompt.OnClicked(login: true);
        game.Run(1);
        Assert.Equal(before + Game.FbLoginIncentive, Currency.GetBalance(Currency.k_premium));
        // With a present of 0 the comparisons would hold even if nothing was ever paid.
        Assert.True(Game.FbLoginIncentive > 0);

        var friends = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        game.Run(0.5);
        // The same button works both ways. This press logs the player out, and the next one opens
        // the login popup.
        game.Click(friends.m_facebookLoginButton.Owner);
        game.Run(0.5);
        Assert.False(BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook));
        game.Click(friends.m_facebookLoginButton.Owner);
        game.Run(0.5);
        game.Click(((UIFacebookLoginPopup)Game.ScreenManager.TopPopup!).m_logInButton.Owner);
        game.Run(1);
        Assert.True(BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook));
        Assert.Equal(before + Game.FbLoginIncentive, Currency.GetBalance(Currency.k_premium));
        Assert.IsType<UIAddFriendPopup>(Game.ScreenManager.TopPopup);
    }

    /// <summary>The player closes the popup before the network answers, or is already logged in when the popup asks.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_present_comes_whenever_the_network_answers(bool isLate)
    {
        var network = new ScriptedNetwork { IsSlow = isLate };
        using var game = Open(network, out _);
        int before = Currency.GetBalance(Currency.k_premium);
        var popup = (UIFacebookLoginPopup)Game.ScreenManager.OpenPopup(UIFacebookLoginPopup.k_name)!;
        game.Run(0.5);
        // In this row the login exists before the popup's button is pressed, so the popup has to
        // pay for a login that it didn't bring about itself.
        if (!isLate) BraskSocial.Get.LogIn(BraskSocial.ESocialProvider.k_eFacebook, bSilentLogInOnly: false);
        game.Click(popup.m_logInButton.Owner);
        if (isLate) popup.OnCancelClicked();
        game.Run(0.5);
        // The slow network answers only now, after the popup was cancelled. The balance is checked
        // without another frame, so the present must be paid within this call.
        if (isLate) network.LeavePage();
        Assert.Equal(before + Game.FbLoginIncentive, Currency.GetBalance(Currency.k_premium));
        Assert.IsType<UIAddFriendPopup>(Game.ScreenManager.TopPopup);
    }

    /// <summary>There is no message if the player has closed the page, because that is no error.</summary>
    [Theory]
    [InlineData(false, ScriptedNetwork.k_me, false)]
    [InlineData(true, ScriptedNetwork.k_nonsense, true)]
    public void A_log_in_that_fails_says_so_where_friends_are_added(bool isWilling, string me, bool isFault)
    {
        using var game = Open(new ScriptedNetwork { IsWilling = isWilling, Me = me }, out _);
        var popup = (UIFacebookLoginPopup)Game.ScreenManager.OpenPopup(UIFacebookLoginPopup.k_name)!;
        game.Run(0.5);
        game.Click(popup.m_logInButton.Owner);
        game.Run(0.5);
        Assert.Equal(isFault, Game.ScreenManager.TopPopup is UIConfirmationPopup);
        // Only the nonsense profile raises a message, which has to be closed first. Both rows then
        // end at the popup for adding friends.
        if (isFault) game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.IsType<UIAddFriendPopup>(Game.ScreenManager.TopPopup);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_waits_for_ever_for_a_page_that_never_answers(bool isImpatient)
    {
        // Without an action to go on with, giving up leads to the avatar screen, which the test
        // can recognise.
        using var game = Open(new ScriptedNetwork { IsSlow = true }, out var prompt, isAfterRace: false);
        prompt.OnClicked(login: true);
        game.Run(5);
        Assert.True(UILoadingPopup.IsShowing);
        if (isImpatient) game.Tap(Key.Escape);
        // Escape must end the wait within 2 seconds. A patient player is released by the game
        // itself, at the latest 65 seconds after the press (5 + 60).
        game.Run(isImpatient ? 2 : 60);
        Assert.IsType<UIChooseAvatarScreen>(Game.ScreenManager.TopScreen);
        Assert.False(UILoadingPopup.IsShowing);
    }

    [Theory]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void Whatever_comes_of_it_the_way_goes_on_once(bool login, bool isWilling, bool isLoggedIn)
    {
        using var game = Open(new ScriptedNetwork { IsWilling = isWilling }, out var prompt, isAfterRace: false);
        prompt.OnClicked(login);
        // The second press comes before any frame has run and must not start the way on again.
        prompt.OnClicked(login);
        game.Run(2);
        // Only a login that succeeds leads home. Declining and failing both lead to the avatar
        // screen.
        Assert.Equal(isLoggedIn ? typeof(UIHomeScreen) : typeof(UIChooseAvatarScreen), Game.ScreenManager.TopScreen!.GetType());
        Assert.False(UILoadingPopup.IsShowing);

        int timesGone = 0;
        // On this visit the screen gets an action, and a single press must call it exactly once in
        // all three rows, also for the player who is logged in by now.
        Game.ScreenManager.SwitchTo(Game.k_facebookPromptScreenName, () => { timesGone++; });
        game.Run(1);
        prompt.OnClicked(login);
        game.Run(2);
        Assert.Equal(1, timesGone);
    }

    [Fact]
    public void Without_a_network_nothing_speaks_of_one()
    {
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
        {
            new FakeService().Join(world);
            // The player is no child here, so a child's restrictions can't be the reason why the
            // network's part of the popup is hidden.
            world.Preferences.SetInt("IsChild", 0);
        });
        game.Run(1.5);
        var friends = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        game.Run(0.5);
        Assert.False(friends.m_network.Owner.IsActive);
    }

    private static HeadlessGame Open(ScriptedNetwork network, out UIFacebookPromptScreen prompt, bool isAfterRace = true)
    {
        // The services and the preference are set in prepare, so that they are there when the game
        // starts. The runs give the first scene and then the prompt screen time to appear before
        // the cast reads the top screen.
        var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
        {
            network.Join(world);
            new FakeService().Join(world);
            world.Preferences.SetInt("IsChild", 0);
        });
        game.Run(1.5);
        // The action does nothing, but being there it makes the screen go on by calling it. Null
        // stands for the way through the first start.
        Game.ScreenManager.SwitchTo(Game.k_facebookPromptScreenName, isAfterRace ? static () => { } : null);
        game.Run(1);
        prompt = (UIFacebookPromptScreen)Game.ScreenManager.TopScreen!;
        return game;
    }
}
