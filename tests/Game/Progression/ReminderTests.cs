using Engine;

namespace BobbleRally.Tests;

public sealed class ReminderTests
{
    private const string k_gift = "600: A gift! There's a gift waiting for you.";
    private const string k_chest = "3600: Time for stunts! The next stunt chest wants to be filled.";

    // There are reminders only if the player wants them, and only for gifts and chests that aren't ready yet.
    [Theory]
    [InlineData(true, true, k_gift, k_chest)]
    [InlineData(true, false, k_gift)]
    [InlineData(false, true)]
    public void A_minimised_game_plans_its_reminders_and_takes_them_back(bool wantsThem, bool isChestLocked, params string[] reminders)
    {
        var notices = new ScriptedNotices();
        using (var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<ILocalNotifications>(notices)))
        {
            Game.Settings.EnableNotifications = wantsThem;
            Prepare(game, isChestLocked);
            for (int time = 0; time < 2; time++)
            {
                game.World.SetBackground(true);
                Assert.Equal(reminders, notices.Planned.Values);
                game.World.SetBackground(false);
                Assert.Empty(notices.Planned);
            }
        }
        Assert.Empty(notices.Planned);          // after its end, the game sends no reminders
    }

    /// <summary>The system still has the old reminders. Their numbers are only valid on this machine, so they mustn't be in the saved game.</summary>
    [Fact]
    public void What_a_killed_game_has_left_behind_goes_with_the_next_return()
    {
        using var folder = new TestFolder();
        var notices = new ScriptedNotices();
        var killed = folder.NewWorld();
        using (killed.Enter()) BraskNotifications.Get.AddLocalNotification("Nothing", "", "", 1);
        killed.Own<Providers>().Use<ILocalNotifications>(notices);
        using (killed.Enter()) BraskNotifications.Get.AddLocalNotification("GiftNotification", "A gift!", "", 60);
        Assert.Single(notices.Planned);
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path },
            prepare: world => world.Own<Providers>().Use<ILocalNotifications>(notices));
        game.World.SetBackground(true);
        Assert.Empty(notices.Planned);
        Assert.False(BraskPlayerPrefs.HasKey("NumLiveNotifications"));
    }

    private static void Prepare(HeadlessGame game, bool isChestLocked)
    {
        var gifts = Game.Player.GiftManager;
        gifts.GiftTimer = game.World.Time.UtcNow.AddSeconds(600 + gifts.CurrentMaxChargeTime - TimeOfFirst(gifts));
        Game.Player.StuntTracker.UnlockTime = game.World.Time.UtcNow.AddSeconds(3600);
        Game.Player.StuntTracker.XP = isChestLocked ? -1 : 0;
    }

    private static int TimeOfFirst(GiftManager gifts) => gifts.CurrentGift!.Time;
}
