using Engine;

namespace BobbleRally;

/// <summary>What the player's progress adds to <see cref="Game"/>: the player, all there is to collect, and what has been chosen to drive next.</summary>
public static class GameProgression
{
    extension(Game)
    {
        public static Player Player => Game.Manager<Player>();
        public static SetLibrary SetLibrary => Game.Manager<SetLibrary>();

        /// <summary>What is sold for real money.</summary>
        public static Products Products => Game.Manager<Products>();

        public static SetLibrary.Set? SelectedSet
        {
            get => World.Current.Own<Selection>().Set;
            set => World.Current.Own<Selection>().Set = value;
        }

        /// <summary>Selects its set as well.</summary>
        public static StageInfo? SelectedStage
        {
            get => World.Current.Own<Selection>().Stage;
            set
            {
                World.Current.Own<Selection>().Stage = value;
                if (value != null) Game.SelectedSet = Game.SetLibrary.FindSetForStage(value);
            }
        }
    }

    private sealed class Selection
    {
        public StageInfo? Stage { get; set; }
        public SetLibrary.Set? Set { get; set; }
    }
}
