using System.Collections;
using Engine;

namespace BobbleRally;

// From the splash to the first screen that the player can act on.
public sealed partial class GameRoot
{
    private bool m_startScreensPushed, m_useAltLevel1 = true;

    /// <summary>A screen has been shown that the player can act on.</summary>
    public static bool HasLetPlayerIn(World world) => world.Find<GameRoot>() is { m_startScreensPushed: true };

    private string? DevelopersStage => World.Own<DeveloperStart>().Stage;

    /// <summary>Loads the first stage and shows the first screen. Without it, all managers stand and can be asked, but there is nothing to play.</summary>
    /// <returns>Over when the first screen is there, or when it will never come.</returns>
    public Wait LetPlayerIn()
    {
        if (m_useAltLevel1) SwapToAltLevel1();
        if (Game.Level == null) LoadFirstStage();
        return Run(ShowFirstScreens());
    }

    private void LoadFirstStage()
    {
        var stage = World.Own<DeveloperStart>().FindStage(World) ?? (Game.Player.NextLevelInfo = FindStageToGoOnWith());
        Game.LoadStage(stage, saveAsLastLoadedStage: DevelopersStage == null);
        Game.LoadedSet = Game.SetLibrary.FindSetForStage(stage);
        if (Game.Player.IsFirstTimeUser && Game.LoadedSet is { Trucks: [{ IsUnlocked: false } first, ..] }) first.Unlock(sendAnalytics: false);
    }

    /// <summary>
    /// The one after the last, if the player has yet to try it. Else the last one, or another when nothing is left to win there. The very first when the
    /// last one isn't open any more.
    /// </summary>
    private static StageInfo FindStageToGoOnWith()
    {
        var last = Game.LastLoadedStage;
        return last.IsOpen ? Game.SetLibrary.GetUntriedStageAfter(last) ?? Guide.Here.GoOnFrom(last) : Game.SetLibrary.Stages[0];
    }

    /// <summary>As soon as there is a world to show behind them.</summary>
    private IEnumerator ShowFirstScreens()
    {
        while (Game.Manager<StageLoader>().IsLoading || Game.ScreenManager.ScreenCollection is { AreScreensLoaded: false }) yield return null;
        if (Game.Level == null) throw new InvalidOperationException("There is no stage to begin with.");
        yield return null;          // a level places the vehicle in its first frame
        if (World.WantsToQuit) yield break;         // a start that has failed there saves nothing
        Game.ScreenManager.PushScreen(FirstScreen());
        if (World.Own<SavedGameChoice>() is { IsTrial: true } trial)
        {
            trial.HasWorked = World.WantsToQuit = true;
            yield break;
        }
        ScreensLoaded();
        yield return null;          // the next frame waits until there is a window to see them in
        BraskCore.Log($"BOOTTIME: Screens loaded={Machine.SecondsRunning:0.00}");
    }

    // A new player tells their age first.
    private string FirstScreen() => DevelopersStage != null ? Game.k_hudScreenName
        : Game.Player is { IsFirstTimeUser: true, HasToldAge: false } ? Game.k_ageGateScreenName : Game.k_homeScreenName;

    private void ScreensLoaded()
    {
        Game.Unpause();
        RemoveSplashScreen();
        m_startScreensPushed = true;
        if (DevelopersStage != null) World.Own<Housekeeping>().Ask(atOnce: true);       // no menu comes before the race
    }

    private void RemoveSplashScreen() => World.Find<UISplashScreen>()?.Leave();

    /// <summary>Another first stage, if designers have made one. It waits for the end of a race, or the player would lose the track under the wheels.</summary>
    private void SwapToAltLevel1() => Run(SwapToAltLevel1AfterRace());

    private IEnumerator SwapToAltLevel1AfterRace()
    {
        while (Game.Level is { IsInRace: true }) yield return null;
        var first = Game.SetLibrary.Stages[Game.k_firstStageAlternateIndex];
        if (Game.Data.AlternativeFirstStage == "" || Game.Data.AlternativeFirstStage == first.Name) yield break;
        var alternative = StageInfo.Read(World, Game.Data.AlternativeFirstStage);
        Game.SetLibrary.SwapStage(Game.k_firstStageAlternateIndex, alternative);
        Game.ReplayManager.LoadReplays(alternative.Name);
        if (Game.Level?.StageInfo == first) Game.LoadStage(alternative, saveAsLastLoadedStage: true);
    }
}
