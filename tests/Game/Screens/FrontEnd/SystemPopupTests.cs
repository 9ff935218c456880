/*
 * Tests popups that interrupt the game: tutorials, the choice between two saved games and the
 * offer to pay for what is missing. Each test opens its popup with the data or callbacks it needs,
 * answers it by click or key and runs game time between the steps. The rules checked are that a
 * callback runs once however often the player presses, and that time stands still during a brake
 * tutorial or a save conflict and goes on afterwards.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class SystemPopupTests
{
    [Fact]
    public void A_tutorial_holds_the_game_is_remembered_and_goes_on_once()
    {
        using var game = HeadlessGame.Open();
        int goesOn = 0;
        Game.ScreenManager.OpenPopup(UITutorialPopup.k_tutorialBrakePopupName,
            new UITutorialPopup.TutorialPopupData("", "TUTORIAL_BREAK_BODY", () => goesOn++));
        game.Run(0.5);
        // The scale is 0 while the tutorial is open, yet the popup must still take the press that
        // closes it.
        Assert.Equal(0, game.World.Time.Scale);
        var button = Game.ScreenManager.TopPopup!.FirstSelectedUIObject!.Owner;
        game.Click(button);
        // Escape and another click follow before any frame has run. Only the first press may
        // count, so goesOn ends at 1.
        game.Tap(Key.Escape);
        game.Click(button);
        game.Run(0.5);
        // Closing the brake tutorial marks number 1 as shown and leaves number 0 alone.
        Assert.Equal((1, 1, true, false), (goesOn, game.World.Time.Scale, UITutorialPopup.IsShown(1), UITutorialPopup.IsShown(0)));
    }

    [Theory]
    [InlineData("", "BRAKE IN THE AIR")]
    [InlineData("TUTORIAL_TIPPED_TITLE", "LET GO IN THE AIR")]
    public void A_tutorial_has_a_title_of_its_own_unless_it_is_given_another(string title, string shown)
    {
        using var game = HeadlessGame.Open();
        Game.ScreenManager.OpenPopup(UITutorialPopup.k_tutorialBrakePopupName, new UITutorialPopup.TutorialPopupData(title, "TUTORIAL_TIPPED_BODY", null));
        game.Run(0.5);
        Assert.Equal(shown, BraskCore.Localise(game.Find<UITutorialPopup>().TitleText!.Text));
    }

    [Fact]
    public void A_tutorial_shows_the_key_of_the_device_in_hand()
    {
        using var game = HeadlessGame.Open();
        Game.ScreenManager.OpenPopup(UITutorialPopup.k_tutorialGasPopupName, new UITutorialPopup.TutorialPopupData("", "TUTORIAL_GAS_BODY", null));
        game.Run(0.5);
        // The tapped key only tells which device is in hand; the sign is that device's gas key. So
        // the left arrow brings up →, and the mouse, which has no key for it, leaves the sign
        // empty.
        foreach (var (key, sign) in (ReadOnlySpan<(Key, string)>)[(Key.Left, "→"), (Key.PadLeft, "A"), (Key.MouseRight, "")])
        {
            game.Tap(key);
            Assert.Equal(sign, game.Find<UITutorialPopup>().Scene.Key);
        }
    }

    [Fact]
    public void Which_saved_game_is_kept_is_asked_twice()
    {
        using var game = HeadlessGame.Open();
        // The conflict must be marked before the popup is shown, because the loop expects
        // ConflictInProgress from its first pass on.
        BraskPlayerPrefs.MarkUnresolved();
        Game.CloudProfileManager.ShowConflictPopup();
        game.Run(0.5);
        // Cancel on the second question leads back to the choice, so the second pass must find
        // everything as the first did. Only Confirm ends the conflict and starts time again.
        foreach (string answer in (ReadOnlySpan<string>)["Cancel", "Confirm"])
        {
            Assert.Equal((0, true), (game.World.Time.Scale, BraskPlayerPrefs.ConflictInProgress));
            Assert.False(UITopBar.Instance!.Owner.IsActive);
            game.Tap(Key.Escape);                       // the popup can't be closed without an answer
            game.Click(game.World.FindObject("SAVE_ONLINE")!.Child("Use")!);
            game.Run(0.5);
            game.Click(game.World.FindObject(answer)!);
            game.Run(0.5);
        }
        Assert.Equal((1, false, false), (game.World.Time.Scale, BraskPlayerPrefs.ConflictInProgress, Game.ScreenManager.IsPopupShowing));
        Assert.True(UITopBar.Instance!.Owner.IsActive);
    }

    /// <summary>
    /// Closing with Escape, the row without a button, counts as cancelling.
    /// </summary>
    [Theory]
    [InlineData("Confirm", "confirmed")]
    [InlineData("Cancel", "cancelled")]
    [InlineData(null, "cancelled")]
    public void What_is_missing_is_shown_and_paid_once(string? button, string outcome)
    {
        using var game = HeadlessGame.Open();
        var heard = new List<string>();
        Game.ScreenManager.OpenPopup(Game.k_notEnoughPopupScreenName, new NotEnoughPopupData(
            "POPUP_YOU_NEED", "", 1250, 300, "Micro", () => heard.Add("confirmed"), () => heard.Add("cancelled")));
        game.Run(0.5);
        var popup = Assert.IsType<UINotEnoughPopup>(Game.ScreenManager.TopPopup);
        Assert.Equal(("1,250", "300", "Use"), (popup.NormalCurrencyText!.Text, popup.PremiumCurrencyText!.Text, popup.ConfirmText.Text));
        // The coin takes the colours of the truck named in the data, here Micro.
        Assert.Equal(Game.SetLibrary.GetTruck("Micro")!.CoinColours, popup.CoinIcon!.Colours);
        for (int i = 0; i < 2; i++)
        {
            // The second round presses again without a frame in between. A button that is already
            // gone is skipped, and either way just one outcome may be heard.
            if (button == null) game.Tap(Key.Escape);
            else if (game.World.FindObject(button) is { } pressed) game.Click(pressed);
        }
        Assert.Equal([outcome], heard);
    }
}
