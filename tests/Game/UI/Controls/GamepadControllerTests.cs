using Engine;

namespace BobbleRally.Tests;

public sealed class GamepadControllerTests
{
    private static void Tap(in HeadlessGame game, Key key)
    {
        game.Hold(key);
        game.Release(key);
        game.World.Frame();
        game.World.Frame();
    }

    private static Button NewButton(string name)
    {
        var canvas = World.Current.Find<Canvas>() ?? Interface.New<Canvas>("Canvas");
        return Interface.New<Button>(name).In(canvas);
    }

    [Fact]
    public void The_focus_sleeps_with_the_mouse_and_the_key_that_wakes_it_presses_nothing()
    {
        using var game = HeadlessGame.Open();
        game.World.Input.FeedPointer(new(200, 200));
        game.World.Frame();
        int clicks = 0;
        var button = NewButton("Buy");
        button.Clicked += () => clicks++;
        Game.GameController!.SetFirstSelectedItem(button);
        Assert.Null(EventSystem.Current!.Selected);

        Tap(game, Key.Enter);
        Assert.Equal((button.Owner, 0), (EventSystem.Current.Selected, clicks));
        Assert.True(BraskInput.UI.HasNavigableType && !BraskInput.UI.HasTouchType);
        Tap(game, Key.Enter);
        Assert.Equal(1, clicks);

        game.World.Input.FeedPointer(new(300, 300));
        game.World.Frame();
        Assert.True(!BraskInput.UI.HasNavigableType && BraskInput.UI.HasTouchType && BraskInput.UI.HasOSKeysType);
    }

    [Fact]
    public void A_question_that_came_while_the_mouse_was_used_can_be_answered_by_gamepad()
    {
        using var game = HeadlessGame.Open();
        Game.GameController!.SetFirstSelectedItem(NewButton("Behind"));
        game.World.Input.FeedPointer(new(200, 200));
        game.World.Frame();
        bool isAnswered = false;
        Game.ScreenManager!.OpenPopup(Game.k_confirmationPopupName,
            new UIConfirmationPopup.ConfirmationPopupData("QUESTION", "BODY", () => isAnswered = true));
        game.Run(seconds: 1);
        Tap(game, Key.PadDown);
        Assert.NotNull(EventSystem.Current!.Selected);
        Tap(game, Key.PadA);
        game.Run(seconds: 1);
        Assert.True(isAnswered);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void In_a_race_the_keys_drive_and_leave_the_buttons_alone()
    {
        using var game = HeadlessGame.Open();
        var (left, right) = (NewButton("Left"), NewButton("Right"));
        left.Box.AnchoredPosition = new(-200, 0);
        Tap(game, Key.Tab);
        GamepadController.SetSelectedElement(left);
        Game.GameController!.EnableUIControl(false);
        game.Hold(Key.Right);
        game.World.Frame();
        Assert.True(BraskInput.DragRacer.IsAcceleratePressed && left.IsSelected);

        game.World.Input.ReleaseAll();
        Game.GameController!.EnableUIControl(true);
        Tap(game, Key.Right);
        Assert.True(right.IsSelected);
    }

    [Fact]
    public void A_gamepad_is_noticed_once_in_a_pause_too()
    {
        using var game = HeadlessGame.Open();
        game.World.Time.Scale = 0;
        foreach (string[] pads in (string[][])[["Pad"], []])
        {
            game.World.Input.FeedGamepads(pads);
            game.Run(seconds: 2.1);
            Assert.Equal(pads.Length > 0, Game.GameController!.IsConnected);
        }
        Assert.Equal(["Plain: [GamepadController] - Gamepad Connected", "Plain: [GamepadController] - Gamepad Disconnected"],
            game.Log.Where(line => line.Contains("[GamepadController]")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_gas_ends_at_once_with_the_trigger_or_the_whole_gamepad(bool isUnplugged)
    {
        using var game = HeadlessGame.Open();
        game.World.Input.FeedGamepads(["Pad"]);
        game.World.Input.FeedPad(PadAxis.RightTrigger, 1);
        game.Run(seconds: 0.1);
        Assert.True(BraskInput.DragRacer.IsAcceleratePressed);
        if (isUnplugged) game.World.Input.FeedGamepads([]);
        else game.World.Input.FeedPad(PadAxis.RightTrigger, 0);
        game.World.Frame();
        Assert.False(BraskInput.DragRacer.IsAcceleratePressed);
    }

    [Fact]
    public void A_television_has_its_remote_before_the_gamepad_whatever_is_in_use()
    {
        using var game = HeadlessGame.Open();
        BraskCore.IsDeviceTV = true;
        Game.GameController!.Control = GamepadController.ControlType.SWIPE;
        Assert.Equal([EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.KEYBOARD, EBraskInputProviderType.GAMEPAD],
            BraskInput.UI.Providers.Select(provider => ((IBraskInputProvider)provider).DeviceType));
    }
}
