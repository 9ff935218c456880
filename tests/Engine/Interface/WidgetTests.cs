/*
 * Plays with the widgets as a player would and checks what they then hold, show or report. The
 * tests feed pointer, keys and text into the stage's world, whose frames pass them on through the
 * event system to the widgets. Input only has an effect once a frame has run, so the stage's
 * helpers run frames themselves, while whatever a test feeds directly needs a frame of its own.
 * Some tests run many frames to let a movement come to rest. The visit to the world lasts as long
 * as the test, because elements are made within it.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class WidgetTests
{
    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var group = stage.Canvas.Owner.Add<ToggleGroup>();
        var first = stage.Add<Toggle>("First", 200, 200);
        var second = stage.Add<Toggle>("Second", 400, 200);
        first.Group = group;
        second.Group = group;
        // This comes before the listeners are added, so the diary holds only what the clicks
        // cause.
        first.IsOn = true;
        var diary = new List<string>();
        first.Changed += isOn => diary.Add($"first {isOn}");
        second.Changed += isOn => diary.Add($"second {isOn}");
        stage.Click(400, 200);
        // The toggle that gives way reports before the one that takes its place, so a listener
        // never hears of two that are on.
        Assert.Equal(["first False", "second True"], diary);
        // A second click on the toggle that is on changes nothing as long as the group insists on
        // one.
        stage.Click(400, 200);
        Assert.True(second.IsOn);
        group.AllowsNone = true;
        stage.Click(400, 200);
        Assert.True(!second.IsOn && group.On == null);
    }

    [Fact]
    public void A_slider_follows_the_pointer_from_the_first_touch_and_keys()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var slider = stage.Add<Slider>("Slider", 200, 200);     // its way is 100 long, from 150 to 250
        slider.Min = 10;
        slider.Max = 30;
        stage.Press(170, 200);
        // The press alone sets the value, without a release: 170 is 0.2 of the way, and 10 + 0.2 *
        // 20 = 14.
        Assert.Equal(14, slider.Value, 3);
        stage.MoveTo(173, 900);
        // A drag goes on far above the slider, and only the way across counts: 0.23 of 20 is 4.6.
        Assert.Equal(14.6f, slider.Value, 3);
        stage.MoveTo(999, 200);
        stage.Release();
        // A pointer beyond the end gives the greatest value and no more.
        Assert.Equal((30, 1), (slider.Value, slider.Share));
        stage.Tap(Key.Left);
        // A key moves the value by a tenth of the range, here 2.
        Assert.Equal(28, slider.Value, 3);
        slider.HasWholeNumbers = true;
        slider.Value = 11.4f;
        Assert.Equal(11, slider.Value);
    }

    [Fact]
    public void A_text_field_takes_letters_and_keeps_the_keyboard_from_the_game()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var input = stage.World.Input;
        string ended = "";
        var field = stage.Add<TextField>("Field", 200, 200);
        field.Ended += text => ended += text + ";";
        field.Limit = 4;
        stage.Click(200, 200);
        stage.World.Frame();
        input.FeedText("Pippo");
        input.Feed(Key.P, true);
        stage.World.Frame();
        // The limit of 4 drops the last letter of "Pippo".
        Assert.Equal("Pipp", field.Text);
        // While the field is being edited, the game mustn't see the key as held, or typing would
        // steer it.
        Assert.False(input.IsHeld(Key.P));

        // The caret goes before the last letter, Backspace takes the one before it and leaves
        // "Pip", and "a" goes in between: "Piap".
        stage.Tap(Key.Left);
        stage.Tap(Key.Backspace);
        input.FeedText("a");
        stage.Tap(Key.Enter);
        Assert.Equal(("Piap", "Piap;"), (field.Text, ended));

        stage.Tap(Key.Enter);                                   // begins to edit again
        input.FeedText("!");
        stage.Tap(Key.Backspace);
        input.Feed(Key.Escape, true);
        stage.World.Frame();
        // Escape brings back the text from before the editing and doesn't raise Ended, so the
        // diary still has one entry.
        Assert.Equal(("Piap", "Piap;", false), (field.Text, ended, field.IsEditing));
        Assert.False(input.WentDown(Key.Escape));               // the Escape that has ended the editing does nothing else
        // The key has to come up and go down anew before the game hears of it again.
        input.Feed(Key.Escape, false);
        stage.World.Frame();
        stage.World.Frame();
        input.Feed(Key.Escape, true);
        stage.World.Frame();
        Assert.True(input.WentDown(Key.Escape));

        stage.World.Screen.Copy(" T\nutti");                    // it fills the line: what was there goes
        // The space and the line break aren't ASCII letters, so "Tutti" remains of the clipboard,
        // and the limit cuts it to "Tutt".
        field.Accepts = char.IsAsciiLetter;
        field.Begin();
        stage.World.Frame();
        input.Feed(Key.LeftControl, true);
        stage.Tap(Key.V);
        input.Feed(Key.LeftControl, false);
        stage.Tap(Key.Enter);
        Assert.Equal("Tutt", field.Text);

        foreach (var way in (Key[])[Key.Down, Key.PadUp])      // leaves the field
        {
            field.Begin();
            stage.World.Frame();
            stage.Tap(way);
            Assert.False(field.IsEditing);
        }
    }

    /// <summary>"^V" is Control and V, "+" is Shift, "@" is Command. The clipboard contains " ab 12\n".</summary>
    [Theory]
    [InlineData("^V", "one two ab 12")]
    [InlineData("+Insert", "one two ab 12")]
    [InlineData("@V", "one two ab 12")]
    [InlineData("^A ^V", " ab 12")]
    [InlineData("^A ^C Home ^V", "one twoone two")]
    [InlineData("^A ^X End ^V ^V", "one twoone two")]
    [InlineData("^Left ^V", "one  ab 12two")]
    [InlineData("^Left ^Left ^Delete", "two")]
    [InlineData("^Backspace", "one ")]
    [InlineData("+^Left +Delete Home ^V", "twoone ")]
    [InlineData("+Home Left Delete", "ne two")]
    [InlineData("Home +Right +Right Right Backspace", "oe two")]
    public void A_field_knows_what_every_desktop_field_does(string keys, string expected)
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        // The pasted text keeps its leading space but loses the line break, as the field has a
        // single line.
        stage.World.Screen.Copy(" ab 12\n");
        var field = stage.Add<TextField>("Field", 200, 200);
        field.Text = "one two";
        // Editing begins with the caret at the end and nothing selected, which is why a plain
        // paste is added to the text.
        field.Begin();
        stage.World.Frame();
        foreach (string key in keys.Split(' '))
        {
            // The leading signs become held keys and the rest is the name of a key: "+^Left" holds
            // Shift and Control and taps Left.
            var held = key.TakeWhile(letter => "^+@".Contains(letter))
                .Select(letter => letter switch { '^' => Key.LeftControl, '+' => Key.RightShift, _ => Key.LeftSuper }).ToArray();
            foreach (var one in held) stage.World.Input.Feed(one, true);
            stage.Tap(Enum.Parse<Key>(key[held.Length..]));
            foreach (var one in held) stage.World.Input.Feed(one, false);
            // The released keys need a frame of their own, so that they don't count for the next
            // stroke.
            stage.World.Frame();
        }
        // Without Shift, an arrow drops the selection and goes to its edge: after Home and two
        // times Shift and Right, "on" is selected, Right puts the caret behind it, and Backspace
        // removes only the "n".
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_list_is_dragged_through_its_buttons_glides_on_and_springs_back()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var list = Interface.New<Picture>("List").In(stage.Canvas).At(Corner.BottomLeft, 100, 100, 200, 300).Owner.Add<ScrollView>();
        list.Content = Interface.New<Box>("Content").In(list).At(Corner.TopLeft, 0, 0, 200, 900);
        int clicks = 0;
        var button = Interface.New<Picture>("Row").In(list.Content).At(Corner.TopLeft, 0, 0, 200, 900).Owner.Add<Button>();
        button.Clicked += () => clicks++;
        // 1 is the top of the content and 0 its end. The content is 900 high and the view 300, so
        // the whole way is 600.
        Assert.Equal(1, list.VerticalPosition);

        stage.Press(200, 150);
        for (int y = 150; y <= 270; y += 20) stage.MoveTo(200, y);
        // The pointer goes 120 up but the list only 110, since the first 10 pass before the drag
        // takes hold.
        Assert.Equal(1 - 110 / 600f, list.VerticalPosition, 2);
        stage.Release();
        float released = list.VerticalPosition;
        for (int frame = 0; frame < 300; frame++) stage.World.Frame();
        Assert.True(list.VerticalPosition < released - 0.05f);
        // The button under the pointer must not take the end of the drag for a click, and the
        // gliding has to stop completely instead of fading for ever.
        Assert.Equal((0, Vector2.Zero), (clicks, list.Velocity));

        list.VerticalPosition = 0;
        stage.Press(200, 110);
        stage.MoveTo(200, 390);
        // The pointer's 280 units would be 280 / 600 = 0.47 if the list followed it fully.
        Assert.InRange(list.VerticalPosition, -0.3f, -0.05f);   // pulled beyond its end, but less far than the pointer
        stage.Release();
        for (int frame = 0; frame < 60; frame++) stage.World.Frame();
        Assert.Equal(0, list.VerticalPosition, 3);

        // A speed that isn't a number must not get into the position, from which it would never go
        // away.
        list.Velocity = new Vector2(float.NaN, 0);
        stage.World.Frame();
        Assert.Equal(0, list.VerticalPosition, 3);
        stage.World.Input.FeedScroll(1);
        stage.World.Frame();
        // One notch of the wheel moves the content by 80 units, here back towards the top.
        Assert.Equal(80 / 600f, list.VerticalPosition, 3);
    }

    [Fact]
    public void A_list_shows_the_whole_row_of_what_the_keys_select()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var list = Interface.New<Picture>("List").In(stage.Canvas).At(Corner.BottomLeft, 100, 100, 200, 300).Owner.Add<ScrollView>();
        list.FollowsSelection = true;
        list.Content = Interface.New<Box>("Content").In(list).At(Corner.TopLeft, 0, 0, 200, 900);
        var buttons = new Button[9];
        for (int i = 0; i < buttons.Length; i++)
        {
            var row = Interface.New<Picture>($"Row {i}").In(list.Content).At(Corner.TopLeft, 0, i * 100, 200, 100);
            buttons[i] = Interface.New<Button>($"Buy {i}").In(row).At(Corner.Middle, 0, 0, 50, 20);
        }
        stage.Events.FirstSelected = buttons[0].Owner;
        // The first press only selects the first button, so five presses end at the one with index
        // 4.
        for (int presses = 0; presses < 5; presses++) stage.Tap(Key.Down);
        for (int frame = 0; frame < 40; frame++) stage.World.Frame();
        Assert.Same(buttons[4].Owner, stage.Events.Selected);
        // Row 4 ends 500 below the top of the content, so 500 - 300 = 200 are scrolled away. The
        // button itself ends at 460 and would need only 160.
        Assert.Equal(200, list.Content.AreaOnCanvas.Max.Y - list.Box.AreaOnCanvas.Max.Y, 2);     // shows rows 2, 3 and 4
    }

    [Fact]
    public void Stacks_arrange_what_is_active_and_say_when_they_have_finished()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var rows = Interface.New<Stack>("Rows").In(stage.Canvas).At(Corner.TopLeft, 0, 0, 200, 0);
        rows.Gap = 10;
        rows.Padding = 5;
        rows.FitsContent = true;
        rows.AlignAcross = Align.Fill;
        var first = Interface.New<Box>("First").In(rows).Size(50, 40);
        var tall = Interface.New<Stack>("Tall").In(rows).Size(0, 0);
        tall.FitsContent = true;
        tall.AlignAcross = Align.Start;
        for (int i = 0; i < 2; i++) Interface.New<Box>($"Row {i}").In(tall).Size(20, 30);
        var listener = stage.Canvas.Owner.Add<LayoutListener>();
        stage.World.Frame();
        Assert.Equal(5 + 40 + 10 + 60 + 5, rows.Box.Size.Y);    // the inner stack's height, found first, decides over the outer one's
        // Filling across leaves out the padding on both sides: 200 - 2 * 5. The box's own width of
        // 50 doesn't count.
        Assert.Equal(190, first.Size.X);
        // The inner stack begins 5 + 40 + 10 = 55 below the top, and its second row ends 60
        // further down. The canvas is 720 high and counts from below.
        Assert.Equal(new Vector2(5, 720 - 55 - 60), tall.Owner.Children[1].Require<Box>().AreaOnCanvas.Min);
        // Two stacks were arranged, one within the other, but the end is reported once.
        Assert.Equal(1, listener.Times);

        stage.World.Frame();
        // A frame in which nothing changes arranges nothing and so reports nothing.
        Assert.Equal(1, listener.Times);
        first.Owner.SetActive(false);
        stage.World.Frame();
        // An inactive child takes its gap with it: 5 + 60 + 5 = 70.
        Assert.Equal((70, 2), (rows.Box.Size.Y, listener.Times));
    }

    /// <summary>
    /// Counts how often the canvas reports a finished layout.
    /// </summary>
    private sealed class LayoutListener : Component, ILayoutHandler
    {
        public int Times;

        public void OnLayoutFinished() => Times++;
    }
}
