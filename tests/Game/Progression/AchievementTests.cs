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
            PlayCareer();       // all of it once more
            Assert.Equal(s_medals.Order(), Earned(game).Order());
        }
        using var later = HeadlessGame.Open(setup: setup, prepare: GrowUp);
        AchievementManager.RefuelWhenEmpty();
        Assert.Empty(Earned(later));
        BraskSocial.Get.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll);
        later.Run(1);
        Assert.Equal("15/15", later.Find<UIMedalsPopup>().m_count.Label.Text);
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

    /// <summary>As races and garage do it: three stars and three ghosts for each stage, a world as soon as its stars are there, and then all its vehicles.</summary>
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
                (stage.NumStars, stage.IsUnlocked, stage.BestTime) = (3, true, 40 + stage.Name.Length);
            }
        }
    }

    // Game services are nothing for children.
    private static void GrowUp(World world) => world.Preferences.SetInt("IsChild", 0);

    private static IEnumerable<string> Earned(HeadlessGame game) =>
        game.Log.Where(line => line.Contains("[NEW] Achievement", StringComparison.Ordinal)).Select(line => line.Split('(', ')')[1]);
}
