using Engine;

namespace BobbleRally.Tests;

public sealed class AfterRaceTests
{
    /// <summary>All of it applies at once. After each race comes the next, and whichever key closes it leads on, once.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void News_come_one_by_one_and_each_leads_on(Key key)
    {
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world =>
            world.Resources.Add("stages/Forest2", new StageData("Forest2", 900, []) { RequiredVehicle = "Micro", PreviousVehicle = "Vossik" }));
        game.Run(1.5);
        var (stunts, stages) = (Game.Player.StuntTracker, Game.SetLibrary.Stages);
        stunts.XP = stunts.XPNeededForStuntChest;
        stages[0].Runs = 3;
        int timesLeft = 0;
        var news = new AfterRace(goOn: () => timesLeft++, goToMatches: () => timesLeft += 100);
        string[] expected =
        [
            UITutorialPopup.k_tutorialMascotPopupName, UITutorialPopup.k_tutorialGasPopupName, UITutorialPopup.k_tutorialBrakePopupName,
            Game.k_confirmationPopupName, UIStuntChestPopup.k_name,
        ];
        for (int race = 0; race < expected.Length; race++)
        {
            // A better vehicle is recommended each time, so the chest waits for a race elsewhere.
            Assert.True(news.Show(CauseOfDeath.Mascot, hasFinished: false, stages[race < 4 ? 1 : 0]));
            game.Run(0.5);
            Assert.Equal(expected[race], Game.ScreenManager.TopPopup!.Owner.Name);
            for (int i = 0; i < 30 && Game.ScreenManager.IsPopupShowing; i++)
            {
                game.Tap(key);
                game.Run(0.3);
            }
            Assert.Equal((race + 1, false, 1f), (timesLeft, Game.ScreenManager.IsPopupShowing, game.World.Time.Scale));
        }
        Assert.False(news.Show(CauseOfDeath.Mascot, hasFinished: false, stages[0]));
    }
}
