/*
 * Checks how ScreenManager moves between screens and popups when calls, keys and clicks come at
 * awkward moments. Each test builds a ScreenHouse, enters its world and starts with HomeScreen
 * showing, whose button leads to MapScreen, then ShopScreen, then back to HomeScreen. The tests
 * act through the manager or through fed input, let frames pass and compare Showing, Diary or Log.
 * Popups are screens too, so a single entry in Showing also proves that no popup is left over.
 * Many tests end with one more click, which shows that input still gets through.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class ScreenManagerTests
{
    /// <summary>
    /// Runs with and without animators, since the order of the calls must not depend on whether a
    /// transition takes time.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screen_lives_in_a_fixed_order(bool isAnimated)
    {
        using var house = new ScreenHouse(isAnimated);
        using var visit = house.World.Enter();
        house.Manager.SwitchTo("MapScreen", "3 stars");
        house.Run(0.5f);
        string[] map = ["Map will become active", "Map refresh 3 stars", "Map will come in", "Map is in", "Map focus"];
        // The diary is split by screen, so only the order within each screen is fixed, not how the
        // calls of the two mix.
        Assert.Equal(map, house.Diary.Where(line => line.StartsWith("Map", StringComparison.Ordinal)));
        Assert.Equal(["Home will go", "Home is gone"], house.Diary.Where(line => line.StartsWith("Home", StringComparison.Ordinal)));
        Assert.Equal(["MapScreen"], house.Showing);

        house.Diary.Clear();
        house.Manager.SwitchBack();
        // Follows the step back without a frame in between. No parameter is passed here, yet the
        // refresh must bring "3 stars" again, so the manager has to keep it from the first switch.
        house.Manager.SwitchBackTo("MapScreen");
        house.Run(0.5f);
        Assert.Contains("Map refresh 3 stars", house.Diary);
        Assert.Equal(["MapScreen"], house.Showing);
        Assert.Empty(house.Log);
    }

    [Fact]
    public void Coming_in_a_screen_takes_no_clicks_and_called_off_it_never_arrives()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        house.Manager.SwitchTo("MapScreen");
        // Three frames leave MapScreen still on its way in. Had the click counted, ShopScreen
        // would be on top.
        house.Run(0.1f);
        house.Click();
        Assert.Equal("MapScreen", house.Manager.TopScreen!.Owner.Name);
        house.Press(Key.Escape);
        house.Run(0.5f);
        // "Is in" and "focus" are missing because the way in was called off. Without a parameter
        // the refresh gets a plain object, which prints as System.Object.
        Assert.Equal(
            ["Map will become active", "Map refresh System.Object", "Map will come in", "Map will go", "Map is gone"],
            house.Diary.Where(line => line.StartsWith("Map", StringComparison.Ordinal)));
        Assert.Equal(["HomeScreen"], house.Showing);
    }

    [Fact]
    public void Twenty_quick_pairs_of_escape_and_click_leave_one_screen_that_works()
    {
        // Tries twelve rhythms, so that escape and click fall on many different points of a
        // transition.
        for (int pause = 0; pause < 12; pause++)
        {
            using var house = new ScreenHouse();
            using var visit = house.World.Enter();
            for (int i = 0; i < 20; i++)
            {
                house.Press(Key.Escape);
                // Waits pause * i % 12 frames, which changes from pair to pair: with a pause of 5
                // the fourth pair (i = 3) gives 15 % 12 = 3 frames. The wait after the click stays
                // at pause frames.
                house.Run(pause * i % 12 / 30f);
                house.Click();
                house.Run(pause / 30f);
            }
            house.Run(1);
            // Which screen remains depends on the rhythm, so only two things are asked: exactly
            // one is left, and its button leads to another.
            string left = Assert.Single(house.Showing);
            house.Click();
            house.Run(1);
            Assert.NotEqual(left, Assert.Single(house.Showing));
        }
    }

    [Fact]
    public void A_screen_that_covers_the_race_holds_it_and_its_camera()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var camera = house.World.Create("Camera", owner =>
        {
            owner.Add<Camera>();
            owner.Add<GameCamera>();
        }).Require<Camera>();
        // Only ShopScreen covers the race, so camera and time must stop there and run again on
        // MapScreen.
        house.Manager.ScreenCollection!.FindScreen("ShopScreen")!.DisableGameRendering = true;
        foreach (var (screen, runs) in new[] { ("ShopScreen", false), ("MapScreen", true) })
        {
            house.Manager.SwitchTo(screen);
            // No frame runs before this check, so the switch itself has to set both the camera and
            // the time scale.
            Assert.Equal((runs, runs ? 1 : 0), (camera.IsEnabled, house.World.Time.Scale));
        }
        // Goes back to ShopScreen, which holds the race again. A request to enable the camera must
        // then have no effect.
        house.Manager.SwitchBack();
        camera.Owner.Require<GameCamera>().EnableCamera();      // as many screens do on their way out
        Assert.False(camera.IsEnabled);
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("escape, space and a click")]
    [InlineData("a question above it")]
    [InlineData("another screen")]
    [InlineData("closed as soon as opened")]
    public void Nothing_stays_locked_after_the_loading_popup(string meanwhile)
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var loader = UILoadingPopup.Show();
        // A second call while the popup is up returns the same one, so a single Close is enough.
        Assert.Same(loader, UILoadingPopup.Show());
        // Without this wait the popup is closed after only the three frames further down, while it
        // is still coming in.
        if (meanwhile != "closed as soon as opened") house.Run(0.5f);
        if (meanwhile == "escape, space and a click")
        {
            // Puts the focus on the button below the popup, so that Space would press it if the
            // popup let keys through.
            house.FocusByKeys("Next");
            house.Press(Key.Escape);
            house.Press(Key.Space);
            house.Click();
            house.Run(0.5f);
            Assert.True(UILoadingPopup.IsShowing);
        }
        if (meanwhile == "a question above it") house.Manager.OpenPopup("ConfirmationPopup");
        // A switch closes other popups, but the loading popup is still closed by its own call
        // afterwards, and ShopScreen must be usable then.
        if (meanwhile == "another screen") house.Manager.SwitchTo("ShopScreen");
        house.Run(0.1f);
        UILoadingPopup.Close();
        Assert.False(UILoadingPopup.IsShowing);
        house.Run(0.5f);
        // The question lies above the loading popup and outlives it, so it needs an escape of its
        // own.
        if (meanwhile == "a question above it") house.Press(Key.Escape);
        house.Run(0.5f);
        string left = Assert.Single(house.Showing);
        house.Click();
        house.Run(0.5f);
        Assert.NotEqual(left, Assert.Single(house.Showing));
    }

    [Fact]
    public void A_switch_takes_popups_and_the_screen_below_them_and_closing_takes_only_the_popup_on_top()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var lower = house.Manager.OpenPopup("ConfirmationPopup")!;
        var upper = house.Manager.OpenPopup("ConfirmationPopup")!;
        Assert.True(upper.TopCanvas!.Order > lower.TopCanvas!.Order);
        house.Run(0.5f);
        // The lower popup is not on top, so this call must do nothing. That it is still there
        // shows two lines on, when closing the upper one gives the focus back to it.
        house.Manager.ClosePopup(lower);
        Assert.Same(upper, house.Manager.FocusedScreen);
        house.Manager.ClosePopup(upper);
        Assert.Same(lower, house.Manager.FocusedScreen);
        house.Manager.SwitchTo("MapScreen");
        house.Run(0.5f);
        Assert.Equal(["MapScreen"], house.Showing);
        Assert.False(house.Manager.IsPopupShowing);
        // The switch also took away the remaining popup, but the way back leads to the screen, not
        // to the popup.
        Assert.Equal("HomeScreen", house.Manager.PreviousScreen!.Owner.Name);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_opens_because_a_popup_has_closed_stays_open(bool isAnimated)
    {
        using var house = new ScreenHouse(isAnimated);
        using var visit = house.World.Enter();
        PopupBase? next = null;
        // The ??= opens a popup at the first closing only. Closing that popup later raises the
        // event again, and next is already set by then, so no third one appears.
        using var subscription = EventRouter.Global.Subscribe(
            () => next ??= house.Manager.OpenPopup("ConfirmationPopup"), UIEventCode.Popup_Closed);
        // Closed at once, before any frame, so the new popup opens while the old one is still
        // being taken away.
        house.Manager.OpenPopup("ConfirmationPopup")!.ClosePopup();
        house.Run(0.5f);
        Assert.True(next.IsAlive());
        Assert.Same(next, house.Manager.TopPopup);
        next.ClosePopup();
        house.Run(0.5f);
        Assert.Equal(["HomeScreen"], house.Showing);
    }

    [Fact]
    public void A_question_acts_once_however_often_it_is_pressed()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        var answers = new List<string>();
        var popup = house.Manager.OpenPopup("ConfirmationPopup", new UIConfirmationPopup.ConfirmationPopupData(
            "BUY", "", () => answers.Add("yes"), () => answers.Add("no")))!;
        int clicks = 0;
        // Counts what the buttons themselves report, so the test fails even if a second click is
        // raised and only its answer is dropped.
        foreach (var button in popup.Owner.FindAllBelow<Button>()) button.Clicked += () => clicks++;
        house.Run(0.3f);
        house.Click();
        // 840 is the middle of Cancel. After the first answer, neither the other button, nor the
        // same one again, nor the back button may add another.
        house.Click(840);
        house.Click();
        popup.OnBackButton();
        Assert.Equal(["yes"], answers);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    [InlineData(Key.MouseLeft)]
    public void The_second_of_two_quick_presses_does_nothing_to_what_comes_up(Key key)
    {
        // Frames between the two presses: 0, 3, 8 and 12. The first three must protect HomeScreen,
        // while the last is a deliberate press and leads to MapScreen.
        foreach (float pause in (float[])[0, 0.1f, 0.25f, 0.4f])
        {
            using var house = new ScreenHouse();
            using var visit = house.World.Enter();
            // The pointer rests where both Confirm and Next lie, so the second mouse press would
            // hit Next.
            house.World.Input.FeedPointer(new(640, 360));
            house.Manager.OpenPopup("ConfirmationPopup");
            house.Run(0.5f);
            house.Press(key);
            Assert.False(house.Manager.IsPopupShowing);
            house.Run(pause);
            house.Press(key);
            Assert.Equal(pause < 0.3f ? "HomeScreen" : "MapScreen", house.Manager.TopScreen!.Owner.Name);
        }
    }

    /// <summary>A purchase can't be taken back.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    [InlineData(Key.MouseLeft)]
    public void Who_presses_a_button_and_goes_back_in_the_same_moment_goes_back(Key key)
    {
        foreach (var back in (Key[])[Key.Escape, Key.PadB])
        {
            using var house = new ScreenHouse();
            using var visit = house.World.Enter();
            var answers = new List<string>();
            house.World.Input.FeedPointer(new(640, 360));
            house.Manager.OpenPopup("ConfirmationPopup", new UIConfirmationPopup.ConfirmationPopupData(
                "BUY", "", () => answers.Add("yes"), () => answers.Add("no")));
            house.Run(0.5f);
            if (key == Key.MouseLeft)       // presses when it is let go
            {
                house.World.Input.Feed(key, true);
                house.World.Frame();
            }
            // Feeds the moment at which the button acts: letting go for the mouse, pressing for
            // the others. No frame follows until Press has fed the back key too, so both arrive in
            // the same frame.
            house.World.Input.Feed(key, key != Key.MouseLeft);
            house.Press(back);
            // Going back counts as "no", and "yes" must not be heard even though the button was
            // hit as well.
            Assert.Equal(["no"], answers);
        }
    }

    /// <summary>
    /// Starting with a scale of 0 proves that the old value is restored and not simply set to 1.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Asking_whether_to_quit_holds_the_game_and_leaves_it_as_it_was(float timeScale)
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        house.Manager.TopScreen!.BackButtonSwitch = ScreenBase.BackButtonSwitchType.Quit;
        house.World.Time.Scale = timeScale;
        house.Press(Key.Escape);
        Assert.Equal(("UIConfirmationPopup", 0), (house.Manager.TopPopupName, house.World.Time.Scale));
        house.Run(0.4f);
        house.Press(Key.Escape);
        Assert.Equal(("", timeScale), (house.Manager.TopPopupName, house.World.Time.Scale));
        // Lets the closed question go completely before escape asks again. The click in the middle
        // then hits Confirm.
        house.Run(0.4f);
        house.Press(Key.Escape);
        house.Run(0.5f);
        house.Click();
        Assert.True(house.World.WantsToQuit);
    }

    [Theory]
    [InlineData("HomeScreen", "will go")]
    [InlineData("HomeScreen", "is gone")]
    [InlineData("MapScreen", "will become active")]
    [InlineData("MapScreen", "refresh")]
    [InlineData("MapScreen", "will come in")]
    [InlineData("MapScreen", "is in")]
    public void A_screen_may_lead_elsewhere_whenever_it_is_told_something(string screen, string moment)
    {
        foreach (bool isAnimated in new[] { false, true })
        {
            using var house = new ScreenHouse(isAnimated);
            using var visit = house.World.Enter();
            house.Manager.ScreenCollection!.FindScreen(screen)!.Owner.Require<RingScreen>().Told += what =>
            {
                // Compares only the start, because a refresh is told together with its parameter.
                // The switch runs inside the callback, while the switch to MapScreen is still
                // under way.
                if (what.StartsWith(moment, StringComparison.Ordinal)) house.Manager.SwitchTo("ShopScreen");
            };
            house.Manager.SwitchTo("MapScreen");
            house.Run(1);
            Assert.Equal(["ShopScreen"], house.Showing);
            // Leaves ShopScreen by its button, to show that the interrupted switch has left
            // nothing behind that blocks input.
            house.Click();
            house.Run(1);
            Assert.Equal(["HomeScreen"], house.Showing);
        }
    }

    [Fact]
    public void A_popup_takes_the_focus_and_gives_it_back()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        house.FocusByKeys("Next");
        var popup = house.Manager.OpenPopup("ConfirmationPopup")!;
        // The focus is gone as soon as the popup opens, before any frame, so a key can't reach the
        // button below. Confirm gets it only once the popup has come in.
        Assert.Null(EventSystem.Current!.Selected);
        house.Run(0.5f);
        Assert.Equal("Confirm", EventSystem.Current.Selected!.Name);
        house.Press(Key.Escape);
        Assert.Equal("Next", EventSystem.Current.Selected.Name);
    }

    [Fact]
    public void What_does_not_exist_is_reported_and_changes_nothing()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        house.Manager.SwitchTo("NoScreen");
        house.Manager.SwitchBackTo("NoScreen");
        house.Manager.SwitchTo("HomeScreen");
        // HomeScreen is the first screen above the parent screen, so there is nothing to go back
        // to.
        house.Manager.SwitchBack();
        Assert.Null(house.Manager.OpenPopup("NoPopup"));
        // The list is compared as a whole: one line for each of the five calls, in their order,
        // and none from the setup.
        Assert.Equal(
            [
                "ScreenManager: Unable to switch to screen NoScreen",
                "ScreenManager: Unable to switch back to screen NoScreen",
                "[ScreenManager] - Trying to switch to screen 'HomeScreen (RingScreen)' when the already showing!",
                "ScreenManager: Unable to switch back from screen HomeScreen",
                "PrefabUtils::InstantiatePrefab - Could not load prefab resource NoPopup",
            ], house.Log);
        // Leads from HomeScreen to MapScreen as usual, so the five failed calls have left the
        // manager as it was.
        house.Click();
        house.Run(0.5f);
        Assert.Equal(["MapScreen"], house.Showing);
    }

    [Fact]
    public void An_animation_that_never_ends_does_not_hold_the_game()
    {
        using var house = new ScreenHouse();
        using var visit = house.World.Enter();
        house.Manager.ScreenCollection!.FindScreen("MapScreen")!.Owner.Require<Animator>().Controller = new(new AnimationState("Endless"));
        house.Manager.SwitchTo("MapScreen");
        // By the end of these 180 frames the manager must have stopped waiting for the animation,
        // or the click would be ignored.
        house.Run(6);
        house.Click();
        house.Run(0.5f);
        Assert.Equal(["ShopScreen"], house.Showing);
    }
}
