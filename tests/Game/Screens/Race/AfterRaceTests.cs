/*
 * Checks what comes between the end of a race and the next screen: tutorials, recommendations,
 * chests, the question for a review and news about duels. AfterRace.Show returns whether it has
 * opened something, and the goOn callback runs when the player is through with it. Two tests call
 * Show directly and count the callbacks. The third drives real races and goes on with the results'
 * button.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class AfterRaceTests
{
    /// <summary>There are several reasons for popups at once. Each race shows only the next one, and every key leads on, once.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void News_come_one_by_one_and_each_leads_on(Key key)
    {
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
            world.Resources.Add("stages/Forest2", new StageData("Forest2", 900, []) { RequiredVehicle = "Micro", PreviousVehicle = "Vossik" }));
        game.Run(1.5);
        var stunts = Game.Player.StuntTracker;
        var stages = Game.SetLibrary.Stages;
        // The chest is full, the first stage has been tried often and the player has crashed, so
        // several reasons wait at the same time.
        stunts.XP = stunts.XPNeededForStuntChest;
        stages[0].Runs = 8;
        Game.Player.HasCrashed = true;
        int timesLeft = 0;
        var news = new AfterRace(goOn: () => timesLeft++);
        // The order matters, as each race takes the next entry: three tutorials, then the
        // recommended vehicle, then the chest.
        string[] expected =
        [
            UITutorialPopup.k_tutorialMascotPopupName, UITutorialPopup.k_tutorialGasPopupName, UITutorialPopup.k_tutorialBrakePopupName,
            Game.k_confirmationPopupName, UIStuntChestPopup.k_name,
        ];
        for (int race = 0; race < expected.Length; race++)
        {
            // On the second stage, a better vehicle is recommended after every race. So the last race is on the first stage.
            Assert.True(news.Show(CauseOfDeath.Mascot, hasFinished: false, stages[race < 4 ? 1 : 0]));
            game.Run(0.5);
            Assert.Equal(expected[race], Game.ScreenManager.TopPopup!.Owner.Name);
            // Some popups may need more than one press, so the key is repeated until none is left.
            for (int i = 0; i < 30 && Game.ScreenManager.IsPopupShowing; i++)
            {
                game.Tap(key);
                game.Run(0.3);
            }
            // One more callback after each race, not two. The time scale has to be 1 again, or the
            // next race would start frozen or slowed.
            Assert.Equal((race + 1, false, 1f), (timesLeft, Game.ScreenManager.IsPopupShowing, game.World.Time.Scale));
        }
        // With all reasons used up, Show reports that there is nothing to wait for.
        Assert.False(news.Show(CauseOfDeath.Mascot, hasFinished: false, stages[0]));
    }

    [Theory]
    [InlineData(Key.Enter, "RATE_APP_POPUP2")]
    [InlineData(Key.Escape, "RATE_APP_POPUP3")]
    public void The_player_is_asked_once_how_the_game_is_and_the_answer_leads_on(Key answer, string next)
    {
        // Copies the game's own data and adds a page for reviews and an address for support, one
        // for each answer.
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
            world.Resources.Add("game",
                world.Resources.Find<GameData>("game")! with { ReviewPage = "https://example.com", SupportAddress = "us@example.com" }));
        game.Run(1.5);
        Game.Player.IsChild = false;
        // Two completed stages are too few for the question, and the third brings it.
        for (int i = 0; i < 2; i++) Game.SetLibrary.Stages[i].IsCompleted = true;
        int timesLeft = 0;
        var news = new AfterRace(goOn: () => timesLeft++);
        Assert.False(Ask());
        Game.SetLibrary.Stages[2].IsCompleted = true;
        Assert.True(Ask());
        game.Run(0.5);
        game.Tap(answer);
        game.Run(1);
        // Either answer opens a second popup. The game must not go on until that one is closed, so
        // the count is still 0.
        Assert.Equal((BraskCore.Localise(next), 0), (game.World.Find<UIConfirmationPopup>()!.BodyText!.Text, timesLeft));
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((1, false), (timesLeft, Game.ScreenManager.IsPopupShowing));
        // The conditions are still met, but the question has been asked and doesn't come back.
        Assert.False(Ask());

        bool Ask() => news.Show(CauseOfDeath.None, hasFinished: true, Game.SetLibrary.Stages[0]);
    }

    /// <summary>The race has also opened duels. Their news waits for the next one.</summary>
    [Fact]
    public void Who_says_yes_to_a_vehicle_sees_it_before_any_news()
    {
        using var game = Races.Open(world =>
        {
            new FakeService().Join(world);
            world.Resources.Add("stages/Forest2", new StageData("Forest2", 900, []) { UnlockSetInMultiplayer = true });
        });
        Game.Player.IsFirstTimeUser = false;
        Game.Player.Truck!.EngineUpgrade.SetLevel(2, doEvent: false);
        // Enough to pay for the recommended vehicle.
        Game.Currency.SetBalance(Currency.k_premium, 5000);
        FinishAndGoOn(game);
        // The duels are already unlocked here, yet no popup covers the new vehicle.
        Assert.Equal((nameof(UIVehicleScreen), "", "Micro"), (Game.ScreenManager.TopScreenName, Game.ScreenManager.TopPopupName, Game.Player.SelectedTruck?.Name));
        Assert.True(Game.Player.HasUnlockedMultiplayer);
        // The next race shows the news, and the one after that shows nothing.
        foreach (bool isNews in (ReadOnlySpan<bool>)[true, false])
        {
            Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
            // The race can be finished only after its screen has come in completely.
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
            FinishAndGoOn(game);
            Assert.Equal(isNews ? BraskCore.Localise("PVP_UNLOCKED_TITLE") : null, game.World.Find<UIConfirmationPopup>()?.TitleText?.Text);
            game.Tap(Key.Escape);
            game.Run(2);
        }
    }

    private static void FinishAndGoOn(HeadlessGame game)
    {
        // The continue button of the results is what sets off the check for news.
        game.Finish();
        game.Click(game.World.FindObject("Continue")!);
        game.Run(2);
    }
}
