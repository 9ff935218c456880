using Engine;

namespace BobbleRally.Tests;

public sealed class CollectionTests
{
    [Theory]
    [InlineData("Buggy", 3000, 3000)]               // in an open world
    [InlineData("Tank", 9500, 9500)]                // with its world, which is the next
    [InlineData("Tank", 9499, null)]
    [InlineData("BigRig", 99000, null)]             // two worlds away
    [InlineData("Vossik", 99000, null)]             // owned already
    public void What_can_be_had_is_bought_with_its_world_and_leads_to_the_garage(string name, int gems, int? paid)
    {
        using var game = OpenCollection(gems);
        var truck = Game.SetLibrary.GetTruck(name)!;
        bool wasOwned = truck.IsUnlocked;
        game.Find<UICollectionScreen>().m_vehicleButtons.Single(button => button.Truck == truck).OnVehicleCloseup();
        game.Run(1);
        var closeup = game.Find<UIVehicleCloseupPopup>();
        if (closeup.m_purchaseButton.Owner.IsActive)
        {
            game.Click(closeup.m_purchaseButton.Owner);
            game.Run(1);
            game.Click(Game.ScreenManager.TopPopup!.FirstSelectedUIObject!.Owner);
            game.Run(5);
        }
        Assert.Equal((gems - (paid ?? 0), wasOwned || paid != null), (Currency.GetBalance(Currency.k_premium), truck.IsUnlocked));
        if (paid == null) return;
        game.Click(game.Find<UICarUnlock>().ContinueButton.Owner);
        game.Run(1);
        Assert.Equal((nameof(UIVehicleScreen), truck, false), (Game.ScreenManager.TopScreenName, Game.Player.SelectedTruck, Game.SelectedSet!.IsLocked));
        AssertNoErrors(game);
    }

    [Fact]
    public void Keys_lead_along_the_shelves_and_back_leads_home()
    {
        using var game = OpenCollection(gems: 0);
        foreach (var (key, name) in (ReadOnlySpan<(Key, string)>)[(Key.Right, "Buggy"), (Key.Down, "Bouncer"), (Key.Left, "Tank")])
        {
            game.Tap(key);
            game.Run(0.5);
            Assert.Equal(name, EventSystem.Current!.Selected?.Get<UICollectionVehicleButton>()?.Truck.Name);
        }
        game.Tap(Key.Enter);
        game.Run(1);
        Assert.Equal(nameof(UIVehicleCloseupPopup), Game.ScreenManager.TopPopupName);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal("Tank", EventSystem.Current!.Selected?.Get<UICollectionVehicleButton>()?.Truck.Name);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        AssertNoErrors(game);
    }

    [Fact]
    public void Who_looked_into_the_garage_comes_back_to_the_collection()
    {
        using var game = OpenCollection(gems: 0);
        OpenCloseup(game, Game.SetLibrary.GetTruck("Vossik")!);
        game.Find<UIVehicleCloseupPopup>().OnGarageClicked();
        game.Run(1);
        Assert.IsType<UIVehicleScreen>(Game.ScreenManager.TopScreen);
        foreach (var screen in (ReadOnlySpan<Type>)[typeof(UICollectionScreen), typeof(UIHomeScreen)])
        {
            game.Tap(Key.Escape);
            game.Run(1);
            Assert.IsType(screen, Game.ScreenManager.TopScreen);
        }
        AssertNoErrors(game);
    }

    [Fact]
    public void What_comes_with_a_worlds_stars_is_never_sold()
    {
        using var game = OpenCollection(gems: 20_000);
        foreach (var set in Game.SetLibrary.Sets) set.StarRequirement = 0;
        var tank = Game.SetLibrary.GetTruck("Tank")!;
        var bouncer = Game.SetLibrary.GetTruck("Bouncer")!;
        OpenCloseup(game, tank);
        Assert.False(game.Find<UIVehicleCloseupPopup>().m_purchaseButton.Owner.IsActive);
        game.Tap(Key.Escape);
        game.Run(1);
        OpenCloseup(game, bouncer);
        int price = bouncer.PurchaseCost;
        game.Find<UIVehicleCloseupPopup>().PurchaseVehicle();
        Assert.Equal((20_000 - price, true, true), (Currency.GetBalance(Currency.k_premium), bouncer.IsUnlocked, tank.IsUnlocked));
        AssertNoErrors(game);
    }

    [Fact]
    public void The_cabinet_follows_when_keys_wake_the_focus()
    {
        using var game = OpenCollection(gems: 0);
        var camera = game.Find<CabinetCamera>();
        game.World.Input.FeedPointer(new(300, 300));
        game.Run(0.2);
        game.Find<UICollectionScreen>().Scroll(-4);
        game.Run(2);
        Assert.True(camera.Depth > 1);
        game.Tap(Key.Right);
        game.Run(2);
        Assert.Equal(0, EventSystem.Current!.Selected?.Get<UICollectionVehicleButton>()?.SetIndex);
        Assert.Equal(0, camera.Depth, 0.1f);
    }

    [Theory]
    [InlineData("page key")]
    [InlineData("right stick")]
    [InlineData("wheel")]
    [InlineData("finger")]
    public void Every_hand_moves_the_shelves_and_leaves_no_plate_below_the_title(string hand)
    {
        using var game = OpenCollection(gems: 0);
        var input = game.World.Input;
        var screen = game.Find<UICollectionScreen>();
        input.FeedPointer(new(300, 300));
        if (hand == "page key") game.Tap(Key.PageDown);
        if (hand == "right stick") input.FeedPad(PadAxis.RightY, -1);
        if (hand == "wheel") input.FeedScroll(-1);
        if (hand == "finger") screen.Drag(170);
        game.Run(0.4);
        input.FeedPad(PadAxis.RightY, 0);
        if (hand == "finger") screen.EndDrag();
        game.Run(2);
        Assert.True(game.Find<CabinetCamera>().Depth > Cabinet.ShelfHeight);
        foreach (var plate in screen.m_vehicleButtons)
            Assert.Equal(plate.SetIndex == 0 ? 0 : 1, plate.Owner.Require<Group>().Alpha, 0.01f);
    }

    private static void OpenCloseup(HeadlessGame game, Truck truck)
    {
        game.Find<UICollectionScreen>().m_vehicleButtons.Single(button => button.Truck == truck).OnVehicleCloseup();
        game.Run(1);
    }

    private static void AssertNoErrors(HeadlessGame game) =>
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));

    private static HeadlessGame OpenCollection(int gems)
    {
        var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
        {
            world.Resources.Add("sets", new SetLibraryData(3,
            [
                new("SET_FOREST", EnvironmentType.Forest, Color.White, Color.White, [new("Vossik", 1, 0), new("Buggy", 3, 3000)], ["Forest1"]),
                new("Hills", EnvironmentType.Canyon, Color.White, Color.White, [new("Tank", 7, 9000), new("Bouncer", 8, 9000)],
                    ["Hills1"]) { StarRequirement = 7, Cost = 500 },
                new("Moon", EnvironmentType.City, Color.White, Color.White, [new("BigRig", 10, 9000), new("APC", 6, 9000)], ["Moon1"]) { StarRequirement = 9, Cost = 500 },
            ]));
            foreach (string name in (ReadOnlySpan<string>)["Hills1", "Moon1"])
                world.Resources.Add($"stages/{name}", new StageData(name, 900, []) { LevelName = "Forest1" });
        });
        game.Run(1.5);
        Game.Player.IsFirstTimeUser = false;
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
        Game.Currency.SetBalance(Currency.k_premium, gems);
        Game.ScreenManager.SwitchTo(Game.k_collectionScreenName);
        game.Run(1);
        return game;
    }
}
