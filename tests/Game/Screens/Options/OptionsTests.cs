/*
 * Checks that the options screen changes the settings at once, shows them again later, and names
 * those who receive data about the player. Most tests begin with Open, which starts the game, puts
 * in scripted notifications and switches to the settings screen. The test of the privacy text
 * opens its own game instead, because analytics and adverts have to be there from the start.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class OptionsTests
{
    [Fact]
    public void Left_and_right_turn_a_volume_at_once_and_up_and_down_lead_past_it()
    {
        using var game = Open(out var options);
        // No slider is selected by the test, so the first key already has to reach the music
        // volume. Left takes 0.1 from it, and Down moves the focus to the next slider.
        float before = Game.Settings.MusicVolume;
        game.Tap(Key.Left);
        Assert.Equal(before - 0.1f, Game.Settings.MusicVolume, 0.001f);
        game.Tap(Key.Down);
        Assert.Equal(options.m_sfxVolumeSlider.Owner, EventSystem.Current!.Selected);
    }

    [Fact]
    public void Whoever_asks_for_help_can_send_along_what_players_needn_t_see()
    {
        using var game = Open(out var options);
        Assert.Equal($"Playing offline · v{BraskCore.GetBundleVersion()}", options.m_connectionStatusText.Text);
        game.Click(options.m_helpButton.Owner);
        game.Run(0.5);
        // The popup's copy button fills the clipboard, which Paste reads back. It has to hold
        // exactly what the support describes.
        game.Click(Game.ScreenManager.TopPopup!.Owner.FindAllBelow<Button>().Single(button => button.Owner.Name == "Copy").Owner);
        Assert.Equal(BraskSupport.Get.Describe(), game.World.Screen.Paste());
    }

    [Fact]
    public void What_is_set_is_shown_the_next_time_and_changes_only_by_hand()
    {
        using var game = Open(out var options);
        game.Click(options.m_invertControls.Owner);
        game.Click(options.m_notifications.Owner);
        // Both are expected to be on after one click each, which also shows that both were off
        // before.
        var set = (Game.Settings.InvertedControls, Game.Settings.EnableNotifications);
        Assert.Equal((true, true), set);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        Game.ScreenManager.SwitchTo(Game.k_settingsScreenName);
        game.Run(1);
        // The screen object from the first visit is used again. Its switches have to show the
        // stored values, and setting them for display must not count as a click, or the settings
        // would flip back.
        Assert.Equal(set, (options.m_invertControls.IsOn, options.m_notifications.IsOn));
        Assert.Equal(set, (Game.Settings.InvertedControls, Game.Settings.EnableNotifications));
        Assert.False(options.m_adOffersRow.Owner.IsActive);         // this option is only for players who have bought something
    }

    /// <summary>
    /// Without an address and without adverts, one sentence says that all stays here. Otherwise
    /// there is one sentence for each receiver, play data before adverts, and PRIVACY_REST closes
    /// the text.
    /// </summary>
    [Theory]
    [InlineData("", false, "PRIVACY_HERE")]
    [InlineData("https://stats.example.org", false, "PRIVACY_PLAY PRIVACY_REST")]
    [InlineData("", true, "PRIVACY_ADVERTS PRIVACY_REST")]
    [InlineData("https://stats.example.org", true, "PRIVACY_PLAY PRIVACY_ADVERTS PRIVACY_REST")]
    public void Players_read_who_really_hears_of_them(string address, bool hasAdverts, string expected)
    {
        using var game = HeadlessGame.Open(prepare: world =>
        {
            // An empty address stands for a game without analytics.
            world.Resources.Add("analytics", new AnalyticsSettings { WebAddress = address });
            if (hasAdverts) world.Own<Providers>().Use<IAdProviderStrategy>(new IronsourceStrategy(new PlaceholderAds(world)));
        });
        game.LetPlayerIn();
        game.Run(1);
        PrivacyPolicy.Show();
        game.Run(0.5);
        // Contains compares whole labels, so a sentence too many, too few or in another order
        // fails.
        var texts = Game.ScreenManager.TopPopup!.Owner.FindAllBelow<Label>().Select(label => label.Text);
        Assert.Contains(BraskCore.LocaliseSentences(expected.Split(' ')), texts);
    }

    private static HeadlessGame Open(out UIOptionsScreen options)
    {
        var game = HeadlessGame.Open(GameScenes.First);
        game.Run(1.5);
        // This has to come before the switch to the settings, so that the notifications option
        // works with the scripted notices from the start.
        game.World.Own<Providers>().Use<ILocalNotifications>(new ScriptedNotices());
        Game.ScreenManager.SwitchTo(Game.k_settingsScreenName);
        game.Run(1);
        options = (UIOptionsScreen)Game.ScreenManager.TopScreen!;
        return game;
    }
}
