/*
 * Checks that things which act on an event do so once per event and are ready for the next one.
 * The first test leads one animator through four states whose behaviours act at the end of a clip;
 * its steps build on each other, as each starts from the state the last one left. The second asks
 * a grid twice to put its scroll view back. Both use a bare world, which has to be entered before
 * objects are made.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class AnimationBehaviourTests
{
    /// <summary>
    /// The clip is short and loops, so it ends several times during 20 frames. A behaviour that
    /// acted at each of these ends would be noticed.
    /// </summary>
    private static readonly AnimationClip s_tenthOfASecond = new AnimationClip().Lasting(0.1f).Looping();

    [Fact]
    public void What_waits_for_the_end_of_a_state_acts_once_for_each_time_it_is_entered()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var animator = world.Create("Chest").Add<Animator>();
        animator.Controller = new AnimationController(
            new AnimationState("Shakes", s_tenthOfASecond).With(() => new ToggleBoolOnEndBehaviour("Open")).On("Shake"),
            new AnimationState("Opens", s_tenthOfASecond).With(() => new SwitchToAnimationOnEndBehaviour("Rest")).On("OpenIt"),
            new AnimationState("Rests").On("Rest"),
            new AnimationState("Goes", s_tenthOfASecond).With(() => new DisableObjectOnEndBehaviour()).On("Go")).Parameter("Open");
        // No trigger has been set yet: the animator begins in the first state of the list, which
        // turns Open from false to true.
        Run(world, 20);
        Assert.True(animator.GetBool("Open"));
        // Triggering the state that is already running counts as entering it again, so Open is
        // toggled back to false.
        animator.SetTrigger("Shake");
        Run(world, 20);
        Assert.False(animator.GetBool("Open"));

        animator.SetTrigger("OpenIt");
        Run(world, 6);
        Assert.Equal("Rests", animator.StateName());
        animator.SetTrigger("Go");
        Run(world, 6);
        Assert.False(animator.Owner.IsActive);
    }

    [Fact]
    public void A_grid_puts_its_scroll_view_back_once_each_time_it_is_asked()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        ScrollView view = null!;
        UIGrid grid = null!;
        world.Create("Screen", _ =>
        {
            view = Interface.New<ScrollView>("View").Size(100, 100);
            grid = Interface.New<UIGrid>("Grid").In(view).Size(100, 500);
            view.Content = grid.Owner.Require<Box>();
        });
        grid.ParentScrollRectDefaultVerticalNormalizedPosition = 0.25f;
        // In the second round the view has to stay at 1 until it is asked again. That shows that
        // the first request was used up and does not keep pulling the view back to 0.25.
        for (int time = 0; time < 2; time++)
        {
            view.VerticalPosition = 1;
            Run(world, 3);
            Assert.Equal(1, view.VerticalPosition, 3);
            grid.ResetParentScrollRect = true;
            Run(world, 3);
            Assert.Equal(0.25f, view.VerticalPosition, 3);
        }
    }

    private static void Run(World world, int frames)
    {
        for (int frame = 0; frame < frames; frame++) world.Frame();
    }
}
