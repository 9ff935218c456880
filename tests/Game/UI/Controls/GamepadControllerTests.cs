/*
 * Checks how mouse, keys and gamepad share the focus of the screens and the controls of the race.
 * The tests feed raw input into the world, run frames and then read the result from the event
 * system, the buttons or BraskInput. The controller under test is the one that the opened game
 * provides, so a game has to be open before any button is made or focus set. Most tests begin with
 * a first selected item, since keys move the focus from there.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GamepadControllerTests
{
    /// <summary>
    /// Press and release are both given before the two frames run here, after which the focus and
    /// the clicks can be checked.
    /// </summary>
    private static void Tap(in HeadlessGame game, Key key)
    {
        game.Hold(key);
        game.Release(key);
        game.World.Frame();
        game.World.Frame();
    }

    private static void Point(in HeadlessGame game, float x, float y)
    {
        game.World.Input.FeedPointer(new(x, y));
        game.World.Frame();
    }

    private static Button NewButton(string name)
    {
        // The first button makes the canvas and later ones share it, so that keys can move between
        // them.
        var canvas = World.Current.Find<Canvas>() ?? Interface.New<Canvas>("Canvas");
        // Each button starts in the middle with a size of 100 by 100. A test with several has to
        // move them apart, or they cover each other.
        return Interface.New<Picture>(name).In(canvas).At(Corner.Middle, 0, 0, 100, 100).Owner.Add<Button>();
    }

    [Fact]
    public void The_mouse_hides_the_focus_but_the_first_key_presses_it_all_the_same()
    {
        using var game = HeadlessGame.Open();
        // The pointer moves before the button is selected, so the focus is already hidden when it
        // is set.
        Point(game, 200, 200);
        int clicks = 0;
        var button = NewButton("Buy");
        button.Clicked += () => clicks++;
        Game.GameController!.SetFirstSelectedItem(button);
        Assert.Equal((true, false), (button.IsSelected, EventSystem.Current!.ShowsSelection));
        // A single key press has to do both: bring back the focus and click the button.
        Tap(game, Key.Enter);
        Assert.Equal((1, true), (clicks, EventSystem.Current.ShowsSelection));
    }

    [Fact]
    public void Keys_go_on_from_what_the_mouse_points_at_which_alone_chooses_nothing()
    {
        using var game = HeadlessGame.Open();
        Button[] row = [NewButton("Left"), NewButton("Middle"), NewButton("Right")];
        // Puts the buttons at -200, 0 and 200, which leaves gaps of 100 between them.
        for (int i = 0; i < row.Length; i++) row[i].Box.AnchoredPosition = new(200 * (i - 1), 0);
        Game.GameController!.SetFirstSelectedItem(row[0]);
        // This is the middle of the screen, where the second button lies. It is highlighted, but
        // the first keeps the selection.
        Point(game, 640, 360);
        Assert.Equal((true, SelectableState.Highlighted), (row[0].IsSelected, row[1].State));
        // From the selected button the key would lead to the middle one. Ending at the right one
        // shows that the step began at the pointer.
        Tap(game, Key.Right);
        Assert.Equal((true, SelectableState.Normal), (row[2].IsSelected, row[1].State));
    }

    /// <summary>Screens may recommend a button late, after an answer of the service. That counts only if the player has done nothing.</summary>
    [Theory]
    [InlineData(null, "Late")]
    [InlineData(Key.Right, "Right")]
    [InlineData(Key.Enter, "Left")]
    public void Nobody_moves_a_focus_that_the_player_has_moved(Key? pressed, string focus)
    {
        using var game = HeadlessGame.Open();
        var left = NewButton("Left");
        var right = NewButton("Right");
        var late = NewButton("Late");
        left.Box.AnchoredPosition = new(-200, 0);
        late.Box.AnchoredPosition = new(0, -200);
        Game.GameController!.SetFirstSelectedItem(left);
        // Without a key the late button gets the focus. Right has moved it to another button, and
        // Enter has left it where it was but still counts as something the player did.
        if (pressed is { } key) Tap(game, key);
        Game.GameController!.SuggestFirstSelectedItem(late);
        Assert.Equal(focus, EventSystem.Current!.Selected!.Name);
        // With both other buttons disabled the focus has no usable place left, so the suggestion
        // is taken even after a key was pressed.
        right.IsInteractable = left.IsInteractable = false;
        Game.GameController!.SuggestFirstSelectedItem(late);
        Assert.True(late.IsSelected);
    }

    [Fact]
    public void In_a_race_the_keys_drive_and_leave_the_buttons_alone()
    {
        using var game = HeadlessGame.Open();
        var left = NewButton("Left");
        var right = NewButton("Right");
        left.Box.AnchoredPosition = new(-200, 0);
        Tap(game, Key.Tab);
        GamepadController.SetSelectedElement(left);
        // From here the same key that moves the focus on a screen is the gas, so the left button
        // has to keep its selection.
        Game.GameController!.EnableUIControl(false);
        game.Hold(Key.Right);
        game.World.Frame();
        Assert.True(BraskInput.DragRacer.IsAcceleratePressed && left.IsSelected);

        // The key has to be let go first, so that the tap below is a new press.
        game.World.Input.ReleaseAll();
        Game.GameController!.EnableUIControl(true);
        Tap(game, Key.Right);
        Assert.True(right.IsSelected);
    }

    [Fact]
    public void A_gamepad_is_noticed_once_in_a_pause_too()
    {
        using var game = HeadlessGame.Open();
        // The scaled time stands still, so the search for gamepads must not depend on it.
        game.World.Time.Scale = 0;
        foreach (string[] pads in (string[][])[["Pad"], []])
        {
            game.World.Input.FeedGamepads(pads);
            game.Run(seconds: 2.1);
            Assert.Equal(pads.Length > 0, Game.GameController!.IsConnected);
        }
        // One line for each change, although each state lasts 2.1 seconds: repeated messages would
        // make the list longer.
        Assert.Equal(["Plain: [GamepadController] - Gamepad Connected", "Plain: [GamepadController] - Gamepad Disconnected"],
            game.Log.Where(line => line.Contains("[GamepadController]")));
    }

    [Theory]
    [InlineData("the trigger")]
    [InlineData("the whole gamepad")]
    [InlineData("the window's focus")]
    public void The_gas_ends_at_once_with(string end)
    {
        using var game = HeadlessGame.Open();
        game.World.Input.FeedGamepads(["Pad"]);
        game.World.Input.FeedPad(PadAxis.RightTrigger, 1);
        game.Run(seconds: 0.1);
        Assert.True(BraskInput.DragRacer.IsAcceleratePressed);
        if (end == "the trigger") game.World.Input.FeedPad(PadAxis.RightTrigger, 0);
        else if (end == "the whole gamepad") game.World.Input.FeedGamepads([]);
        else game.World.Input.ReleaseAll();
        // One frame has to be enough. An unplugged gamepad must end the gas here without the 2.1
        // seconds that the test above allows for noticing it.
        game.World.Frame();
        Assert.False(BraskInput.DragRacer.IsAcceleratePressed);
    }

    [Fact]
    public void A_television_has_its_remote_before_the_gamepad_whatever_is_in_use()
    {
        using var game = HeadlessGame.Open();
        BraskCore.IsDeviceTV = true;
        // A touch control is chosen on purpose, to show that it does not change the list of a
        // television.
        Game.GameController!.Control = GamepadController.ControlType.SWIPE;
        // The order counts, as do the two keyboard entries: both come before the gamepad.
        Assert.Equal([EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.GAMEPAD],
            BraskInput.UI.Providers.Select(provider => ((IBraskInputProvider)provider).DeviceType));
    }
}
