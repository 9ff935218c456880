/*
 * Checks how input providers turn keys, sticks, tilt and the pointer into answers for driving and
 * menus. A test attaches a provider, feeds the world's input and runs a frame, and then asks
 * BraskInput or the provider itself. Without the frame the input that was fed would not have been
 * taken in yet. The providers belong to the current world, so one must be entered before Attach is
 * called.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class BraskInputTests
{
    /// <summary>
    /// Sets the provider up before it is attached, so BraskInput never asks one without its keys or
    /// axes.
    /// </summary>
    private static T Attach<T>(Action<T> configure) where T : BraskInputProvider, new()
    {
        var provider = World.Current.Create(typeof(T).Name).Add<T>();
        configure(provider);
        BraskInput.Get.AttachInputProvider(provider);
        return provider;
    }

    [Fact]
    public void A_question_is_answered_by_whatever_is_attached_and_by_nothing_else()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var keys = Attach<BraskInputProvider_ButtonDragRacer>(keys =>
        {
            keys.AccelerateKeyCode = Key.Right;
            keys.BrakeKeyCode = Key.Left;
        });
        // A provider that is switched off still answers; what counts is whether it is attached.
        keys.IsEnabled = false;
        world.Input.Feed(Key.Right, true);
        world.Frame();
        Assert.Equal((true, false), (BraskInput.DragRacer.IsAcceleratePressed, BraskInput.DragRacer.IsBrakePressed));

        BraskInput.Get.AttachInputProvider(keys);
        // The provider was attached twice, so one detaching still leaves it in place and the
        // second one ends it.
        BraskInput.Get.DetachInputProvider(keys);
        Assert.True(BraskInput.DragRacer.IsAcceleratePressed);
        BraskInput.Get.DetachInputProvider(keys);
        Assert.False(BraskInput.DragRacer.IsAcceleratePressed);
    }

    [Theory]
    [InlineData(0.25f, false, false)]
    [InlineData(0.26f, true, false)]
    [InlineData(-0.26f, false, true)]
    public void Beyond_the_dead_zone_a_stick_and_a_tilted_device_drive(float value, bool accelerates, bool brakes)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Input.AddAxis("Stick", new InputAxis { Stick = PadAxis.LeftX });
        // Both axes read the same stick, so a single value fed below reaches the tilted device and
        // the stick alike.
        world.Input.AddAxis(BraskInputProvider_AccelerometerDragRacer.TiltAxisName, new InputAxis { Stick = PadAxis.LeftX });
        BraskInputProvider_DragRacer[] providers =
        [
            Attach<BraskInputProvider_AccelerometerDragRacer>(_ => { }),
            Attach<BraskInputProvider_AnalogDragRacer>(stick =>
            {
                stick.AccelerateAxisName = "Stick";
                stick.AccelerateAxisPositive = true;
                stick.BrakeAxisName = "Stick";
                // A value equal to the dead zone doesn't count yet: 0.25 does nothing, while 0.26
                // drives. Accelerating reads the positive side of the axis and braking the
                // negative one.
                stick.AxisDeadZone_01 = 0.25f;
            }),
        ];
        world.Input.FeedPad(PadAxis.LeftX, value);
        world.Frame();
        // Asks the providers one by one, as an answer from BraskInput wouldn't show which of the
        // two attached ones gave it.
        Assert.All(providers, provider => Assert.Equal((accelerates, brakes), (provider.IsAcceleratePressed(), provider.IsBrakePressed())));
    }

    [Theory]
    [InlineData(false, -1, true, false)]
    [InlineData(true, -1, false, true)]
    [InlineData(true, 0, true, false)]      // inverting the axis doesn't affect the key
    public void Menus_scroll_by_key_or_axis_and_an_axis_can_be_inverted(bool inverted, float value, bool left, bool right)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Input.AddAxis("Stick", new InputAxis { Stick = PadAxis.LeftX });
        Attach<BraskInputProvider_UI>(ui =>
        {
            ui.AnalogScroll_HorizontalAxisName = "Stick";
            ui.AnalogScroll_MinimumValue = 0.5f;
            // Turns the axis round but not the key: -1 scrolls left, or right when inverted, while
            // the left key scrolls left either way.
            ui.AnalogScroll_InvertHorizontalAxis = inverted;
            ui.ScrollLeftKeyCode = Key.Left;
        });
        world.Input.FeedPad(PadAxis.LeftX, value);
        // The row with the value 0 leaves the stick at rest and tests the key.
        if (value == 0) world.Input.Feed(Key.Left, true);
        world.Frame();
        Assert.Equal((left, right), (BraskInput.UI.IsScrollLeftPressed, BraskInput.UI.IsScrollRightPressed));
    }

    [Theory]
    [InlineData(1100, true, true, false)]
    [InlineData(100, true, false, true)]
    [InlineData(600, true, false, false)]
    [InlineData(1100, false, false, false)]
    public void The_pointer_presses_the_pedal_that_it_is_on(int x, bool isDown, bool accelerates, bool brakes)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var canvas = Interface.New<Canvas>("Canvas");
        var touch = Attach<BraskInputProvider_TouchDragRacer>(_ => { });
        // The first region accelerates and the second brakes. Each is 300 wide in its corner, so
        // 100 is on the brake, 1100 on the gas and 600 between them.
        touch.AssignTouchRegions(
            Interface.New<Box>("Gas").In(canvas).At(Corner.BottomRight, 0, 0, 300, 300),
            Interface.New<Box>("Brake").In(canvas).At(Corner.BottomLeft, 0, 0, 300, 300));
        world.Input.FeedPointer(new(x, 600));
        // The mouse button stands for the finger. Without it the pointer may rest on a pedal and
        // presses nothing.
        if (isDown) world.Input.Feed(Key.MouseLeft, true);
        world.Frame();
        Assert.Equal((accelerates, brakes), (BraskInput.DragRacer.IsAcceleratePressed, BraskInput.DragRacer.IsBrakePressed));
    }
}
