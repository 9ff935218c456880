using System.Collections;
using Engine;

namespace BobbleRally;

// One stage at a time is loaded: its level, with the player's vehicle on it. Whoever asks for another gets the latest, however many
// are asked for meanwhile.
public sealed partial class Game
{
    private const string k_lastLoadedStageKey = "LastLoadedStage";

    private StageInfo? m_loadedStageInfo;
    private SetLibrary.Set? m_loadedSet;
    private bool m_saveAsLastLoadedStage;
    private Routine? m_stageLoad;

    /// <summary>A stage is there. False: it has been there already, or none could be loaded.</summary>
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

    /// <summary>That of the loaded stage.</summary>
    public static SetLibrary.Set? LoadedSet { get => Get.m_loadedSet; set => Get.m_loadedSet = value; }

    /// <summary>Within a few frames. Until then there is no level.</summary>
    public static void LoadStage(StageInfo stageInfo, bool saveAsLastLoadedStage) => Get.Load(stageInfo, saveAsLastLoadedStage);

    public static void LoadSelectedStage(bool saveAsLastLoadedStage)
    {
        if (SelectedStage is { } stage) LoadStage(stage, saveAsLastLoadedStage);
    }

    private bool IsLoadingStage => m_stageLoad is { IsOver: false };

    private void Load(StageInfo stage, bool saveAsLastLoadedStage)
    {
        if (stage != m_loadedStageInfo)
        {
            (m_loadedStageInfo, m_saveAsLastLoadedStage) = (stage, saveAsLastLoadedStage);
            m_stageLoad?.Stop();
            m_stageLoad = Run(LoadLevel(stage));
        }
        // On its way already: whoever asked first and who asks now hear of it together.
        else if (IsLoadingStage) m_saveAsLastLoadedStage |= saveAsLastLoadedStage;
        else
        {
            World.Own<Listeners>().LevelLoaded?.Invoke(false);
            Player.Truck?.UpdatePerTruckValues();
        }
    }

    // The old level stays in the picture until the new one can take its place within a frame.
    private IEnumerator LoadLevel(StageInfo stage)
    {
        yield return World.Resources.Load<LevelData>(BobbleRally.Level.PathOf(stage.LevelName));
        yield return World.Scenes.Load(GameScenes.Environment);
        TakeVehicleOfSet(stage);
        var level = BuildLevel(stage);
        m_stageLoad = null;
        if (level != null) Welcome(level, stage);
        else GiveUp(stage);
    }

    private Level? BuildLevel(StageInfo stage)
    {
        try { return BobbleRally.Level.Create(World, stage.LevelName); }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            BraskCore.LogException(error);
            return null;
        }
    }

    /// <summary>In another set's vehicle nobody drives there, unless a developer owns none of this one.</summary>
    private static void TakeVehicleOfSet(StageInfo stage)
    {
        if (SetLibrary.FindSetForStage(stage) is not { TruckToDrive: { } truck } set) return;
        if (Player.Truck == null || !set.Trucks.Contains(Player.Truck)) Player.LoadTruck(truck.Name, saveAsLastLoadedTruck: true);
    }

    private void Welcome(Level level, StageInfo stage)
    {
        level.StageInfo = stage;
        if (m_saveAsLastLoadedStage) LastLoadedStage = stage;
        (m_loadedSet, SelectedStage) = (SetLibrary.FindSetForStage(stage), stage);
        World.Own<Listeners>().LevelLoaded?.Invoke(true);
        Player.Truck?.UpdatePerTruckValues();
    }

    /// <summary>A stage that can't be loaded makes way for the first one, so that nobody waits for ever.</summary>
    private void GiveUp(StageInfo stage)
    {
        BraskCore.LogError($"Game: stage {stage.Name} can't be loaded.");
        m_loadedStageInfo = null;
        if (stage != SetLibrary.Stages[0]) Load(SetLibrary.Stages[0], saveAsLastLoadedStage: false);
        else World.Own<Listeners>().LevelLoaded?.Invoke(false);
    }

    private sealed class Listeners
    {
        public Action<bool>? LevelLoaded { get; set; }
        public Action<bool>? Wakeup { get; set; }
        public Action? FriendCodeUpdated { get; set; }
    }
}
