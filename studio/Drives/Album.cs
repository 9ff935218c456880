/*
 * Takes a picture of each named screen and popup, or of all, and lists labels that are hard to
 * read. Shoot opens a world on a temporary folder, GetFar gives its player progress, and TakeAll
 * then runs as a chain of iterators that the photographer works through. Take does one picture:
 * Prepare brings the game into the state needed, AnyScreen shows the screen, Settle waits, and a
 * popup is closed again. The pictures share one game, so what one of them changes is still there
 * for the next.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A picture of every screen and popup, as a player in the middle of the game finds it. Side by side, they must look as if from one hand, and every
/// text must be easy to read.
/// </summary>
internal sealed class Album(Photographer photographer, string folder)
{
    private const int k_settling = 130, k_closing = 20;         // frames
    private const int k_stages = 14, k_vehicles = 5, k_coins = 12_500, k_gems = 2_340, k_runs = 3, k_level = 3;

    private const int k_asleep = 200;           // milliseconds in which the online service has to answer

    /// <param name="names">Only these screens and popups. None: all.</param>
    public static void Shoot(string folder, LanguageCode language, int quality, string[] names)
    {
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        Directory.CreateDirectory(folder);
        using (var world = DuelFilm.Open(data, quality, Prepare))
        {
            using var visit = world.Enter();
            GetFar();
            var photographer = Photographer.Invite(world);
            photographer.Work(new Album(photographer, folder).TakeAll(names));
        }
        // Only after the block above has disposed of the world that was opened on this folder.
        Directory.Delete(data, recursive: true);

        // A callback for DuelFilm.Open, not to be confused with Prepare(string), which runs before
        // each picture.
        void Prepare(World world)
        {
            Localisation.Here.Language = language;
            StandIns.AddTo(world);
        }
    }

    private static void GetFar()
    {
        foreach (var stage in Game.SetLibrary.Stages.Take(k_stages))
        {
            stage.IsUnlocked = stage.IsCompleted = true;
            stage.Runs = k_runs;
            // From 1 to 3 stars, and the same at each run: a name of seven letters gives 1 + 7 % 3
            // = 2.
            stage.NumStars = 1 + stage.Name.Length % 3;
        }
        foreach (var truck in Game.SetLibrary.Trucks.Take(k_vehicles))
        {
            if (!truck.IsUnlocked) truck.Unlock(sendAnalytics: false);
            Game.Currency.SetBalance(truck.CurrencyName, k_coins);
            foreach (var part in truck.UpgradeComponents) part.SetLevel(k_level, doEvent: false);
        }
        AchievementManager.RefuelWhenEmpty();
        // Once for each stage completed above, so that both agree.
        for (int i = 0; i < k_stages; i++) AchievementManager.LevelComplete();
        AchievementManager.LookBack();
        Game.Player.IsFirstTimeUser = false;
        var hints = AnyScreen.Garage.Hints;
        hints.Message1.HasBeenShown = hints.Message2.HasBeenShown = true;
        Game.Player.NumRacesUntilUpgradePrompt = -1;
        Game.Currency.SetBalance(Currency.k_premium, k_gems);
        Game.DailyChallengeManager.HasPlayerEnteredVantorScreen = true;
        // The 4 has to match CloudTrucks, which takes one vehicle less than k_vehicles.
        Game.CloudProfileManager.ConflictInfo = new(1_180, k_gems, 64_200, 96_750, 4, k_vehicles, Date(day: 3), Date(day: 9))
        {
            CloudTrucks = [.. Game.Fleet.Trucks.Take(k_vehicles - 1)],
            LocalTrucks = [.. Game.Fleet.Trucks.Take(k_vehicles)],
            CloudOrigin = "rally.example.org",
        };
        byte[] picture = File.ReadAllBytes(Path.Combine(Drive.Setup.ContentFolder, "promotions/puddle-post.png"));
        // Kept under the address that the promotion in AnyScreen names, so that the popup finds it
        // there.
        PictureCache.Here.Keep(AnyScreen.k_promotedPicture, picture, Texture.FromOutside(picture)!);
    }

    /// <summary>
    /// A fixed year and month keep the picture the same from day to day.
    /// </summary>
    private static string Date(int day) => new DateTime(2026, 5, day).ToString("d", Localisation.Here.Culture);

    /// <summary>The popups come last, over the screens that open them.</summary>
    private IEnumerator TakeAll(string[] names)
    {
        yield return photographer.Pass(k_settling);
        // False holds the screens, true the popups. A lookup gives an empty sequence for a key
        // that it lacks, so either kind may be missing.
        var popups = photographer.World.Templates.Names.Where(name => names.Length == 0 || names.Contains(name))
            .ToLookup(static name => !Game.ScreenManager.HasScreen(name));
        foreach (string name in popups[false].Where(static name => name != Game.k_parentScreenName)) yield return Take(name);
        foreach (var popup in popups[true].GroupBy(ScreenBelow))
        {
            // Popups are grouped by the screen below them, so it is opened once for the whole
            // group.
            Game.ScreenManager.SwitchTo(popup.Key);
            yield return Settle();
            // False sorts before true, so this popup comes last in its group.
            foreach (string name in popup.OrderBy(static name => name == Game.k_dailyChallengeNoLivesPopupName)) yield return Take(name);     // it takes all hearts
        }
    }

    private static string ScreenBelow(string popup) => popup switch
    {
        Game.k_upgradePopupName or UIPrestigePopup.k_name or UISuperchargedFtuePopup.k_name => Game.k_vehicleSelectScreenName,
        UIHudScreen.k_pauseScreenName => Game.k_hudScreenName,
        UIDailyChallengeInfoPopup.k_name or UIDailyChallengeInfoPopup.k_superchargedName or Game.k_dailyChallengeNoLivesPopupName => Game.k_dailyChallengeScreenName,
        _ => Game.k_homeScreenName,
    };

    /// <summary>Some popups come only to players who have used up something, or have all of it.</summary>
    private static void Prepare(string name)
    {
        var lives = Game.DailyChallengeManager.m_lives;
        if (name == Game.k_dailyChallengeNoLivesPopupName)
            while (lives.Count > 0) lives.TakePaidRace();
        if (name != UIPrestigePopup.k_name) return;
        var truck = AnyScreen.Garage.Choice.Truck;
        // The levels stay at their maximum for later pictures. The content of the popup is made
        // from the same truck.
        foreach (var part in truck.UpgradeComponents) part.SetLevel(part.MaxLevel, doEvent: false);
        AnyScreen.Garage.Room?.TryOn(truck.HonoursAt(1) with { Growth = default });
    }

    private IEnumerator Take(string name)
    {
        // This has to come before ContentOf, which builds the content from the state of the game
        // at that moment.
        Prepare(name);
        if (name == Game.k_dailyChallengeResultsScreenName) yield return LoseRace();
        if (AnyScreen.Show(name, AnyScreen.ContentOf(name)) is not { } shown || NeedsRace(shown)) yield break;
        // Settle goes on until no loading popup shows, so for that popup itself it would never
        // end.
        yield return name == Game.k_loadingPopup ? photographer.Pass(k_settling) : Settle();
        photographer.Take(Path.Combine(folder, name));
        yield return photographer.Pass(1);
        foreach (string label in Legibility.FindBad(shown)) Console.WriteLine($"Hard to read: {name}, {label}");
        (shown as PopupBase)?.ClosePopup();
        if (shown is UIDailyRaceResults) yield return GoHome();
        yield return photographer.Pass(k_closing);
    }

    private IEnumerator Settle()
    {
        do
        {
            yield return photographer.Pass(1);
            // Frames are counted and not timed, so real time has to pass as well for the service
            // to answer.
            Thread.Sleep(k_asleep);
            yield return photographer.Pass(k_settling);
        }
        while (UILoadingPopup.IsShowing);
    }

    /// <summary>In the vehicle of the day. When the service answers too late, this confirms the message and begins again, as a player would.</summary>
    private IEnumerator LoseRace()
    {
        // Each round acts on the screen that has the focus at that moment, until the results are
        // there. A race screen whose button can't be pressed yet, the race itself and loading are
        // only waited for.
        while (Game.ScreenManager.FocusedScreen is var shown and not UIDailyRaceResults)
        {
            if (shown is UIConfirmationPopup message) message.OnConfirmButtonClicked();
            else if (shown is UIDailyRaceScreen { m_continueButton.IsInteractable: true } races) races.OnNextRace();
            else if (shown is not (UIDailyRaceScreen or UIHudScreen or UILoadingPopup)) AnyScreen.Show(Game.k_dailyChallengeScreenName);
            Hands.Hold((shown is UIHudScreen, false));
            yield return shown is UIHudScreen ? photographer.Pass(k_closing) : Settle();
        }
        // Let go, or a hand could still be held during the following pictures.
        Hands.Hold((false, false));
    }

    /// <summary>With the player's own vehicle.</summary>
    private IEnumerator GoHome()
    {
        var races = (UIDailyRaceScreen)AnyScreen.Show(Game.k_dailyChallengeScreenName)!;
        yield return Settle();
        races.OnBackClicked();
        yield return Settle();
    }

    /// <summary>Wrecks and duels have their own commands, which show these screens as well.</summary>
    private static bool NeedsRace(ScreenBase screen) =>
        screen is UIEndOfRunScreen or UIMultiplayerRoundScreen or UIMultiplayerEndOfRunScreen or UIMultiplayerRetryScreen or UIMultiplayerReplayScreen;
}
