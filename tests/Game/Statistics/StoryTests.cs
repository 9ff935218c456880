using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class StoryTests
{
    [Fact]
    public void A_first_race_an_upgrade_and_a_new_vehicle_are_told_in_their_order_and_each_once()
    {
        var story = new List<string>();
        using var game = Races.Open(_ => AnalyticsCollector.Create().Logged += (name, values) => story.Add(Line(name, values)));
        UITutorialPopup.SetShown(0, 1);
        UITutorialPopup.SetShown(1, 1);
        Game.Player.IsFirstTimeUser = false;

        game.DriveAndDie(metres: 30);
        Game.Currency.SetBalance("VossikCoins", 100);
        Game.Currency.SetBalance(Currency.k_premium, 4000);
        var results = game.Find<UIEndOfRunScreen>();
        game.RunUntil(() => results.State == UIEndOfRunScreen.EndState.Results);
        Press(game, results.m_garageButton);
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!);       // the mascot is explained

        var garage = game.Find<UIVehicleScreen>();
        Press(game, garage.m_upgradeInfoUIs[0].Button);
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!);
        game.Run(2);                                                           // first the joy
        Press(game, garage.Message2Button);
        Press(game, garage.m_vehicleButtons[1].Selectable);
        Press(game, garage.UnlockVehicleButton);
        Press(game, Game.ScreenManager.TopPopup!.FirstSelectedUIObject!);

        Assert.Equal(
        [
            "Track.Unlock LevelUnlocked=0 LevelCompleted=-1 Acquired=Purchased",
            "Status",
            "Flow.LevelGasUsed PedalUsed=Gas",
            "NewRecord TimeRecord=None DistanceRecord=30",
            "Flow.LevelFinished CauseOfDeath=Mascot LeaderboardFriends=FAIL LeaderboardWinner=FAIL",
            "Race.Finished CauseOfDeath=Mascot LeaderboardFriends=FAIL LeaderboardWinner=FAIL",
            "Flow.LevelEnd",
            "Flow.MascotTip",
            "Flow.Upgrade UpgradeForced=True RaceNumber=1",
            "SpendCurrency ItemType=Upgrade Item=Engine TotalCost=0 HowMuchPremium=0",
            "Status",
            "Upgrade.Purchase UpgradePurchased=Engine 2 CarType=Vossik Source=Coins",
            "Flow.UnlockCarTip",
            "VehiclePreview Name=Micro",
            "SpendCurrency ItemType=Car Item=Micro TotalCost=4000 HowMuchPremium=4000",
            "Status",
            "Car.Unlock Name=Micro Acquired=Purchased Premium=4000 PurchaseLocation=VehicleScreen",
        ], story);
    }

    [Fact]
    public void A_race_is_told_once_with_how_friends_stand_on_its_board()
    {
        var board = JsonNode.Parse("""
            { "leaderboardData": { "playerId": "7", "entries": [
                { "userId": "8", "userName": "Ben", "rank": 1, "distanceCovered": 50, "timeTaken": 5, "vehicleId": 1 },
                { "userId": "7", "userName": "Me", "rank": 2, "distanceCovered": 30, "timeTaken": 5, "vehicleId": 1 }] } }
            """)!;
        var service = new FakeService { Answers = { ["FinishRace"] = [], ["GetLeaderboard"] = board.AsObject() } };
        var story = new List<string>();
        using var game = Races.Open(world =>
        {
            service.Join(world);
            AnalyticsCollector.Create().Logged += (name, values) => story.Add(Line(name, values));
        });
        Races.SkipTutorials();
        game.DriveAndDie(metres: 30);
        game.RunUntil(() => service.Asked.Contains("GetLeaderboard"));
        game.Run(1);
        Press(game, game.Find<UIEndOfRunScreen>().m_againWay);
        Assert.Equal("Race.Finished CauseOfDeath=Mascot LeaderboardFriends=1 LeaderboardWinner=False", Assert.Single(story, line => line.StartsWith("Race.Finished", StringComparison.Ordinal)));
    }

    [Fact]
    public void News_in_the_middle_of_a_race_leave_no_garbage()
    {
        using var game = HeadlessGame.Open();
        Assert.Equal(0, Garbage.Of(() => EventRouter.Global.RouteEvent(GameEventCode.Race_Settled)));
    }

    // How fast the pictures came is another number each time.
    private static string Line(string name, IEnumerable<KeyValuePair<string, string>> values) =>
        string.Join(' ', [name, .. values.Where(value => !value.Key.StartsWith("FrameRate", StringComparison.Ordinal)).Select(value => $"{value.Key}={value.Value}")]);

    private static void Press(HeadlessGame game, Component button)
    {
        game.Click(button.Owner);
        game.Run(1);
    }
}
