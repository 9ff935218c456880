/*
 * Checks how pointer, keys and stick turn into clicks, moves of the selection and states of
 * elements. Each test enters the world of a Stage, adds elements to its canvas, and sends input
 * through the stage or straight into World.Input; in the second case it also runs the frames
 * itself. Results are read from counters in handlers, from State and from the selection of the
 * event system. MoveCounter stands in for a button where the moves that reach an element must be
 * counted.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class EventTests
{
    [Fact]
    public void A_click_needs_press_and_release_on_the_same_usable_element()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        int clicks = 0;
        var button = stage.Add<Button>("Button", 200, 200);
        button.Clicked += () => clicks++;
        stage.Click(200, 200);
        Assert.Equal(1, clicks);

        // First a press on the button with the release elsewhere, then the other way round.
        // Neither may add a click, so the count stays at 1.
        stage.Press(200, 200);
        Assert.Equal(SelectableState.Pressed, button.State);
        stage.MoveTo(500, 500);
        stage.Release();
        stage.Press(500, 500);
        stage.MoveTo(200, 200);
        stage.Release();
        Assert.Equal(1, clicks);

        button.IsInteractable = false;
        stage.Click(200, 200);
        Assert.Equal((1, SelectableState.Disabled), (clicks, button.State));
    }

    [Fact]
    public void Whatever_hides_or_covers_an_element_stops_hits()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        int clicks = 0;
        var screen = Interface.New<Canvas>("Screen").In(stage.Canvas).Fill();
        var group = screen.Owner.Add<Group>();
        var button = stage.Add<Button>("Button", 200, 200).In(screen);
        button.Clicked += () => clicks++;
        // Gives only the clicks that this one click adds, so each step below can be judged without
        // the steps before it.
        int Click()
        {
            int before = clicks;
            stage.Click(200, 200);
            return clicks - before;
        }

        Assert.Equal(1, Click());
        screen.IsEnabled = false;
        Assert.Equal(0, Click());
        // A canvas that is switched off hides its elements but doesn't stop them.
        Assert.True(button.IsRunning);
        screen.IsEnabled = true;

        group.BlocksPointer = false;
        Assert.Equal(0, Click());
        group.BlocksPointer = true;
        // The button's own IsInteractable stays untouched: the group alone has to make it show as
        // disabled.
        group.IsInteractable = false;
        Assert.Equal((0, SelectableState.Disabled), (Click(), button.State));
        group.IsInteractable = true;

        var clip = Interface.New<Clip>("Clip").In(screen).At(Corner.TopLeft, 0, 0, 50, 50);
        // The button keeps its place at 200, 200, outside the 50 x 50 of the clip, so the new
        // parent is all that can stop the click.
        button.Owner.SetParent(clip.Owner, keepPlaceInWorld: true);
        Assert.Equal(0, Click());
        button.Owner.SetParent(screen.Owner, keepPlaceInWorld: true);
        Assert.Equal(1, Click());

        var popup = Interface.New<Canvas>("Popup");
        popup.Order = -1;                                       // below the screen, although it was created later
        var shield = Interface.New<Picture>("Shield").In(popup).Fill();
        Assert.Equal(1, Click());
        popup.Order = 6;
        Assert.Equal(0, Click());
        var hits = new List<Graphic>();
        // Hits are listed from front to back. The button is still among them, though the click
        // goes only to the shield before it.
        stage.Events.FindHits(new Vector2(200, 200), hits);
        Assert.Equal(["Shield", "Button"], hits.Select(hit => hit.Owner.Name));
        shield.Owner.Destroy();
        Assert.Equal(1, Click());
    }

    [Fact]
    public void Keys_move_the_selection_and_press_what_is_selected()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        string clicked = "";
        var left = stage.Add<Button>("Left", 200, 200);
        var hidden = stage.Add<Button>("Hidden", 400, 200);
        var right = stage.Add<Button>("Right", 600, 210);
        var above = stage.Add<Button>("Above", 390, 600);
        foreach (var button in (Button[])[left, hidden, right, above]) button.Clicked += () => clicked += button.Owner.Name + " ";
        // It lies between Left and Right, so the selection has to pass over it.
        hidden.Owner.SetActive(false);
        stage.Events.FirstSelected = left.Owner;

        stage.Tap(Key.Right);                                   // if nothing is selected, a direction selects the first element
        Assert.Equal((left.Owner, SelectableState.Highlighted), (stage.Events.Selected, left.State));
        // Goes from Left to Right, which PadA presses, then up to Above, which Enter presses. That
        // gives the two names in this order.
        stage.Tap(Key.Right);
        stage.Tap(Key.PadA);
        stage.Tap(Key.Up);
        stage.Tap(Key.Enter);
        Assert.Equal("Right Above ", clicked);

        above.Navigation = new Navigation(NavigationMode.Explicit, Left: left, Down: hidden);
        stage.Tap(Key.Down);
        Assert.Same(above.Owner, stage.Events.Selected);        // links to elements that can't be used are ignored
        // With explicit links the place doesn't matter: Left lies 400 lower than Above, and is
        // still reached by this key.
        stage.Tap(Key.Left);
        Assert.Same(left.Owner, stage.Events.Selected);

        // From here on, neither may the selection move nor Enter add a name.
        stage.Events.SendsNavigation = false;
        stage.Tap(Key.Right);
        stage.Tap(Key.Enter);
        Assert.Equal((left.Owner, "Right Above "), (stage.Events.Selected, clicked));
        stage.MoveTo(900, 600);
        Assert.Equal(SelectableState.Normal, left.State);       // no mark is needed with a pointer
    }

    [Fact]
    public void A_stick_moves_the_selection_as_soon_as_it_points_somewhere_and_again_after_a_while()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var buttons = Enumerable.Range(0, 4).Select(i => stage.Add<Button>($"{i}", 200 * (i + 1), 200).Owner).ToList();
        stage.Events.Select(buttons[0]);
        var way = new List<int>();
        foreach (float tilt in (float[])[0, 0.4f, 1, 0, 0, 0.5f, 1])
        {
            stage.World.Input.FeedPad(PadAxis.LeftX, tilt);
            stage.World.Frame();
            way.Add(buttons.IndexOf(stage.Events.Selected!));
        }
        // Tilts of 0.4 and 0.5 are too small to move anything. Each full tilt moves by one at
        // once, the second because the stick was back at 0 in between.
        Assert.Equal([0, 0, 1, 1, 1, 1, 2], way);
        // The stick is still fully tilted. Nothing may happen in 14 further frames, but the next
        // move must have come after 18.
        for (int i = 0; i < 14; i++) stage.World.Frame();
        Assert.Same(buttons[2], stage.Events.Selected);
        for (int i = 0; i < 4; i++) stage.World.Frame();
        Assert.Same(buttons[3], stage.Events.Selected);
    }

    [Fact]
    public void Keys_reach_what_lies_on_another_canvas_until_something_covers_it()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var below = stage.Add<Button>("Below", 200, 200);
        var bar = Interface.New<Canvas>("Bar");
        bar.Order = 5;
        // The button goes on the owner of the picture, which gives it an area. It lies straight
        // above Below but on another canvas.
        var above = Interface.New<Picture>("Above").In(bar).At(Corner.BottomLeft, 150, 600, 100, 50).Owner.Add<Button>();
        below.Select();
        stage.Tap(Key.Up);
        Assert.Same(above.Owner, stage.Events.Selected);

        var popup = Interface.New<Canvas>("Popup");
        // Higher than the 5 of the bar, so the shade covers Above as well, and the selection has
        // to stay.
        popup.Order = 6;
        Interface.New<Picture>("Shade").In(popup).Fill();
        below.Select();
        stage.Tap(Key.Up);
        Assert.Same(below.Owner, stage.Events.Selected);

        // The shade ends at the edge of the window, but elements beyond it can't be reached from the popup either.
        var inside = Interface.New<Picture>("Inside").In(popup).At(Corner.BottomLeft, 600, 300, 100, 50).Owner.Add<Button>();
        // Its height of 325 is that of the middle of Inside, 300 + 50 / 2, so nothing but the
        // popup keeps the key from reaching it.
        stage.Add<Button>("Beside", Canvas.ReferenceSize.X + 30, 325);
        inside.Select();
        stage.Tap(Key.Right);
        Assert.Same(inside.Owner, stage.Events.Selected);
    }

    [Fact]
    public void A_held_direction_repeats_after_half_a_second_ten_times_a_second()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var counter = stage.Add<MoveCounter>("Counter", 200, 200);
        stage.Events.Select(counter.Owner);
        // The key is never released, so a single feed holds it down for all 30 frames.
        stage.World.Input.Feed(Key.Right, true);
        var moves = new List<int>();
        for (int frame = 0; frame < 30; frame++)
        {
            stage.World.Frame();
            if (counter.TakeMoves() > 0) moves.Add(frame);
        }
        Assert.Equal(0, moves[0]);
        Assert.InRange(moves[1], 15, 16);
        // Pairs each move from the third on with the one before it, which leaves out the long
        // first wait. At 30 frames a second, a tenth of a second is 3 frames.
        Assert.All(moves.Skip(2).Zip(moves.Skip(1), (later, earlier) => later - earlier), gap => Assert.InRange(gap, 3, 4));
    }

    [Fact]
    public void Without_its_event_system_nothing_is_selected_and_it_starts_again_with_the_first()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        var first = stage.Add<Button>("First", 200, 200);
        var second = stage.Add<Button>("Second", 400, 200);
        stage.Events.FirstSelected = first.Owner;
        // With the second selected at first, the first can only be selected below through
        // FirstSelected, not because the old selection was remembered.
        second.Select();
        stage.Events.Owner.SetActive(false);
        Assert.Null(EventSystem.Current);
        stage.Events.Owner.SetActive(true);
        Assert.Same(first.Owner, EventSystem.Current!.Selected);
        first.Owner.Destroy();
        Assert.Null(EventSystem.Current.Selected);
    }

    [Fact]
    public void An_error_in_a_handler_stops_nobody_else()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        int clicks = 0;
        var button = stage.Add<Button>("Button", 200, 200);
        button.Clicked += () => throw new InvalidOperationException("Faulty on purpose");
        // A second button on the same owner gets the same click, so its handler shows whether the
        // error before it was contained.
        var other = button.Owner.Add<Button>();
        other.Clicked += () => clicks++;
        stage.Click(200, 200);
        Assert.Equal(1, clicks);
        Assert.Contains("Faulty on purpose", Assert.Single(stage.Log));
    }

    private sealed class MoveCounter : Component, IMoveHandler
    {
        private int m_moves;

        public void OnMove(MoveEvent move) => m_moves++;

        /// <summary>
        /// Reading also sets the count back to 0, so a call after each frame tells what that frame
        /// alone has sent.
        /// </summary>
        public int TakeMoves()
        {
            int moves = m_moves;
            m_moves = 0;
            return moves;
        }
    }
}
