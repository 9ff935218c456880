/*
 * Tests the heart of the engine: a World with its objects, components, routines, scenes, input and
 * clock. The tests build a small world, drive it by calling Frame and compare what the components
 * at the end of the class have counted or written down. No real time passes, since a frame stands
 * for 1/30 s and a physics step for 1/50 s. Many tests also enter the world first and leave it
 * again at their end.
 */
using System.Collections;
using System.Globalization;

namespace Engine.Tests;

public sealed class WorldTests
{
    /// <summary>
    /// Without a list, log lines are dropped.
    /// </summary>
    private static World NewWorld(List<string>? log = null) =>
        new(new WorldSetup { Log = (_, text) => log?.Add(text) });

    [Fact]
    public void Callbacks_come_in_the_order_of_their_frame_and_of_the_components()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        // The world holds one list of this kind, and Diarist.Note fetches the same one.
        var diary = world.Own<List<string>>();
        // Late is added first on purpose. Early still comes first because of its Order, so the
        // callbacks can't run before both have been added.
        world.Create("Both", owner =>
        {
            owner.Add<Late>();
            owner.Add<Early>();
        });
        Assert.Equal(["Early created", "Early enabled", "Late created", "Late enabled"], diary);

        // Leaves only what the frame itself adds. One frame of 1/30 s has room for a single step
        // of 1/50 s.
        diary.Clear();
        world.Frame();
        Assert.Equal(["Early started", "Late started", "Early step", "Late step", "Early frame", "Late frame"], diary);
    }

    [Fact]
    public void An_hour_of_frames_holds_exactly_five_steps_in_three()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var counter = world.Create("Counter").Add<Counter>();
        for (int frame = 0; frame < 30 * 3600; frame++) world.Frame();
        // 108,000 frames make 180,000 steps. Not one may be lost or gained through rounding as the
        // time adds up.
        Assert.Equal(30 * 3600 * 5 / 3, counter.Steps);
    }

    [Fact]
    public void During_an_interlude_all_else_stands_still()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var game = world.Create("Game").Add<Counter>();
        var routine = game.Run(Pause());
        // What hangs below this object goes on during the interlude, and all other objects stop.
        var interlude = world.Create("Interlude");
        var part = world.Create("Part", interlude).Add<Counter>();
        for (int frame = 0; frame < 3; frame++) world.Frame();
        world.Interlude = interlude;
        for (int frame = 0; frame < 30; frame++) world.Frame();
        // Three frames have made five steps before the interlude, and "Part" alone got the 30
        // more. The routine would be over if its half second had run on during that second.
        Assert.Equal((3, 5, 33, false), (game.Frames, game.Steps, part.Frames, routine.IsOver));
        interlude.Destroy();
        for (int frame = 0; frame < 3; frame++) world.Frame();
        // The game goes on where it stood: six frames, ten steps, and 0.2 of the routine's 0.5
        // seconds.
        Assert.Equal((6, 10, false), (game.Frames, game.Steps, routine.IsOver));

        static IEnumerator Pause() { yield return Wait.Seconds(0.5); }
    }

    [Fact]
    public void An_error_ends_its_callback_alone()
    {
        var log = new List<string>();
        using var world = NewWorld(log);
        using var visit = world.Enter();
        world.Create("Faulty").Add<Faulty>();
        var counter = world.Create("Counter").Add<Counter>();
        world.Frame();
        world.Frame();
        // Faulty throws in both frames, which gives two log lines. Its error neither keeps Counter
        // from its turn nor takes Faulty out of later frames.
        Assert.Equal(2, counter.Frames);
        Assert.Equal(2, log.Count);
        Assert.Contains("Faulty", log[0]);
    }

    [Fact]
    public void The_destroyed_read_as_none_and_are_found_by_nobody()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var parent = world.Create("Parent");
        var counter = world.Create("Child", parent).Add<Counter>();
        Assert.Same(counter, world.Find<Counter>());
        // Takes the child along at once, without waiting for a frame. The variable still refers to
        // the object, so IsAlive has to tell that it is gone.
        parent.Destroy();
        Assert.False(counter.IsAlive());
        Assert.Null(world.Find<Counter>());
        Assert.Null(world.FindObject("Child", withInactive: true));
    }

    [Fact]
    public void A_routine_waits_for_frames_time_and_inner_steps_and_stops_with_its_object()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var diary = new List<string>();
        var host = world.Create("Host").Add<Counter>();
        host.Run(Steps());
        // Run goes on to the first yield before it returns.
        Assert.Equal(["at once"], diary);
        for (int frame = 0; frame < 4; frame++) world.Frame();
        // Inner starts in the same frame in which it is yielded. Its 0.1 seconds are three frames,
        // so it ends in frame 4, and the outer routine goes on in that frame too.
        Assert.Equal(["at once", "frame 1", "inner, frame 1", "frame 4"], diary);
        // Switching the object off ends the routine for good, and switching it on again doesn't
        // revive it. Nine frames would be more than enough for the 0.2 seconds that were left.
        host.Owner.SetActive(false);
        host.Owner.SetActive(true);
        for (int frame = 0; frame < 9; frame++) world.Frame();
        Assert.Equal(4, diary.Count);

        IEnumerator Steps()
        {
            diary.Add("at once");
            yield return null;
            diary.Add($"frame {world.Time.Frame}");
            yield return Inner();
            diary.Add($"frame {world.Time.Frame}");
            yield return Wait.Seconds(0.2);
            diary.Add("never");
        }

        IEnumerator Inner()
        {
            diary.Add($"inner, frame {world.Time.Frame}");
            yield return Wait.Seconds(0.1);
        }
    }

    [Theory]
    [InlineData("its owner goes")]
    [InlineData("it stops itself")]
    [InlineData("it breaks")]
    [InlineData("what it waits for breaks")]
    public void A_routine_that_is_stopped_lets_go_of_what_it_holds(string end)
    {
        using var world = NewWorld([]);
        using var visit = world.Enter();
        var diary = new List<string>();
        var host = world.Create("Host").Add<Counter>();
        host.Run(Outer());
        world.Frame();
        world.Frame();
        if (end == "its owner goes") host.Destroy();
        // The finally blocks must run from the inside out, whichever way the routine ends.
        Assert.Equal(["inner", "outer"], diary);

        IEnumerator Outer()
        {
            try { yield return Inner(); }
            finally { diary.Add("outer"); }
        }

        IEnumerator Inner()
        {
            try
            {
                yield return null;
                // The routine is still running when it stops itself, so control returns here and
                // goes on to the next yield. Its finally blocks have to run after that.
                if (end == "it stops itself") host.StopRoutines();
                if (end == "it breaks") throw new InvalidOperationException();
                // Never comes true, so no case can reach its end in the normal way; in one case
                // the condition itself throws.
                yield return Wait.Until(() => end == "what it waits for breaks" ? throw new InvalidOperationException() : false);
            }
            finally { diary.Add("inner"); }
        }
    }

    [Fact]
    public void A_routine_that_a_frame_starts_goes_on_in_the_next()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var starter = world.Create("Starter").Add<Starter>();
        for (int frame = 0; frame < 3; frame++) world.Frame();
        // A yield of null goes on in the next frame, even if the routine was started in the middle
        // of one, and FrameEnd later in the same frame.
        Assert.Equal(["1 begins", "2 goes on", "2 ends", "3 goes on"], starter.Diary);
    }

    [Fact]
    public void A_pause_holds_physics_and_game_time_but_not_the_menus()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        var counter = world.Create("Counter").Add<Counter>();
        world.Time.Scale = 0;
        for (int frame = 0; frame < 30; frame++) world.Frame();
        Assert.Equal((0, 30), (counter.Steps, counter.Frames));
        // Thirty frames are one second of real time. It is rounded because it adds up from
        // fractions.
        Assert.Equal((0, 1), (world.Time.Now, Math.Round(world.Time.RealNow, 5)));
    }

    [Fact]
    public void A_scene_takes_the_place_of_all_that_is_not_kept()
    {
        using var world = NewWorld();
        using var visit = world.Enter();
        world.Create("Old");
        world.Create("Kept").IsKept = true;
        world.Scenes.Add("Hills", into => into.Create("Hill"));
        var loading = world.Scenes.Load("Hills");
        // Load only asks for the scene, and the change happens in the next frame.
        Assert.False(loading.IsOver);
        world.Frame();
        Assert.True(loading.IsOver);
        // "Old" is gone, and what is kept comes before what the scene creates.
        Assert.Equal(["Kept", "Hill"], world.Roots.Select(root => root.Name));
    }

    [Fact]
    public void A_scene_that_lacks_what_nobody_can_play_without_ends_the_game_and_any_other_mistake_only_the_scene()
    {
        using var world = NewWorld();
        string? failure = null;
        world.Failed += told => failure = told;
        world.Scenes.Add("Torn", _ => throw new InvalidOperationException("Torn"));
        // The missing file is wrapped in another exception, so the inner one must be looked at to
        // tell this mistake from the one above.
        world.Scenes.Add("Mute", _ => throw new InvalidOperationException("No letters", new MissingFileException("letters.ttf")));
        world.Scenes.Load("Torn");
        world.Frame();
        Assert.Contains("Torn", failure, StringComparison.Ordinal);
        world.Scenes.Load("Mute");
        // This time the error leaves Frame itself, while the torn scene was merely told through
        // Failed.
        Assert.ThrowsAny<Exception>(world.Frame);
    }

    [Fact]
    public void A_tap_between_two_frames_is_held_for_one()
    {
        using var world = NewWorld();
        // Both changes arrive before the frame. Taking just the last state would lose the tap, so
        // the release has to wait for the frame after.
        world.Input.Feed(Key.Space, true);
        world.Input.Feed(Key.Space, false);
        world.Frame();
        Assert.True(world.Input.IsHeld(Key.Space) && world.Input.WentDown(Key.Space));
        world.Frame();
        Assert.True(!world.Input.IsHeld(Key.Space) && world.Input.WentUp(Key.Space));
    }

    [Fact]
    public void A_pose_is_found_through_turned_and_scaled_parents()
    {
        using var world = NewWorld();
        var parent = world.Create("Parent");
        parent.LocalPose = Pose.At(10, 5, 0, degrees: 90) with { Scale = new(2, 2, 2) };
        var child = world.Create("Child", parent);
        child.LocalPosition = new(1, 0, 0);
        // Scale comes first, then the turn, then the position: (1, 0, 0) becomes (2, 0, 0), then
        // (0, 2, 0), then (10, 7, 0).
        Assert.Equal(0, (child.Position - new System.Numerics.Vector3(10, 7, 0)).Length(), 4);
        child.Position = new(10, 9, 0);
        // The way back: (0, 4, 0) from the parent is turned to (4, 0, 0) and halved to (2, 0, 0).
        Assert.Equal(0, (child.LocalPosition - new System.Numerics.Vector3(2, 0, 0)).Length(), 4);
        parent.LocalPosition = new(0, 0, 0);
        // The child keeps its local position, so its place in the world moves along with the
        // parent.
        Assert.Equal(0, (child.Position - new System.Numerics.Vector3(0, 4, 0)).Length(), 4);
    }

    /// <summary>
    /// German writes a comma in 1234.5, and the Thai calendar counts 2016 as 2559.
    /// </summary>
    [Theory]
    [InlineData("de-DE")]
    [InlineData("th-TH")]
    public void Numbers_and_dates_are_written_the_same_on_every_machine(string machine)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(machine);
        using (var world = NewWorld())
        using (world.Enter())
        {
            world.Frame();
            Assert.Equal("1234.5 2016-12-23", $"{1234.5} {new DateTime(2016, 12, 23):yyyy-MM-dd}");
        }
        // Leaving the world has to give the thread its own culture back.
        Assert.Equal(machine, CultureInfo.CurrentCulture.Name);
        CultureInfo.CurrentCulture = before;
    }

    /// <summary>
    /// Notes each callback under the name of the derived class, so that Early and Late need no code
    /// of their own.
    /// </summary>
    private abstract class Diarist : Component
    {
        protected override void OnCreated() => Note("created");
        protected override void OnEnabled() => Note("enabled");
        protected override void OnStarted() => Note("started");
        protected override void OnPhysicsStep(float seconds) => Note("step");
        protected override void OnFrame() => Note("frame");

        private void Note(string what) => World.Own<List<string>>().Add($"{GetType().Name} {what}");
    }

    /// <summary>
    /// Lower numbers come first, and Late has no number of its own.
    /// </summary>
    [Order(-5)]
    private sealed class Early : Diarist;

    private sealed class Late : Diarist;

    private sealed class Counter : Component
    {
        public int Steps, Frames;

        protected override void OnPhysicsStep(float seconds) => Steps++;
        protected override void OnFrame() => Frames++;
    }

    private sealed class Starter : Component
    {
        public List<string> Diary { get; } = [];

        protected override void OnFrame()
        {
            // Run writes the first entry before it returns, so the routine is started in the first
            // frame and never again.
            if (Diary.Count == 0) Run(Steps());
        }

        private IEnumerator Steps()
        {
            Diary.Add($"{Time.Frame} begins");
            yield return null;
            Diary.Add($"{Time.Frame} goes on");
            yield return Wait.FrameEnd;
            Diary.Add($"{Time.Frame} ends");
            yield return null;
            Diary.Add($"{Time.Frame} goes on");
        }
    }

    private sealed class Faulty : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("Faulty on purpose");
    }
}
