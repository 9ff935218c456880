/*
 * Plays through the real content with cheats for the slow parts: stages, stars, upgrade levels and
 * balances are set directly, while popups, purchases and screens are worked by clicks and Enter.
 * Each test opens a fresh game with Open, walks through sets, gifts or chests, and ends with
 * AssertNoErrors on the log. Accept is the common core: it presses Enter through the expected
 * popup and whatever follows, and fails with the current screen and popup if the game stands
 * still.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>Plays the whole game with its real content, until everything is won.</summary>
public sealed class WholeWayTests
{
    private static SetLibrary Library => Game.SetLibrary;

    [Fact]
    public void Every_set_opens_with_its_vehicle_and_each_vehicle_leads_to_the_next()
    {
        using var game = Open();
        foreach (var set in Library.Sets)
        {
            // The game begins in the first set, so only later ones have to be entered.
            if (set.Index > 0) EnterSet(game, set);
            foreach (var stage in set.Stages)
            {
                // Checked before the stage is completed, so it must have been opened by what was
                // won before it. Two stars leave a third for EnterSet to add.
                Assert.True(stage.IsOpen, stage.Name);
                stage.IsUnlocked = true;
                stage.IsCompleted = true;
                stage.NumStars = 2;
            }
            // Starts at 1, as a set's first vehicle comes with the set itself and the others by
            // upgrading the one before.
            for (int next = 1; next < set.Trucks.Count; next++) WinVehicle(game, set, next);
        }
        Assert.All(Library.Trucks, truck => Assert.True(truck.IsUnlocked, truck.Name));
        AssertNoErrors(game);
    }

    [Fact]
    public void Every_gift_opens_and_brings_what_it_says()
    {
        using var game = Open();
        foreach (var truck in Library.Trucks) truck.IsUnlocked = true;
        var gifts = Game.Player.GiftManager;
        int count = game.World.Resources.Find<GiftData>("gifts")!.GiftLists[0].GiftCount;
        for (int row = 0; row < count; row++)
        {
            // The default of -1 tells a missing entry from row 0.
            Assert.Equal(row, BraskPlayerPrefs.GetInt("GiftIndex", -1));
            var gift = gifts.CurrentGift!;
            var before = GiftItem.Currencies.Select(Currency.GetBalance).ToArray();
            gifts.GiftTimer = game.World.Time.UtcNow.AddSeconds(1);        // a gift is ready
            Take<UIGiftPopup>(game, UITopBar.Instance!.GiftButton);
            // All currencies are compared, and one the gift doesn't name counts as 0, so anything
            // extra is noticed as well.
            Assert.Equal(GiftItem.Currencies.Select(type => gift.GetCurrency(type)?.Quantity ?? 0),
                GiftItem.Currencies.Select((type, i) => Currency.GetBalance(type) - before[i]));
        }
        // After the last row the index goes to k_cycleIndex.
        Assert.Equal(GiftManager.k_cycleIndex, BraskPlayerPrefs.GetInt("GiftIndex", -1));
        AssertNoErrors(game);
    }

    /// <summary>If only one vehicle lacks upgrades, the chest has coins for it. If none does, it has gems.</summary>
    [Fact]
    public void Every_chest_opens_and_brings_what_can_still_be_used()
    {
        using var game = Open();
        var stunts = Game.Player.StuntTracker;
        foreach (var truck in Library.Trucks)
        {
            truck.IsUnlocked = true;
            Improve(truck, missing: 0);
        }
        // The null at the end stands for the round in which no vehicle lacks an upgrade and the
        // chest has to bring gems.
        foreach (var needy in Library.Trucks.Append(null))
        {
            if (needy != null) Improve(needy, missing: 1);
            string currency = needy?.CurrencyName ?? Currency.k_premium;
            int before = Currency.GetBalance(currency);
            stunts.XP = stunts.XPNeededForStuntChest;
            Take<UIStuntChestPopup>(game, UITopBar.Instance!.StuntButton);
            Assert.Equal((needy == null ? 600 : 1000, true), (Currency.GetBalance(currency) - before, stunts.IsLocked));
            // Makes the vehicle complete again, so that the next round has only one in need.
            if (needy != null) Improve(needy, missing: 0);
        }
        AssertNoErrors(game);
    }

    /// <summary>Wins more stars if the set needs them, and then enters the set.</summary>
    private static void EnterSet(HeadlessGame game, SetLibrary.Set set)
    {
        // The star count is read anew for each stage, so only as many get a third star as are
        // needed. With 20 stars and 23 required, the first three stages go from 2 to 3.
        foreach (var stage in Library.Stages.Where(stage => stage.IsCompleted))
            if (Library.PlayerStarCount < set.StarRequirement) stage.NumStars = 3;
        Game.ScreenManager.SwitchTo(Game.k_mapScreenName);
        Accept<UIWorldOpening>(game);
        Confirm(game);
        game.Run(0.7);
        Assert.Equal((nameof(UIHudScreen), set.Stages[0], set.Trucks[0]), (Game.ScreenManager.TopScreenName, Game.SelectedStage, Game.Player.Truck));
    }

    /// <summary>Buys the last upgrade of the vehicle before it.</summary>
    private static void WinVehicle(HeadlessGame game, SetLibrary.Set set, int index)
    {
        // Needs an index of at least 1, and the vehicle before it must be the selected one, which
        // is asserted below.
        var truck = set.Trucks[index - 1];
        Improve(truck, missing: 1);
        Game.Currency.SetBalance(truck.CurrencyName, 100_000);
        if (Game.ScreenManager.TopScreen is not UIVehicleScreen) Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(1);
        var garage = game.Find<UIVehicleScreen>();
        // Improve changes the levels without an event, so a garage that is already open has to be
        // told to read them again.
        garage.RefreshSelectedVehicleInfo();
        Assert.Same(truck, Game.Player.SelectedTruck);
        while (garage.IsFTUEMessage2Open || garage.IsUpgradePromptOpen) Confirm(game);
        game.Click(garage.m_upgradeInfoUIs[0].Button.Owner);
        game.Run(0.5);
        if (Game.ScreenManager.TopPopup is UIUpgradePopup question) game.Click(question.FirstSelectedUIObject!.Owner);      // only for the first vehicle
        Accept<UICarUnlock>(game);
        Assert.True(set.Trucks[index].IsUnlocked, set.Trucks[index].Name);
    }

    /// <summary>
    /// Brings all parts to their highest level and then takes the engine back by the missing
    /// levels, so a single upgrade is left to buy when missing is 1.
    /// </summary>
    private static void Improve(Truck truck, int missing)
    {
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        truck.EngineUpgrade.SetLevel(truck.EngineUpgrade.MaxLevel - missing, doEvent: false);
    }

    private static void Take<T>(HeadlessGame game, Button button) where T : PopupBase
    {
        game.Run(0.3);
        game.Click(button.Owner);
        Accept<T>(game);
    }

    /// <summary>Presses Enter until the popup has appeared and closed again.</summary>
    private static void Accept<T>(HeadlessGame game) where T : PopupBase
    {
        // Stays true once T has been on top. Before that the loop only waits; afterwards it also
        // confirms popups that follow T, until none is left.
        bool hasCome = false;
        for (int i = 0; !hasCome || Game.ScreenManager.IsPopupShowing; i++)
        {
            Assert.True(i < 40, $"{typeof(T).Name}: stuck at {Game.ScreenManager.TopScreenName} {Game.ScreenManager.TopPopupName}.");
            hasCome |= Game.ScreenManager.TopPopup is T;
            if (hasCome) Confirm(game);
            else game.Run(0.3);
        }
    }

    private static void Confirm(HeadlessGame game)
    {
        game.Tap(Key.Enter);
        game.Run(0.3);
    }

    private static HeadlessGame Open()
    {
        var game = HeadlessGame.Open(GameScenes.First);
        game.Run(1.5);
        Game.Player.IsFirstTimeUser = false;
        for (int i = 0; i < 4; i++) UITutorialPopup.SetShown(i, 1);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
        return game;
    }

    private static void AssertNoErrors(HeadlessGame game) =>
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
}
