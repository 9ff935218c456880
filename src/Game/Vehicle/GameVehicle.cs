using Engine;

namespace BobbleRally;

/// <summary>What the vehicles add to <see cref="Game"/>.</summary>
public static class GameVehicle
{
    extension(Game)
    {
        public static Fleet Fleet => World.Current.Own<Fleet>();
        public static UpgradeLibrary UpgradeLibrary => Game.Manager<UpgradeLibrary>();

        /// <summary>What vehicles drive on. None while no track is there.</summary>
        public static Course? Course => World.Current.Find<Course>();

        public static bool IsPrestigeEnabled => true;
    }
}
