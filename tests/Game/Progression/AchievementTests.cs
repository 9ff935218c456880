using Engine;

namespace BobbleRally.Tests;

public sealed class AchievementTests
{
    private static readonly string[] s_medals =
    [
        "Hillclimber", "UnlockFirstCar", "Gotgas", "Fivehill", "Ghosthunter", "Winning", "Ghostbuster",
        "UnlockAllSet1", "UnlockSet2", "UnlockAllSet2", "UnlockSet3", "UnlockSet4", "UnlockSet5", "UnlockSet6", "Army",
    ];

    [Fact]
    public void A_whole_career_earns_every_medal_once_and_a_restart_keeps_them()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        using (var game = HeadlessGame.Open(setup: setup, prepare: GrowUp))
        {
            Assert.Empty(Earned(game));
            PlayCareer();
            PlayCareer();       // the same again must change nothing
            Assert.Equal(s_medals.Order(), Earned(game).Order());
        }
        using var later = HeadlessGame.Open(setup: setup, prepare: GrowUp);
        AchievementManager.RefuelWhenEmpty();
        Assert.Empty(Earned(later));
        BraskSocial.Get.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll);
        later.Run(1);
        var popup = later.Find<UIMedalsPopup>();
        Assert.Equal(("15/15", "MEDALS"), (popup.m_count.Label.Text, popup.TitleText!.Text));
        later.Click(popup.m_recordsTab.Owner);
        Assert.Equal("BEST TIMES", popup.TitleText.Text);
    }

    [Fact]
    public void Who_has_come_far_as_a_child_gets_all_medals_when_grown_up()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        using (var game = HeadlessGame.Open(setup: setup))
        {
            PlayCareer();
            Assert.Empty(Earned(game));
        }
        using var later = HeadlessGame.Open(setup: setup, prepare: GrowUp);
        Assert.Equal(s_medals.Order(), Earned(later).Order());
    }

    [Fact]
    public void A_new_medal_keeps_clear_of_popups_and_comes_again_when_one_has_covered_it()
    {
        using var game = HeadlessGame.Open(prepare: GrowUp);
        game.LetPlayerIn();
        game.Run(3);
        var world = game.World;
        Game.ShowNews("MEDALS_TAB", "MEDAL_NEW");
        AchievementManager.RefuelWhenEmpty();
        game.Run(3);
        Assert.False(IsShown());
        ClosePopup();
        game.Run(1.5);
        Assert.True(IsShown());
        Game.ShowNews("MEDALS_TAB", "MEDAL_NEW");
        game.Run(1);
        Assert.False(IsShown());
        ClosePopup();
        game.Run(1.5);
        Assert.True(IsShown());
        game.Run(3);
        Assert.False(IsShown());
        game.Run(3);
        Assert.False(IsShown());
        Game.Player.IsFirstTimeUser = false;        // on the first visit, a finger points at the race
        Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
        game.Run(2);
        var garage = world.Find<UIVehicleScreen>()!;
        AchievementManager.LevelComplete();
        garage.Hints.ShowPrompt(true);          // the mascot speaks where the notice would come
        game.Run(3);
        Assert.False(IsShown());
        garage.Hints.ShowPrompt(false);
        game.Run(1.5);
        Assert.True(IsShown());

        bool IsShown() => world.Find<MedalNotice>()!.Owner.Children.Count > 0;
        void ClosePopup() => world.Find<UIConfirmationPopup>()!.OnBackButton();
    }

    [Theory]
    [InlineData(0.2, 1)]
    [InlineData(10, 0)]
    public void A_medal_that_nobody_has_seen_is_shown_at_the_next_start_and_not_again(double secondsOfTheFirst, int timesLater)
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        using (var game = Enter())
        {
            AchievementManager.RefuelWhenEmpty();
            game.Run(secondsOfTheFirst);
        }
        for (int start = 0; start < 2; start++)
        {
            using var game = Enter();
            int times = 0;
            for (bool wasShown = false; game.World.Time.Now < 12; game.Run(0.1))
            {
                bool isShown = game.World.Find<MedalNotice>()?.Owner.Children.Count > 0;
                if (isShown && !wasShown) times++;
                wasShown = isShown;
            }
            Assert.Equal(start == 0 ? timesLater : 0, times);
        }

        HeadlessGame Enter()
        {
            var game = HeadlessGame.Open(setup: setup, prepare: GrowUp);
            game.LetPlayerIn();
            game.Run(3);
            return game;
        }
    }

    /// <summary>The set has its stars, but the player hasn't received its first vehicle yet.</summary>
    [Fact]
    public void A_medal_that_waits_for_a_welcome_shows_no_full_count()
    {
        using var game = HeadlessGame.Open(prepare: GrowUp);
        var first = Game.SetLibrary.Sets[0];
        var second = Game.SetLibrary.Sets[1];
        foreach (var stage in first.Stages)
        {
            stage.IsUnlocked = true;
            stage.NumStars = 3;
        }
        Assert.True(second.IsNew);
        BraskSocial.Get.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll);
        game.Run(1);
        var cells = game.Find<UIMedalsPopup>().m_medals.Owner.Children;
        Assert.False(HasCount("UnlockSet2"));
        Assert.True(HasCount("UnlockSet3"));

        bool HasCount(string achievement) => cells.Single(cell => cell.Name == achievement).Children.Any(static part => part.Name == "Progress");
    }

    /// <summary>
    /// Plays everything, with the same steps as races and the garage: three stars and three ghosts for each stage, the next set as soon as there are
    /// enough stars, and then all its vehicles.
    /// </summary>
    private static void PlayCareer()
    {
        AchievementManager.RefuelWhenEmpty();
        foreach (var set in Game.SetLibrary.Sets)
        {
            set.CheckUnlock();
            foreach (var truck in set.Trucks.Where(truck => !truck.IsUnlocked)) truck.Unlock(sendAnalytics: true);
            foreach (var stage in set.Stages)
            {
                if (!stage.IsCompleted) AchievementManager.LevelComplete();
                for (int star = stage.NumStars; star < 3; star++) AchievementManager.BraskGhostBeaten();
                stage.NumStars = 3;
                stage.IsUnlocked = true;
                stage.BestTime = 40 + stage.Name.Length;
            }
        }
    }

    // Children have no game services.
    private static void GrowUp(World world) => world.Preferences.SetInt("IsChild", 0);

    private static IEnumerable<string> Earned(HeadlessGame game) =>
        game.Log.Where(line => line.Contains("[NEW] Achievement", StringComparison.Ordinal)).Select(line => line.Split('(', ')')[1]);
}
