/*
 * Checks the chest that a player fills by stunts: what it pays, how much experience fills it and
 * what it costs to open the next one early. Each test opens its own headless game and sets the
 * player's StuntTracker directly, without driving. IssueReward moves on to the next chest and
 * locks it, so the test of the unlock price has to call it before it sets UnlockTime.
 */
namespace BobbleRally.Tests;

public sealed class StuntChestTests
{
    /// <summary>The first chests contain coins for the first vehicles, unless these have all upgrades.</summary>
    [Theory]
    [InlineData(0, "", "Vossik", 1)]
    [InlineData(0, "Vossik", "Micro", 2)]
    [InlineData(1, "", "Micro", 2)]
    [InlineData(1, "Micro", "Vossik", 2)]
    [InlineData(5, "", "Vossik", 6)]
    [InlineData(5, "Vossik", "None", 6)]
    public void What_is_in_a_chest_can_be_used(int chest, string complete, string prize, int next)
    {
        using var game = HeadlessGame.Open();
        var stunts = Game.Player.StuntTracker;
        stunts.ChestNumber = chest;
        if (Game.Fleet.Find(complete) is { } truck)
            foreach (var part in truck.UpgradeComponents) part.SetLevel(truck.NumOfUpgradesBeforeSC, doEvent: false);
        var reward = stunts.IssueReward();
        string currency = prize == "None" ? Currency.k_premium : prize + "Coins";
        Assert.Equal((prize, next, true), (stunts.PrizeVehicle, stunts.ChestNumber, stunts.IsLocked));
        // The balance equals PrizeAmount only because the new game starts with none of this
        // currency.
        Assert.Equal((prize == "None" ? StuntTracker.StuntReward.Premium : StuntTracker.StuntReward.Currency, stunts.PrizeAmount),
            (reward, Currency.GetBalance(currency)));
    }

    /// <summary>
    /// A figure counts only for chest 0 and only if it lowers the need: 2500 replaces 13000, while
    /// 20000 or null leaves it.
    /// </summary>
    [Theory]
    [InlineData(0, null, 13000)]
    [InlineData(0, "2500", 2500)]
    [InlineData(0, "20000", 13000)]
    [InlineData(1, "2500", 13000)]
    public void The_service_may_bring_the_first_one_nearer(int chest, string? figure, int needed)
    {
        using var game = HeadlessGame.Open();
        BraskAnalytics.Get.Receive(new Dictionary<string, string?> { ["StuntXpNeededForFirstStuntChest"] = figure });
        var stunts = Game.Player.StuntTracker;
        stunts.ChestNumber = chest;
        stunts.XP = needed - 1;
        Assert.Equal((needed, false), (stunts.XPNeededForStuntChest, stunts.IsBarFull));
        stunts.XP = needed;
        Assert.True(stunts.IsBarFull);
    }

    /// <summary>
    /// These rows fit 20 for each started hour plus 20, up to 500: 1.98 hours count as 2 and cost
    /// 60, and 25.5 hours would come to 540.
    /// </summary>
    [Theory]
    [InlineData(25.5, 500)]
    [InlineData(22, 460)]
    [InlineData(21.9, 460)]
    [InlineData(1.98, 60)]
    [InlineData(0.5, 40)]
    public void The_next_one_gets_cheaper_by_the_hour(double hoursLeft, int price)
    {
        using var game = HeadlessGame.Open();
        var stunts = Game.Player.StuntTracker;
        stunts.IssueReward();
        stunts.UnlockTime = game.World.Time.UtcNow.AddHours(hoursLeft);
        Assert.Equal(price, stunts.UnlockCost);
        Game.Currency.SetBalance(Currency.k_premium, price - 1);
        Assert.False(stunts.BuyUnlock());
        Game.Currency.SetBalance(Currency.k_premium, price);
        Assert.True(stunts.BuyUnlock());
        Assert.Equal((0, 0f), (Currency.GetBalance(Currency.k_premium), stunts.XP));
    }
}
