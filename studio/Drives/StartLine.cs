using Engine;

namespace BobbleRally.Studio;

/// <summary>The game as a player finds it before the start of a stage, or on the proving ground.</summary>
internal static class StartLine
{
    /// <param name="face">The number of the mascot.</param>
    public static void Open(World world, string place, string vehicle, int face = 0)
    {
        bool isStage = place != ProvingGround.Scene;
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Vehicle = vehicle;
        world.Own<DeveloperStart>().Stage = isStage ? place : null;
        world.Scenes.Load(isStage ? GameScenes.Main : place);
        world.Frame();
        if (isStage)
        {
            Game.Avatar = face;
            world.Find<GameRoot>()!.LetPlayerIn();
        }
        while (Game.Level is not { IsInitiated: true }) world.Frame();
    }

    /// <summary>Those that players have when they come there.</summary>
    public static void GiveParts(Truck truck, string stage)
    {
        int level = Drive.PartsOn(stage);
        foreach (var part in truck.UpgradeComponents) part.SetLevel(level, doEvent: false);
        truck.ApplyUpgrades();
    }
}
