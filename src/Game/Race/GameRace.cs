using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>What races add to <see cref="Game"/>: the loaded stage, and loading another.</summary>
public static class GameRace
{
    extension(Game)
    {
        /// <summary>None while a stage loads, though the one before it may still be seen.</summary>
        public static Level? Level => World.Current.Find<StageLoader>() is { IsLoading: true } ? null : World.Current.Find<Level>();

        /// <summary>The rules of the race that is driven, or being got ready: those of a race on a stage, unless another kind has set its own.</summary>
        public static RaceMode RaceMode
        {
            get => World.Current.Own<Rules>().Mode;
            set
            {
                World.Current.Own<Rules>().Mode = value;
                Game.UpgradeLibrary.LentLevel = value.LevelOfPart;
            }
        }

        /// <summary>Where races are chosen: the garage, or home while the player may not enter the garage yet.</summary>
        public static string ScreenBeforeRace =>
            Game.Player.MayEnterGarage && Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) ? Game.k_vehicleSelectScreenName : Game.k_homeScreenName;

        /// <summary>The first stage until another has been played.</summary>
        public static StageInfo LastLoadedStage
        {
            get => StageLoader.LastLoadedStage;
            set => StageLoader.LastLoadedStage = value;
        }

        /// <summary>The set that the loaded stage belongs to.</summary>
        public static SetLibrary.Set? LoadedSet
        {
            get => Game.Manager<StageLoader>().LoadedSet;
            set => Game.Manager<StageLoader>().LoadedSet = value;
        }

        /// <summary>Takes a few frames. Until then there is no level.</summary>
        public static void LoadStage(StageInfo stageInfo, bool saveAsLastLoadedStage) => Game.Manager<StageLoader>().Load(stageInfo, saveAsLastLoadedStage);

        /// <summary>To be run with "Ask" by whoever goes on when the stage is there. Meanwhile, nothing can be pressed.</summary>
        /// <param name="loaded">Gets whether the level is new. If not, somebody may have raced on it.</param>
        public static IEnumerator LoadingStage(StageInfo stageInfo, bool saveAsLastLoadedStage, Action<bool> loaded)
        {
            bool isNew = false;
            Game.OnLevelLoaded += Hear;
            try
            {
                Game.LoadStage(stageInfo, saveAsLastLoadedStage);
                if (Game.Manager<StageLoader>().IsLoading) UILoadingPopup.Show();
                while (Game.Manager<StageLoader>().IsLoading) yield return null;
            }
            finally { Game.OnLevelLoaded -= Hear; }
            loaded(isNew);

            void Hear(bool levelChanged) => isNew = levelChanged;
        }

        public static void LoadSelectedStage(bool saveAsLastLoadedStage)
        {
            if (Game.SelectedStage is { } stage) Game.LoadStage(stage, saveAsLastLoadedStage);
        }
    }

    private sealed class Rules
    {
        public RaceMode Mode { get; set; } = new StageRace();
    }
}
