// Three screens that lead to each other in every possible way, with a button for each common popup.
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// Open gives a headless game whose only added scene holds the three stops and the parent screen
/// beneath them. Build does by hand what the screens rely on: templates, input, stored preferences,
/// controls and sounds.
/// </summary>
internal static class ScreenTour
{
    private const string k_scene = "Screens";

    /// <summary>
    /// Each Next must be the Name of another entry, as it is passed to SwitchTo. The three form a
    /// ring: Garage, Forest, City and back to Garage.
    /// </summary>
    private static readonly (string Name, string Next, PanelStyle Style, string Icon)[] s_stops =
        [("Garage", "Forest", Styles.Blue, "car"), ("Forest", "City", Styles.Green, "tree"), ("City", "Garage", Styles.Red, "house")];

    public static HeadlessGame Open() => HeadlessGame.Open(k_scene, prepare: world => world.Scenes.Add(k_scene, Build));

    private static void Build(World world)
    {
        ScreenTemplates.AddTo(world);
        world.Templates.Add(Game.k_parentScreenName, BuildParent);
        foreach (var (name, next, style, icon) in s_stops)
            world.Templates.Add(name, screen => TourScreen.Build(screen, name, next, style, icon));
        // The screen manager finds its screens through this collection, by the name "Stops" given
        // to it below. A new stop in the list is included without further changes.
        world.Templates.Add("Stops", owner => owner.Add<ScreenCollection>().ScreenNames = [Game.k_parentScreenName, .. s_stops.Select(stop => stop.Name)]);
        world.Create("Events", events =>
        {
            events.Add<EventSystem>();
            events.Add<BraskInputModule>();
        });
        BraskPlayerPrefs.Create();      // popups show the player's mascot
        world.Create("Controls", controls => Controls.AddTo(controls));
        world.Create("Sounds", sounds => sounds.Add<FrontEndAudio>());
        world.Create("Screens", screens => screens.Add<ScreenManager>().ScreenCollectionName = "Stops");
        // The screens are pushed last, when the manager and all templates exist. The parent goes
        // first, so that the garage lies on top of it.
        Game.ScreenManager.PushScreen(Game.k_parentScreenName);
        Game.ScreenManager.PushScreen(s_stops[0].Name);
    }

    // Has no top bar, as that would need a player.
    private static void BuildParent(SceneObject owner)
    {
        owner.Add<Canvas>();
        owner.Add<UIParentScreen>().EnableUIControlTransitionIn = true;
    }
}

/// <summary>
/// One class serves all three stops, and Build gives each its own name, colours and next stop.
/// </summary>
internal sealed class TourScreen : ScreenBase
{
    /// <summary>
    /// The motion finds its parts by object name, so these names must agree with those in Build. It
    /// holds nothing that belongs to one screen, so all stops share it.
    /// </summary>
    private static readonly AnimationController s_motion =
        ScreenMotion.Screen("Tiles", ("Title", new(0, 140)), ("Back", new(-160, 0)), ("Next", new(0, -220)));

    private Label m_visits = null!;
    private int m_count;

    /// <summary>
    /// The label for the visits is set in here, so OnRefreshContent relies on Build having run. Ask
    /// and Tell need no screen, but Wait is taken from this one, as its coroutine runs there.
    /// </summary>
    public static void Build(SceneObject owner, string name, string next, PanelStyle style, string icon)
    {
        var screen = owner.AddScreen<TourScreen>(s_motion);
        var button = Kit.MainButton("Next", $"~{next.ToUpperInvariant()}", sign: Sign.Forward);
        var back = Kit.IconButton("Back", Styles.Blue, Sign.Back);
        var tiles = Kit.Line(20, Tile("Ask", style, icon, Ask), Tile("Tell", style, "bell", Tell), Tile("Wait", style, "hourglass", screen.Wait));
        // The motion moves the row of tiles by this name.
        tiles.Owner.Name = "Tiles";
        screen.With(
            Kit.Panel("Sky", new PanelStyle(style.Top, style.Bottom, style.Bottom, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0)).Fill(),
            Kit.Title($"~{name}", 50).At(Corner.Top, 0, 22, 400, 60),
            back.At(Corner.TopLeft, 22, 18, 70, 62),
            tiles.At(Corner.Middle, 0, 40, 600, 120),
            button.At(Corner.Bottom, 0, 36, 420, 120),
            screen.m_visits = Kit.Title("", 28).At(Corner.TopRight, 26, 24, 60, 48));
        button.Clicked += () => Game.ScreenManager.SwitchTo(next);
        back.Clicked += () => screen.OnBackButton();
        screen.FirstSelectedUIObject = button;
    }

    /// <summary>
    /// Counts before it writes, so the first visit shows 1. Each screen keeps its own count.
    /// </summary>
    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_visits.Text = Kit.Number(++m_count);
    }

    /// <summary>
    /// The name is used for the object and, in capitals, for its text: "Ask" becomes "~ASK".
    /// </summary>
    private static Button Tile(string name, PanelStyle style, string icon, Action action)
    {
        var tile = Kit.Tile(name, style, icon, $"~{name.ToUpperInvariant()}").Size(116, 112);
        tile.Clicked += action;
        return tile;
    }

    private static void Ask() => Game.ScreenManager.OpenPopup(Game.k_twoButtonConfirmationPopupName,
        new UIConfirmationPopup.ConfirmationPopupData("PAUSE_QUIT", "POPUP_CONFIRMATION_QUESTION"));

    private static void Tell() => Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE");

    private void Wait()
    {
        UILoadingPopup.Show();
        Run(EndWait());
    }

    /// <summary>
    /// Waits in real time, so the popup also closes when game time is slowed or stopped. Engine is
    /// written out because Wait alone would mean the method above.
    /// </summary>
    private static System.Collections.IEnumerator EndWait()
    {
        yield return Engine.Wait.RealSeconds(2);
        UILoadingPopup.Close();
    }
}
