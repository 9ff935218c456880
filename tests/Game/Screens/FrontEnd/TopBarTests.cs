/*
 * Drives the bar at the top of the window in a headless game and reads back what it shows. The
 * tests show the bar for a tab by a routed event, change balances, gifts or stunts through the
 * static Game members where needed, and then run the game for a moment, since counting labels and
 * popups need time to follow. The format of the countdown is tested on a label of its own, without
 * the bar.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class TopBarTests
{
    [Theory]
    [InlineData(UITopBar.Tab.Home, "")]
    [InlineData(UITopBar.Tab.Options, "Back")]
    [InlineData(UITopBar.Tab.EndOfRun, "Coins Gems Stunt chest")]
    [InlineData(UITopBar.Tab.Vehicle, "Back Coins Gems Stunt chest Gift")]
    [InlineData(UITopBar.Tab.LevelSelect, "Back Gems Stars Stunt chest Gift")]
    public void A_screen_sees_the_parts_that_it_asks_for(UITopBar.Tab tab, string parts)
    {
        using var game = HeadlessGame.Open();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);      // as the screen before has done
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, tab);
        var bar = UITopBar.Instance!;
        Component[] all = [bar.BackButton, bar.Coins, bar.Premium, bar.Stars, bar.StuntButton, bar.GiftButton, bar.AdvertButton];
        // The order of the array decides the order of the joined names, so the expected strings
        // list the parts in that order. The advert button occurs in none of them and must
        // therefore stay hidden on these tabs.
        Assert.Equal(parts, string.Join(' ', all.Where(part => part.Owner.IsActive).Select(part => part.Owner.Name)));
    }

    [Fact]
    public void It_counts_the_coins_of_the_vehicle_that_a_screen_is_about()
    {
        using var game = HeadlessGame.Open();
        var bar = UITopBar.Instance!;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
        Game.Currency.SetBalance("VossikCoins", 120);
        Game.Currency.SetBalance("MicroCoins", 7);
        game.Run(0.3);
        // The label counts towards a new balance. After 0.3 s it must have left 0 but not reached
        // 120, and after 0.8 s it must have arrived.
        Assert.DoesNotContain(bar.Coins.Label.Text, (string[])["0", "120"]);       // on its way
        game.Run(0.5);
        Assert.Equal("120", bar.Coins.Label.Text);
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, Game.SetLibrary.GetTruck("Micro"));
        // No time passes after the event: the other vehicle's 7 coins must be there at once,
        // without counting down from 120.
        Assert.Equal("7", bar.Coins.Label.Text);
        Assert.Equal(Game.SetLibrary.GetTruck("Micro")!.CoinColours, bar.CoinIcon.Colours);
    }

    [Fact]
    public void A_gift_calls_only_while_it_can_be_opened()
    {
        using var game = HeadlessGame.Open();
        var bar = UITopBar.Instance!;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.LevelSelect);
        Game.Player.GiftManager.GiftTimer = DateTimeOffset.UtcNow.AddHours(-1);
        // The gift is an hour overdue throughout, so the events alone decide. The last round shows
        // that disabling can be undone.
        foreach (var (code, isOpen) in new[] { (UIEventCode.TopBar_EnableAll, true), (UIEventCode.TopBar_DisableAllButBack, false), (UIEventCode.TopBar_EnableAll, true) })
        {
            EventRouter.Global.RouteEvent(code);
            game.Run(0.1);
            Assert.Equal((isOpen, isOpen), (bar.GiftButton.IsInteractable, bar.GiftBadge.Owner.IsActive));
        }
    }

    [Fact]
    public void A_gift_that_waits_is_called_so_although_the_next_one_counts_down()
    {
        using var game = HeadlessGame.Open();
        var bar = UITopBar.Instance!;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.LevelSelect);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        Game.Player.GiftManager.GiftTimer = DateTimeOffset.UtcNow.AddSeconds(60);
        var texts = new List<string>();
        // Both texts take turns on one label, so a single reading could meet either. Six readings,
        // one second apart, must contain both.
        for (int second = 0; second < 6; second++)
        {
            game.Run(1);
            texts.Add(bar.GiftTimerText.Text);
        }
        Assert.Contains("Open me!", texts);
        Assert.Contains(texts, text => text.EndsWith('S'));
    }

    [Fact]
    public void Stars_are_shown_with_all_that_there_are()
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        game.Run(1.5);
        Game.SetLibrary.Stages[0].NumStars = 2;
        game.Find<UIHomeScreen>().InitHomeScreen();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.LevelSelect);
        game.Run(1);
        string total = Kit.Plain(Game.SetLibrary.Stages.Count * 3);
        Assert.Equal(($"2/{total}", $"2 / {total}"), (UITopBar.Instance!.Stars.Label.Text, game.Find<UIHomeScreen>().Stars.Label.Text));
    }

    [Fact]
    public void The_stunt_chest_waits_for_its_lock_and_for_a_full_bar()
    {
        using var game = HeadlessGame.Open();
        var bar = UITopBar.Instance!;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
        var stunts = Game.Player.StuntTracker;
        stunts.m_lockTimeHours = 30;
        foreach (var (xp, popup) in ((float, string)[])[(100, "StuntChestNewsPopup"), (-1, "StuntLockPopup"), (stunts.XPNeededForStuntChest, "StuntPopup")])
        {
            stunts.XP = xp;
            // The 20 spare seconds keep the text at 25H 00M after the 0.3 s that follow. The time
            // is set in each round, yet only negative XP may bring the timer into view.
            stunts.UnlockTime = game.World.Time.UtcNow.AddHours(25).AddSeconds(20);
            game.Run(0.3);
            Assert.Equal(xp < 0 ? "25H 00M" : "", bar.StuntTimerText.Owner.IsActive ? bar.StuntTimerText.Text : "");
            game.Click(bar.StuntButton.Owner);
            Assert.Equal(popup, Game.ScreenManager.TopPopup!.Owner.Name);
            game.Run(0.5);
            game.Tap(Key.Escape);
            game.Run(0.5);
        }
    }

    /// <summary>
    /// 3599.5 seconds must read as a full hour and not as 59 minutes and some seconds. Hours are
    /// the largest unit: 30 of them don't turn into a day.
    /// </summary>
    [Theory]
    [InlineData(0, "00M 00S")]
    [InlineData(60, "01M 00S")]
    [InlineData(61, "01M 01S")]
    [InlineData(3599.5, "01H 00M")]
    [InlineData(30 * 3600, "30H 00M")]
    public void Time_left_is_told_in_the_two_units_that_matter(double seconds, string text)
    {
        using var game = HeadlessGame.Open(GameScenes.Environment);
        var label = Kit.Title("");
        new Countdown(label).Show(seconds);
        Assert.Equal(text, label.Text);
    }
}
