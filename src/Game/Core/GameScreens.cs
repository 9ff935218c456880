using System.Collections;
using Engine;

namespace BobbleRally;

// From the splash to the first screen that the player can act on.
public sealed partial class Game
{
    private bool m_startScreensPushed, m_useAltLevel1;

    /// <summary>Where races are chosen: the garage, and home until there is one.</summary>
    public static string ScreenBeforeRace => ScreenManager.HasScreen(k_vehicleSelectScreenName) ? k_vehicleSelectScreenName : k_homeScreenName;

    /// <summary>To the world and the screens. Without it, everything is there that the game can be asked, and nothing to play.</summary>
    public void LetPlayerIn()
    {
        if (m_useAltLevel1) SwapToAltLevel1();
        if (Level == null) LoadFirstStage();
        Run(ShowFirstScreens());
    }

    private string? DevelopersStage => World.Own<DeveloperStart>().Stage;

    private void LoadFirstStage()
    {
        var stage = World.Own<DeveloperStart>().FindStage(World) ?? (Player.NextLevelInfo = FindStageToGoOnWith());
        LoadStage(stage, saveAsLastLoadedStage: DevelopersStage == null);
        m_loadedSet = SetLibrary.FindSetForStage(stage);
        if (Player.IsFirstTimeUser && m_loadedSet is { Trucks: [{ IsUnlocked: false } first, ..] }) first.Unlock(sendAnalytics: false);
    }

    /// <summary>The one that was played last, or the new one that it has opened. The first when it isn't open any more.</summary>
    private static StageInfo FindStageToGoOnWith()
    {
        var last = LastLoadedStage;
        return last.IsOpen ? SetLibrary.GetNewStageAfter(last) ?? last : SetLibrary.Stages[0];
    }

    /// <summary>As soon as there is a world to show behind them.</summary>
    private IEnumerator ShowFirstScreens()
    {
        while (IsLoadingStage || ScreenManager.ScreenCollection is { AreScreensLoaded: false }) yield return null;
        yield return null;          // a level places the vehicle in its first frame
        ScreensLoaded(FirstScreen());
    }

    // Somebody new tells their age first, where there is a screen to tell it on.
    private string FirstScreen() => DevelopersStage != null ? k_hudScreenName
        : Player.IsFirstTimeUser && ScreenManager.HasScreen(k_ageGateScreenName) ? k_ageGateScreenName : k_homeScreenName;

    private void ScreensLoaded(string firstScreen)
    {
        ScreenManager.PushScreen(firstScreen);
        m_startScreensPushed = true;
        Unpause();
        RemoveSplashScreen();
        BraskCore.Log($"BOOTTIME: Screens loaded={Machine.SecondsRunning:0.00}");
    }

    private void RemoveSplashScreen() => World.Find<UISplashScreen>()?.Leave();

    /// <summary>Another first stage, if designers have made one. Nobody loses the track under their wheels for it.</summary>
    private void SwapToAltLevel1() => Run(SwapToAltLevel1AfterRace());

    private IEnumerator SwapToAltLevel1AfterRace()
    {
        while (Level is { IsInRace: true }) yield return null;
        var first = SetLibrary.Stages[k_firstStageAlternateIndex];
        if (Data.AlternativeFirstStage == "" || Data.AlternativeFirstStage == first.Name) yield break;
        var alternative = StageInfo.Read(World, Data.AlternativeFirstStage);
        SetLibrary.SwapStage(k_firstStageAlternateIndex, alternative);
        ReplayManager.LoadReplays(alternative.Name);
        if (Level?.StageInfo == first) LoadStage(alternative, saveAsLastLoadedStage: true);
    }
}
