using System.Collections;
using Engine;

namespace BobbleRally;

// One stage at a time is loaded: its level, with the player's vehicle on it.
public sealed partial class Game
{
    private const string k_lastLoadedStageKey = "LastLoadedStage";

    private StageInfo? m_loadedStageInfo;

    /// <summary>A stage is there. False: it has been there already.</summary>
    public static event Action<bool>? OnLevelLoaded
    {
        add => World.Current.Own<Listeners>().LevelLoaded += value;
        remove => World.Current.Own<Listeners>().LevelLoaded -= value;
    }

    /// <summary>The first until another has been played.</summary>
    public static StageInfo LastLoadedStage
    {
        get => SetLibrary.FindStageByName(BraskPlayerPrefs.GetString(k_lastLoadedStageKey, ""));
        set => BraskPlayerPrefs.SetString(k_lastLoadedStageKey, value.Name);
    }

    /// <summary>In a frame or two. Until then there is no level.</summary>
    public static void LoadStage(StageInfo stageInfo, bool saveAsLastLoadedStage) => Get.Load(stageInfo, saveAsLastLoadedStage);

    public static void LoadSelectedStage(bool saveAsLastLoadedStage)
    {
        if (SelectedStage is { } stage) LoadStage(stage, saveAsLastLoadedStage);
    }

    private void Load(StageInfo stage, bool saveAsLastLoadedStage)
    {
        if (stage != m_loadedStageInfo)
        {
            m_loadedStageInfo = stage;
            Run(LoadLevel(stage, saveAsLastLoadedStage));
            return;
        }
        if (Level == null) return;      // on its way already
        World.Own<Listeners>().LevelLoaded?.Invoke(false);
        Player.Truck?.UpdatePerTruckValues();
    }

    private IEnumerator LoadLevel(StageInfo stage, bool saveAsLastLoadedStage)
    {
        yield return World.Scenes.Load(GameScenes.Environment);
        if (stage != m_loadedStageInfo) yield break;        // the player has changed their mind meanwhile
        TakeVehicleOfSet(stage);
        if (BobbleRally.Level.Create(World, stage.LevelName) is not { } level) yield break;
        level.StageInfo = SelectedStage = stage;
        if (saveAsLastLoadedStage) LastLoadedStage = stage;
        World.Own<Listeners>().LevelLoaded?.Invoke(true);
        Player.Truck?.UpdatePerTruckValues();
    }

    private static void TakeVehicleOfSet(StageInfo stage)
    {
        if (SetLibrary.FindSetForStage(stage) is not { LastLoadedTruck: { } last } set) return;
        if (Player.Truck == null || !set.Trucks.Contains(Player.Truck)) Player.LoadTruck(last.Name, saveAsLastLoadedTruck: true);
    }

    private sealed class Listeners
    {
        public Action<bool>? LevelLoaded { get; set; }
    }
}
