/*
 * Checks that Tweens can start a movement from the end of another, and that switching the object
 * off completes a running one.
 */
namespace Engine.Tests.Animation;

public sealed class TweenTests
{
    [Fact]
    public void Movements_follow_each_other_start_again_and_end_where_they_lead_when_switched_off()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var thing = world.Create("Thing").Add<Tweens>();
        thing.ScaleTo(2, 0.1f);
        Run(0.2f);
        thing.TurnTo(90, 0.1f, then: () => thing.ScaleTo(3, 0.1f));     // a second animation of the same object

        Run(0.3f);
        Assert.Equal((3, 90), (thing.Owner.LocalScale.X, MathF.Round(thing.Owner.LocalPose.Angle)));

        // After 0.1 s of 10 the scale is still far from 1, so only SetActive can bring it there at
        // once.
        thing.ScaleTo(1, seconds: 10);
        Run(0.1f);
        thing.Owner.SetActive(false);
        Assert.Equal(1, thing.Owner.LocalScale.X);

        void Run(float seconds)
        {
            for (float time = 0; time < seconds; time += World.FrameSeconds) world.Frame();
        }
    }
}
