/*
 * Checks how an Animator plays the states, clips and layers of an AnimationController. Every test
 * enters a World of its own and moves time on by whole frames, mostly with Run. Behaviours and
 * components write what happens to them into the list that world.Own returns, so that the order of
 * events can be compared as well as the pose. A new animator shows time 0 in its first frame, so
 * frame n stands at (n - 1) / 30 s.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>
/// The static controllers serve several animators, so their behaviours are given as functions that
/// make them.
/// </summary>
public sealed class AnimatorTests
{
    // 0.1 s is three frames.
    private static readonly AnimationController s_door = new(
        new AnimationState("Opening", new AnimationClip().Scale("", 2, 0.1f, from: 1)).With(() => new Diarist("Opening")).Then("Open"),
        new AnimationState("Open").With(() => new Diarist("Open")),
        new AnimationState("Closing", new AnimationClip().Scale("", 0, 0.1f)).With(() => new Diarist("Closing")).On("Close").Then("Closed"),
        new AnimationState("Closed"));

    private static readonly AnimationController s_lamp = new(
        new AnimationState("Off").While("IsOn", false),
        new AnimationState("On", new AnimationClip().Lasting(1)).While("IsOn", blendSeconds: 0.1f),
        new AnimationState("Flash", new AnimationClip().Lasting(0.1f)).On("Flash").Then("Off"));

    [Fact]
    public void States_follow_their_ways_and_are_entered_only_by_the_animators_step()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var diary = world.Own<List<string>>();
        var door = Make(world, s_door);
        Assert.Empty(diary);
        // Frame 4 stands at 0.1 s, where Opening ends and Open is entered in the same step.
        Run(world, 4);
        Assert.Equal(["Opening entered", "Opening left", "Open entered"], diary);
        Assert.Equal(2, door.Owner.LocalScale.X, 4);

        diary.Clear();
        door.SetTrigger("Close");
        Assert.Empty(diary);
        // Closing is entered and moved on in the same frame, so two frames make 2/3 of its 0.1 s.
        // Its clip names no start and goes from the present 2 to 0: 2 * (1 - 2/3) = 0.667.
        Run(world, 2);
        Assert.Equal(("Closing", 0.667f), (door.StateName(), MathF.Round(door.NormalisedTime(), 3)));
        Assert.Equal(2 / 3f, door.Owner.LocalScale.X, 2);
        // Closed has no behaviour, so entering it adds nothing to the diary. Its time runs past 1
        // although it has no clip.
        Run(world, 30);
        Assert.Equal(["Open left", "Closing entered", "Closing left"], diary);
        Assert.Equal("Closed", door.StateName());
        Assert.True(door.NormalisedTime() > 1);
    }

    [Theory]
    [InlineData("switched off")]
    [InlineData("destroyed")]
    [InlineData("off and on again")]
    [InlineData("other controller")]
    public void What_a_state_does_on_leaving_may_end_the_animators_life(string how)
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        // In ends in frame 4, and its behaviour acts in the middle of the animator's step. The
        // step must not go on to Next, whose Diarist would write a line.
        var door = Make(world, new AnimationController(
            new AnimationState("In", new AnimationClip().Move("", new(5, 0), 0.1f)).With(() => new Ending(how)).Then("Next"),
            new AnimationState("Next").With(() => new Diarist("Next"))));
        Run(world, 4);
        // After a change of controller, StateName already gives Opening, but the state is entered
        // only in the next step; otherwise its Diarist would have written here.
        Assert.Empty(world.Own<List<string>>());
        Assert.Equal(how != "destroyed", door.IsAlive());
        Assert.Equal(how == "other controller" ? "Opening" : "In", door.StateName());
        // Only the destroyed object keeps the clip's last position; in the other cases it is put
        // back to 0.
        Assert.Equal(how == "destroyed" ? 5 : 0, door.Owner.LocalPosition.X);
        Run(world, 1);
        Assert.Empty(log);
    }

    [Fact]
    public void Switching_the_object_off_puts_back_what_was_moved_and_starts_afresh()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var lamp = Make(world, s_lamp);
        var bulb = world.Create("Bulb", lamp.Owner);
        // Move counts from this place: (7, 0, 0) and (0, 3) make (7, 3, 0).
        bulb.LocalPosition = new(7, 0, 0);
        lamp.Controller = new AnimationController(
            new AnimationState("Still"),
            new AnimationState("Swing", new AnimationClip().Move("Bulb", new(0, 3), 0.1f).Hide("Bulb", at: 0.1f)).On("Swing"));
        lamp.SetTrigger("Swing");
        Run(world, 5);
        Assert.Equal(new Vector3(7, 3, 0), bulb.LocalPosition);
        Assert.False(bulb.IsSwitchedOn);

        // This trigger is still waiting when the object is switched off. No frame runs before the
        // checks, so SetActive itself has to put things back, and the trigger must be forgotten,
        // or Swing would play again.
        lamp.SetTrigger("Swing");
        lamp.Owner.SetActive(false);
        Assert.Equal(new Vector3(7, 0, 0), bulb.LocalPosition);
        Assert.True(bulb.IsSwitchedOn);
        lamp.Owner.SetActive(true);
        Run(world, 2);
        Assert.Equal("Still", lamp.StateName());
    }

    [Fact]
    public void Bools_hold_a_state_triggers_are_used_up_and_both_share_their_names()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var lamp = Make(world, s_lamp);
        Run(world, 1);
        // A trigger and a bool of the same name share one value. While only reads it, so the lamp
        // stays on.
        lamp.SetTrigger("IsOn");
        Assert.True(lamp.GetBool("IsOn"));
        Run(world, 2);
        Assert.Equal(("On", true), (lamp.StateName(), lamp.IsInTransition()));
        Run(world, 2);
        Assert.Equal(("On", false), (lamp.StateName(), lamp.IsInTransition()));
        // Now both Flash and Off could follow. The trigger goes first, and entering Flash uses it
        // up.
        lamp.SetTrigger("Flash");
        lamp.SetBool("IsOn", false);
        Run(world, 1);
        Assert.Equal(("Flash", false), (lamp.StateName(), lamp.GetBool("Flash")));
        // If the reset left the trigger set, Flash could start again instead of giving way to Off.
        lamp.SetTrigger("Flash");
        lamp.ResetTrigger("Flash");
        Run(world, 3);
        Assert.Equal("Off", lamp.StateName());
    }

    [Fact]
    public void A_float_mixes_clips_and_layers_play_side_by_side()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var mixer = Make(world, new AnimationController(
            new AnimationState("Mixed").Blend("Blend",
                (0, new AnimationClip().Scale("", 1, 0)), (0.5f, new AnimationClip().Scale("", 3, 0)), (1, new AnimationClip().Scale("", 9, 0))))
            .Layer(new AnimationState("Static"), new AnimationState("Ready", new AnimationClip().Move("", new(4, 0), 0.1f)))
            .Parameter("Blend", 0.5f));
        Run(world, 1);
        // Between two places the clips are mixed by distance: 0.25 lies halfway between 0 and 0.5
        // and gives (1 + 3) / 2 = 2, and 0.75 gives (3 + 9) / 2 = 6. Beyond the last place, its
        // clip counts alone, so 2 gives 9.
        foreach (var (blend, scale) in new[] { (0.5f, 3f), (0, 1), (0.25f, 2), (0.75f, 6), (2, 9) })
        {
            mixer.SetFloat("Blend", blend);
            Run(world, 1);
            Assert.Equal(scale, mixer.Owner.LocalScale.X, 4);
        }
        // Nothing in the controller leads to Ready, so Play has to. Starting at 1 shows the clip's
        // end, while layer 0 stays in Mixed.
        mixer.Play("Ready", layer: 1, normalisedTime: 1);
        Run(world, 1);
        Assert.Equal(("Mixed", "Ready", 4f), (mixer.StateName(), mixer.StateName(1), mixer.Owner.LocalPosition.X));
    }

    [Fact]
    public void Clips_call_components_each_time_their_moment_passes()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var diary = world.Own<List<string>>();
        var bell = world.Create("Bell");
        bell.Add<Bell>();
        var clapper = world.Create("Clapper", bell).Add<Animator>();
        clapper.Controller = new(new AnimationState("Rings", new AnimationClip()
            .Call<Bell>(0, bell => bell.Ring("ding"))
            .Call<Bell>(0.1f, bell => bell.Ring("dong"))
            .Lasting(0.2f).Looping()));
        // Frame 13 stands at 0.4 s, after two rounds of 0.2 s, so the third ding is just due.
        Run(world, 13);
        Assert.Equal(["ding", "dong", "ding", "dong", "ding"], diary);
        // The next frame shows exactly this time without adding its own length, and still makes
        // the call that is due there.
        clapper.PlaybackTime = 0.1f;
        Run(world, 1);
        Assert.Equal("dong", diary[^1]);
        Assert.Equal(0.1f, clapper.PlaybackTime, 4);
    }

    [Fact]
    public void Menus_move_on_in_a_pause_and_unknown_names_are_reported_once()
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        // Only the toy follows the stopped game time, so it stays in Opening while the menu
        // reaches Open.
        world.Time.Scale = 0;
        var menu = Make(world, s_door);
        var toy = Make(world, s_door);
        toy.UsesGameTime = true;
        // The controller knows neither name. Nine rounds make 18 such calls but one log entry per
        // name, and the menu's state isn't disturbed.
        for (int frame = 0; frame < 9; frame++)
        {
            menu.SetTrigger("Opne");
            menu.Play("Clsoed");
            Run(world, 1);
        }
        Assert.Equal(("Open", "Opening"), (menu.StateName(), toy.StateName()));
        Assert.False(menu.HasParameter("Opne"));
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void What_appears_after_the_animators_step_is_seen_where_it_starts()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // Latecomer sets a scale of 9 after the animator's step. The clip's first scale of 1 must
        // still replace it in the same frame, though the state is entered only in the next.
        world.Create("Late").Add<Latecomer>();
        world.Frame();
        var late = world.FindObject("Thing")!;
        Assert.Equal(1, late.LocalScale.X);
        Assert.Empty(world.Own<List<string>>());
        world.Frame();
        Assert.Equal(["Opening entered"], world.Own<List<string>>());
    }

    [Fact]
    public void Children_follow_one_another()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var row = world.Create("Row");
        for (int i = 0; i < 3; i++) world.Create("Item", row);
        row.Add<Animator>().Controller = new(new AnimationState("In", new AnimationClip().Scale("*", 1, 0.1f, from: 0, gap: 0.1f)));
        // At 0.1 s the first child is done and the second just starts. Frame 10 stands at 0.3 s,
        // where the third is done too.
        Run(world, 4);
        Assert.Equal([1, 0, 0], row.Children.Select(item => MathF.Round(item.LocalScale.X, 2)));
        Run(world, 6);
        Assert.Equal([1, 1, 1], row.Children.Select(item => MathF.Round(item.LocalScale.X, 2)));
    }

    [Fact]
    public void Boxes_pictures_and_groups_can_be_moved_and_a_new_place_given_meanwhile_counts()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var sprite = new Sprite(null!, Vector2.Zero, Vector2.One);
        world.Resources.Add("coin", sprite);
        var canvas = Interface.New<Canvas>("Canvas");
        var picture = Interface.New<Picture>("Coin").In(canvas).At(Corner.TopRight, 10, 10, 50, 50);
        canvas.Owner.Add<Group>();
        canvas.Owner.Add<Animator>().Controller = new(new AnimationState("In", new AnimationClip()
            .Move("Coin", new(0, 0), 0.2f, from: new(100, 0)).Size("Coin", new(70, 50), 0.1f).Fill("Coin", 0.5f, 0.1f)
            .Tint("Coin", Color.Black, 0.1f).Sprite("Coin", "coin", at: 0.1f).Fade("", 0.5f, 0.1f)));
        // Move counts from this place. Halfway through its 0.2 s, the offset has gone from 100 to
        // 50.
        float place = picture.Box.AnchoredPosition.X;
        Run(world, 4);
        Assert.Equal(place + 50, picture.Box.AnchoredPosition.X, 1);
        Assert.Equal((70f, 0.5f, Color.Black, sprite), (picture.Box.Size.X, picture.FillAmount, picture.Tint, picture.Sprite));
        Assert.Equal(0.5f, canvas.Owner.Require<Group>().Alpha);

        // A place set from outside is the new one to count from. The clip ends at offset 0, so
        // exactly this place is left, and switching off keeps it while size and filling go back.
        picture.Box.AnchoredPosition = new(-300, -40);      // as layouts do
        world.Screen.Size = new(1920, 720);
        Run(world, 4);
        Assert.Equal(new Vector2(-300, -40), picture.Box.AnchoredPosition);
        canvas.Owner.SetActive(false);
        Assert.Equal((new Vector2(-300, -40), 50f, 1f), (picture.Box.AnchoredPosition, picture.Box.Size.X, picture.FillAmount));
    }

    [Fact]
    public void Neither_steady_frames_nor_what_appears_again_make_garbage()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        for (int i = 0; i < 50; i++)
            Make(world, new AnimationController(
                new AnimationState("Breathes", new AnimationClip().Scale("", 1.03f, 1.6f, Ease.Wave).Looping()).While("Awake", false)));
        var message = Make(world, new AnimationController(new AnimationState("Appears", new AnimationClip().Scale("", 1, 0.1f, from: 0)))).Owner;
        // A breath takes 1.6 s, or 48 frames, so each animator has looped once before allocations
        // are counted.
        Run(world, 60);
        Assert.Equal(0, Garbage.OfFrames(world, 100));
        Assert.Equal(0, Garbage.Of(() =>
        {
            message.SetActive(false);
            world.Frame();
            message.SetActive(true);
            world.Frame();
        }));
    }

    /// <summary>
    /// The object's name matters: the test with the Latecomer finds it by that.
    /// </summary>
    private static Animator Make(World world, AnimationController controller)
    {
        var animator = world.Create("Thing").Add<Animator>();
        animator.Controller = controller;
        return animator;
    }

    private static void Run(World world, int frames)
    {
        for (int frame = 0; frame < frames; frame++) world.Frame();
    }

    private sealed class Latecomer : Component
    {
        protected override void OnAfterFrame()
        {
            if (World.FindObject("Thing") == null) Make(World, s_door).Owner.LocalScale = new(9, 9, 9);
        }
    }

    private sealed class Bell : Component
    {
        public void Ring(string sound) => World.Own<List<string>>().Add(sound);
    }

    private sealed class Diarist(string state) : StateBehaviour
    {
        public override void OnEnter(Animator animator, int layer) => animator.World.Own<List<string>>().Add($"{state} entered");
        public override void OnExit(Animator animator, int layer) => animator.World.Own<List<string>>().Add($"{state} left");
    }

    /// <summary>
    /// Acts from within OnExit. The last branch serves both "switched off" and "off and on again";
    /// the latter switches on again in the same call.
    /// </summary>
    private sealed class Ending(string how) : StateBehaviour
    {
        public override void OnExit(Animator animator, int layer)
        {
            if (how == "destroyed") animator.Owner.Destroy();
            else if (how == "other controller") animator.Controller = s_door;
            else animator.Owner.SetActive(false);
            if (how == "off and on again") animator.Owner.SetActive(true);
        }
    }
}
