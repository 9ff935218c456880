using Engine;

namespace BobbleRally;

/// <summary>What the vehicles add to <see cref="Game"/>.</summary>
public static class GameVehicle
{
    extension(Game)
    {
        public static Fleet Fleet => World.Current.Own<Fleet>();
        public static UpgradeLibrary UpgradeLibrary => Game.Manager<UpgradeLibrary>();

        /// <summary>What vehicles drive on.</summary>
        public static Course? Course => Game.Manager<Course>();

        public static bool IsPrestigeEnabled => true;
    }
}
