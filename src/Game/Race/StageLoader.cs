using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// One stage at a time is loaded: its level, with the player's vehicle on it. When several are asked for meanwhile, the latest
/// is the one that comes.
/// </summary>
public sealed class StageLoader : Component
{
    /// <summary>What every stage shares. The stage itself comes after it.</summary>
    internal const string k_sharedScene = "Environment";

    private const string k_lastLoadedStageKey = "LastLoadedStage";

    private StageInfo? m_loadedStageInfo;
    private bool m_saveAsLastLoadedStage;
    private Routine? m_stageLoad;

    public static StageInfo LastLoadedStage
    {
        get => Game.SetLibrary.FindStageByName(BraskPlayerPrefs.GetString(k_lastLoadedStageKey, ""));
        set => BraskPlayerPrefs.SetString(k_lastLoadedStageKey, value.Name);
    }

    public bool IsLoading => m_stageLoad is { IsOver: false };

    public SetLibrary.Set? LoadedSet { get; set; }

    public void Load(StageInfo stage, bool saveAsLastLoadedStage)
    {
        if (stage != m_loadedStageInfo)
        {
            m_loadedStageInfo = stage;
            m_saveAsLastLoadedStage = saveAsLastLoadedStage;
            Begin(stage);
        }
        // On its way already: all who have asked for it are told when it is there.
        else if (IsLoading) m_saveAsLastLoadedStage |= saveAsLastLoadedStage;
        else
        {
            Game.TellOfLevel(isNew: false);
            Game.Player.Truck?.UpdatePerTruckValues();
        }
    }

    /// <summary>The same stage again, if there is one: what it is made of depends on the quality.</summary>
    public void LoadAnew()
    {
        if (m_loadedStageInfo is { } stage) Begin(stage);
    }

    private void Begin(StageInfo stage)
    {
        m_stageLoad?.Stop();
        bool hasLoaded = false;
        m_stageLoad = Run(LoadLevel(stage, () => hasLoaded = true), () => { if (!hasLoaded) GiveUp(stage); });
    }

    // The old level stays in the picture until the new one can take its place within a frame.
    private IEnumerator LoadLevel(StageInfo stage, Action loaded)
    {
        yield return World.Resources.Load<LevelData>(Track.PathOf(stage.LevelName));
        yield return World.Scenes.Load(k_sharedScene);
        if (!Game.RaceMode.LendsVehicle) TakeVehicleOfSet(stage);
        if (BuildLevel(stage) is not { } level) yield break;
        loaded();
        m_stageLoad = null;
        Welcome(level, stage);
    }

    private Level? BuildLevel(StageInfo stage)
    {
        try { return Level.Create(World, stage.LevelName); }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            BraskCore.LogException(error);
            return null;
        }
    }

    /// <summary>A stage is driven in a vehicle of its own set, unless the player owns none of them, as a developer may.</summary>
    private static void TakeVehicleOfSet(StageInfo stage)
    {
        if (Game.SetLibrary.FindSetForStage(stage) is not { TruckToDrive: { } truck } set) return;
        if (Game.Player.Truck == null || !set.Trucks.Contains(Game.Player.Truck)) Game.Player.LoadTruck(truck.Name, saveAsLastLoadedTruck: true);
    }

    private void Welcome(Level level, StageInfo stage)
    {
        level.StageInfo = stage;
        if (m_saveAsLastLoadedStage) LastLoadedStage = stage;
        LoadedSet = Game.SetLibrary.FindSetForStage(stage);
        Game.SelectedStage = stage;
        Game.TellOfLevel(isNew: true);
        World.Own<Housekeeping>().Ask(atOnce: !World.IsStarting);
        Game.Player.Truck?.UpdatePerTruckValues();
    }

    /// <summary>A stage that can't be loaded makes way for the first one, so that the game doesn't wait for ever.</summary>
    private void GiveUp(StageInfo stage)
    {
        BraskCore.LogError($"Game: stage {stage.Name} can't be loaded.");
        m_loadedStageInfo = null;
        m_stageLoad = null;
        if (stage != Game.SetLibrary.Stages[0]) Load(Game.SetLibrary.Stages[0], saveAsLastLoadedStage: false);
        else Game.TellOfLevel(isNew: false);
    }
}
