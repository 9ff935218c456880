using System.Globalization;
using System.Text;

namespace BobbleRally.Tests;

public sealed class PlayerTests
{
    [Fact]
    public void A_new_player_is_a_child_with_the_starter_on_level_five()
    {
        using var game = HeadlessGame.Open();
        var player = Game.Player;
        Assert.Equal((true, true, "Vossik", 5, 5),
            (player.IsFirstTimeUser, player.IsChild, player.Truck!.Name, player.PlayerLevel.Level, player.NumRacesUntilNextUpsell));
        Assert.Equal(["Vossik"], Game.SetLibrary.GetOwnedTrucks(includeMaxCurrencyTrucks: true).Select(truck => truck.Name));
        Assert.Equal(1, BraskPlayerPrefs.GetInt("VehicleSets", 0));
        Assert.DoesNotContain(game.Log, line => line.StartsWith('E'));
    }

    [Fact]
    public void Experience_adds_up_to_levels()
    {
        using var game = HeadlessGame.Open();
        var heard = new List<string>();
        using var subscription = EventRouter.Global.Subscribe((code, value) => heard.Add($"{code} {value}"), typeof(GameEventCode));
        Game.Player.PlayerLevel.XP = 2300;
        Assert.Equal(["PlayerLevel_LevelChanged 6", "PlayerLevel_LevelChanged 7", "PlayerLevel_XPChanged 300"], heard);
        Game.Player.PlayerLevel.ClearFromPrefs();
        Assert.Equal((5, 0), (Game.Player.PlayerLevel.Level, Game.Player.PlayerLevel.XP));
    }

    [Fact]
    public void A_saved_game_from_elsewhere_takes_the_place_of_all_that_is_known()
    {
        using var game = HeadlessGame.Open();
        var player = Game.Player;
        var truck = Game.SetLibrary.Trucks[0];
        foreach (var (key, value) in (ReadOnlySpan<(string, int)>)[("VossikCoins", 77), ("VossikEngine", 4), ("PlayerLevel", 9), ("PlayerXP", 30)])
            BraskPlayerPrefs.SetInt(key, value);
        BraskPlayerPrefs.SetFloat("StuntLevel", 600);
        BraskPlayerPrefs.Get.RaisePrefsUpdated();
        Assert.Equal((77, 4, 9, 30, 600f),
            (Currency.GetBalance("VossikCoins"), truck.EngineUpgrade.Level, player.PlayerLevel.Level, player.PlayerLevel.XP, player.StuntTracker.XP));
    }

    [Theory]
    [InlineData("en-GB")]
    [InlineData("de-DE")]
    [InlineData("th-TH")]
    public void A_saved_time_is_the_same_on_every_machine(string culture)
    {
        var time = new DateTimeOffset(2026, 3, 4, 18, 30, 15, TimeSpan.Zero);
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        string saved = SavedTime.Format(time);
        CultureInfo.CurrentCulture = new CultureInfo("en-US");
        Assert.Equal(time, SavedTime.Parse(saved));
    }

    [Theory]
    [InlineData("12/31/2019 23:59:58", true)]
    [InlineData("2019-12-31T23:59:58Z", true)]
    [InlineData("soon", false)]
    public void Older_forms_of_a_time_are_read_and_nonsense_is_not(string text, bool isTime)
    {
        DateTimeOffset? expected = isTime ? new DateTimeOffset(2019, 12, 31, 23, 59, 58, TimeSpan.Zero) : null;
        Assert.Equal(expected, SavedTime.Parse(text));
        Assert.Equal(expected, SavedTime.Parse(Convert.ToBase64String(Encoding.UTF8.GetBytes(text))));
    }

    [Fact]
    public void A_tampered_waiting_time_starts_again()
    {
        using var game = HeadlessGame.Open();
        BraskPlayerPrefs.SetString("W2EUpgradeCooldownTime", "free upgrades");
        BraskPlayerPrefs.Get.RaisePrefsUpdated();
        AssertHalfAnHour();
        Game.Player.W2UpgradeCooldownTime = DateTimeOffset.UtcNow.AddYears(1);      // saved while the clock was wrong
        Game.Player.ShortenCooldown();
        AssertHalfAnHour();
        Game.Player.StopCooldownNow();
        Assert.Null(Game.Player.W2UpgradeCooldownTime);

        static void AssertHalfAnHour() => Assert.InRange(
            Game.Player.W2UpgradeCooldownTime!.Value, DateTimeOffset.UtcNow.AddMinutes(29), DateTimeOffset.UtcNow.AddMinutes(31));
    }
}
