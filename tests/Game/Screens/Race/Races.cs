using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

/// <summary>Opens the game with a race on a short, flat track.</summary>
internal static class Races
{
    /// <summary>The distances of the stage's ghosts.</summary>
    public static readonly int[] Ghosts = [20, 40, 60];

    public static HeadlessGame Open(Action<World>? prepare = null, WorldSetup? setup = null)
    {
        var game = HeadlessGame.Open(setup: setup, prepare: world =>
        {
            AddTrack(world);
            world.Own<DeveloperStart>().Stage = "Forest1";
            prepare?.Invoke(world);
        });
        game.LetPlayerIn();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        return game;
    }

    /// <param name="pieces">Of the track, as designers write them.</param>
    public static HeadlessGame OpenOn(params string[] pieces) =>
        Open(world => world.Resources.Add("tracks/Forest1", new LevelData("") { Environment = EnvironmentType.Forest, Pieces = [.. pieces] }));

    public static void AddTrack(World world)
    {
        world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [new(LevelSectionType.Hill) { Curve = [new(0, 0), new(60, 0)], Coins = [new(8, 14, 3)] }, new(LevelSectionType.Checkpoint)],
        });
        world.Resources.Add("stages/Forest1", new StageData("Forest1", 60, []) { Ghosts = [.. Ghosts.Select(Ghost)], UnlockByDefault = true });
    }

    /// <summary>Adds a second set with a stage and a vehicle. It opens with this number of stars.</summary>
    public static void AddSecondSet(World world, int stars, int activeSets = 2)
    {
        world.Resources.Add("sets", new SetLibraryData(activeSets,
        [
            new("SET_FOREST", EnvironmentType.Forest, Color.White, Color.White, [new("Vossik", 1, 0), new("Micro", 2, 1500)], ["Forest1"]),
            new("Hills", EnvironmentType.Forest, Color.White, Color.White, [new("Buggy", 3, 3000)], ["Forest2"]) { StarRequirement = stars },
        ]));
        world.Resources.Add("tracks/Forest2", world.Resources.Find<LevelData>("tracks/Forest1")!);
    }

    public static void RunUntil(this HeadlessGame game, Func<bool> hasHappened)
    {
        for (int frame = 0; !hasHappened(); frame++)
        {
            Assert.True(frame < 5000, "It never happens.");
            game.World.Frame();
        }
    }

    /// <summary>Finishes the race with all three stars, and sees the results.</summary>
    public static void Finish(this HeadlessGame game)
    {
        SkipTutorials();
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Release(Key.Right);
    }

    /// <summary>Holds the gas and loses the mascot at this distance.</summary>
    public static void DriveAndDie(this HeadlessGame game, float metres)
    {
        game.Hold(Key.Right);
        var truck = Game.Player.Truck!.TruckController!;
        game.RunUntil(() => truck.PlayerPosition > metres);
        truck.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
    }

    /// <summary>Marks the popups with lessons as seen, so that none appears after a race.</summary>
    public static void SkipTutorials()
    {
        for (int i = 0; i < 3; i++) UITutorialPopup.SetShown(i, 1);
    }

    private static StageInfo.Ghost Ghost(int distance) => new("Vossik", distance, 10, CompletedStage: distance == 60);
}
