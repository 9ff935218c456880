/*
 * Checks that the player's options survive a restart, reach the audio mixer as levels, and respect
 * both the system's and the player's word on notifications. Tests about restarts open several
 * worlds or games one after another on the same TestFolder; each must be closed before the next
 * one reads what it saved. Push plays a system that grants notifications at once and counts how
 * often it was asked.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GameSettingsTests
{
    [Fact]
    public void Options_outlive_the_game_and_start_with_the_machines_own()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        // A bare world writes the preferences and is closed before a game starts, so the game
        // finds them as if left by an earlier run. The volume is stored as text and must be read
        // as a number.
        using (var world = folder.NewWorld())
        {
            world.Preferences.SetInt(GameSettings.k_invertedControls, 1);
            world.Preferences.SetString(GameSettings.k_sfxVol, "0.25");
        }
        using (var game = HeadlessGame.Open(setup: setup))
        {
            // Nothing was stored for the music, so 0.7 is its default, while 0.25 comes from the
            // preferences.
            Assert.Equal((0.7f, 0.25f), (Game.Settings.MusicVolume, Game.Settings.SfxVolume));
            Assert.True(Game.Settings.InvertedControls);
            Assert.False(Game.Settings.EnableNotifications || Game.Settings.DisableAdOffers);
            Game.Settings.MusicVolume = 0.1f;
            Game.Settings.InvertedControls = false;
        }
        using (var game = HeadlessGame.Open(setup: setup))
        {
            // The music has the value changed in the last game. The effects were not touched there
            // and must still have the one from the first world.
            Assert.Equal((0.1f, 0.25f), (Game.Settings.MusicVolume, Game.Settings.SfxVolume));
            Assert.False(Game.Settings.InvertedControls);
        }
    }

    [Fact]
    public void Sounds_stay_mute_until_they_are_let_on_again_and_then_follow_the_options()
    {
        using var game = HeadlessGame.Open();
        // Volumes set while everything is mute must be remembered but not heard: both levels stay
        // at Silence until the mute ends.
        Game.Settings.MuteAllSounds(true);
        Game.Settings.MusicVolume = 0.5f;
        Game.Settings.SfxVolume = 0;
        Assert.Equal((Audio.Silence, Audio.Silence), Levels(game.World));
        Game.Settings.MuteAllSounds(false);
        // Levels are in decibels: 20 · log10(0.5) = -6.0206. A volume of 0 has no logarithm and
        // must give Silence.
        Assert.Equal((-6.0206f, Audio.Silence), Levels(game.World));

        static (float, float) Levels(World world) =>
            (MathF.Round(world.Audio.GetParameter(Audio.MusicVolume), 4), world.Audio.GetParameter(Audio.EffectsVolume));
    }

    /// <summary>The button on the home screen.</summary>
    [Fact]
    public void Who_switches_the_sound_off_and_on_again_has_the_same_volumes_as_before()
    {
        using var game = HeadlessGame.Open();
        (Game.Settings.MusicVolume, Game.Settings.SfxVolume) = (0.1f, 0.4f);
        // The two volumes differ, so the test would notice if one common value were restored for
        // both.
        Game.Settings.ToggleSilence();
        Assert.True(Game.Settings.IsSilent);
        Game.Settings.ToggleSilence();
        Assert.Equal((0.1f, 0.4f), (Game.Settings.MusicVolume, Game.Settings.SfxVolume));
    }

    [Fact]
    public void Notifications_follow_what_the_system_says_but_never_a_players_no()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        var push = new Push();
        using (HeadlessGame.Open(setup: setup, prepare: push.Join))
        {
            // The game has asked during its start and Push said yes, which makes the first
            // request. The toggle then records the player's no in the folder.
            Assert.True(Game.Settings.EnableNotifications);
            Game.Settings.ToggleNotifications();
        }
        using (HeadlessGame.Open(setup: setup, prepare: push.Join))
        {
            // After a no, neither an offer nor a late yes from the system may switch notifications
            // on, and the count must stay at 1: neither this start nor the offer asks again.
            Game.Settings.OfferNotifications();
            Game.PushNotificationManager.OnDeviceRegistered("token", null);         // the answer to what was asked before
            Assert.Equal((false, 1), (Game.Settings.EnableNotifications, push.TimesAsked));
            // Only the player's own switch asks again, hence 2. Push answers within the call, so
            // the option is on at once.
            Game.Settings.ToggleNotifications();
            Assert.Equal((true, 2), (Game.Settings.EnableNotifications, push.TimesAsked));
        }
    }

    [Fact]
    public void Without_the_systems_yes_there_are_no_notifications()
    {
        // No push service is provided here, so the test gives the system's answers itself. The
        // option must follow the latest one: off without an answer, on after a yes, off after a
        // failure.
        using var game = HeadlessGame.Open();
        Assert.False(Game.Settings.EnableNotifications);
        Game.PushNotificationManager.OnDeviceRegistered("token", null);
        Assert.True(Game.Settings.EnableNotifications);
        Game.PushNotificationManager.OnDeviceRegistrationFail();
        Assert.False(Game.Settings.EnableNotifications);
    }

    /// <summary>A system that always allows notifications.</summary>
    private sealed class Push : IPushService
    {
        public int TimesAsked { get; private set; }

        public void Join(World world) => world.Own<Providers>().Use<IPushService>(this);

        /// <summary>
        /// Counts before it answers, and answers before it returns, so callers see the result
        /// without running a frame.
        /// </summary>
        public void Register(PushNotificationManager manager)
        {
            TimesAsked++;
            manager.OnDeviceRegistered("token", null);
        }

        public void Unregister(PushNotificationManager manager) => manager.OnDeviceUnregistered();
    }
}
