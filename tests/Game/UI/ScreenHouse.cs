/*
 * Builds a small world with an event system, templates for screens and popups and a ScreenManager,
 * and drives it frame by frame for UI tests. The constructor registers the templates, creates the
 * manager, pushes ParentScreen and HomeScreen and lets them settle. After that a test calls the
 * manager or feeds input through Click and Press, lets time pass with Run and looks at Showing,
 * Diary and Log. RingScreen writes the calls it receives into a list owned by the world, the same
 * one that Diary returns.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// A screen manager with three full screens. Each has one large button, which leads to the next screen. Clicks and keys take the same way as
/// those from real devices.
/// </summary>
internal sealed class ScreenHouse : IDisposable
{
    public ScreenHouse(bool isAnimated = true)
    {
        World = new World(new WorldSetup { Log = (_, text) => Log.Add(text) });
        // This visit ends with the constructor, so a test has to enter the world again itself.
        using var visit = World.Enter();
        World.Create("Events", owner =>
        {
            owner.Add<EventSystem>();
            owner.Add<BraskInputModule>();
        });
        World.Create("Controls", owner => Controls.AddTo(owner));
        World.Templates.Add("ParentScreen", owner => Build<UIParentScreen>(owner, isAnimated: false));
        AddScreen("HomeScreen", "MapScreen", isAnimated);
        AddScreen("MapScreen", "ShopScreen", isAnimated);
        AddScreen("ShopScreen", "HomeScreen", isAnimated);
        World.Templates.Add("ConfirmationPopup", owner => BuildQuestion(owner, isAnimated));
        World.Templates.Add("LoadingPopup", owner => Build<UILoadingPopup>(owner, isAnimated));
        World.Templates.Add("Screens", owner =>
            owner.Add<ScreenCollection>().ScreenNames = ["ParentScreen", "HomeScreen", "MapScreen", "ShopScreen"]);
        Manager = World.Create("ScreenManager", owner => owner.Add<ScreenManager>().ScreenCollectionName = "Screens").Require<ScreenManager>();
        Manager.PushScreen("ParentScreen");
        Manager.PushScreen("HomeScreen");
        // Fifteen frames let HomeScreen come in. Clearing the diary then drops the calls of this
        // start, so a test reads only what it has caused.
        Run(0.5f);
        Diary.Clear();
    }

    public World World { get; }
    public ScreenManager Manager { get; }
    public List<string> Log { get; } = [];

    /// <summary>The calls that the screens have received, in order.</summary>
    public List<string> Diary => World.Own<List<string>>();

    /// <summary>All visible screens, except the parent screen.</summary>
    public IEnumerable<string> Showing =>
        World.FindAll<ScreenBase>().Where(screen => screen.Owner.IsActive && screen is not UIParentScreen).Select(screen => screen.Owner.Name);

    public void Run(float seconds)
    {
        // Counts 30 frames to a second. Rounding keeps 0.1f at 3 frames despite float errors, and
        // a half goes to the even number: 0.25 s is 7.5 and gives 8 frames.
        for (int left = (int)MathF.Round(seconds * 30); left > 0; left--) World.Frame();
    }

    /// <summary>Clicks at the middle of the window, where every screen has its button, or at another place.</summary>
    public void Click(float x = 640, float y = 360)
    {
        World.Input.FeedPointer(new Vector2(x, y));
        // Down and up get a frame each, so that they arrive as two separate steps. A click
        // therefore takes two frames.
        World.Input.Feed(Key.MouseLeft, true);
        World.Frame();
        World.Input.Feed(Key.MouseLeft, false);
        World.Frame();
    }

    public void Press(Key key)
    {
        World.Input.Feed(key, true);
        World.Frame();
        World.Input.Feed(key, false);
        World.Frame();
    }

    /// <summary>Changes to the keyboard and moves the focus to this element.</summary>
    public void FocusByKeys(string element)
    {
        Press(Key.Down);
        EventSystem.Current!.Select(World.FindObject(element));
    }

    public void Dispose() => World.Dispose();

    private void AddScreen(string name, string next, bool isAnimated) => World.Templates.Add(name, owner =>
    {
        var screen = Build<RingScreen>(owner, isAnimated);
        if (isAnimated) owner.Require<Animator>().Controller = ScreenMotion.Screen(null, ("Next", new(0, -100)));
        // The manager is looked up at the click, because this template is registered before the
        // manager exists.
        AddButton(owner, "Next", 0).Clicked += () => screen.World.Find<ScreenManager>()!.SwitchTo(next);
    });

    private static void BuildQuestion(SceneObject owner, bool isAnimated)
    {
        var popup = Build<UIConfirmationPopup>(owner, isAnimated);
        // Confirm lies in the middle, on the same spot as a screen's Next button, and Cancel 200
        // further right, at 840 in the window. With a width of 160 they cover 560 to 720 and 760
        // to 920, so no click hits both.
        var confirm = AddButton(owner, "Confirm", 0);
        confirm.Clicked += popup.OnConfirmButtonClicked;
        popup.FirstSelectedUIObject = confirm;
        popup.CancelButton = AddButton(owner, "Cancel", 200);
        popup.CancelButton.Clicked += popup.OnCancelButtonClicked;
    }

    private static T Build<T>(SceneObject owner, bool isAnimated) where T : ScreenBase, new()
    {
        var canvas = owner.Add<Canvas>();
        owner.Add<Group>();
        if (isAnimated) owner.Add<Animator>().Controller = ScreenMotion.Screen(items: null);
        if (typeof(T).IsSubclassOf(typeof(PopupBase))) Interface.New<Picture>("Backdrop").In(canvas).Fill();
        var screen = owner.Add<T>();
        screen.EnableUIControlTransitionIn = true;
        return screen;
    }

    private static Button AddButton(SceneObject owner, string name, float x)
    {
        var picture = Interface.New<Picture>(name).In(owner.Require<Canvas>()).At(Corner.Middle, x, 0, 160, 80);
        return picture.Owner.Add<Button>();
    }
}

internal sealed class RingScreen : ScreenBase
{
    public event Action<string>? Told;

    public override void OnWillBecomeActive() => Note("will become active");

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Note($"refresh {parameter}");
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Note("will come in");
    }

    public override void OnHasTransitionedIn()
    {
        // Noted before the base call, so that whatever the base call sets off comes later in the
        // diary.
        Note("is in");
        base.OnHasTransitionedIn();
    }

    public override void OnFocus(FocusMethod method)
    {
        base.OnFocus(method);
        Note("focus");
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Note("will go");
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        Note("is gone");
    }

    private void Note(string what)
    {
        // MapScreen is written as "Map will go", for example. Told is raised from within the
        // screen's callback, so a handler can switch screens in the middle of a change.
        World.Own<List<string>>().Add($"{Owner.Name.Replace("Screen", "")} {what}");
        Told?.Invoke(what);
    }
}
