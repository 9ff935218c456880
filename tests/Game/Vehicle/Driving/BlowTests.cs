/*
 * Tests the two effects of a hard landing: the body is squeezed flat for a moment, and the clock
 * of the world's Pace slows down. Trucks are dropped from chosen heights, and the body's scale or
 * the tempo is read after each frame. A tempo below 1 means that the moment lingers, and 1 is the
 * normal course.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class BlowTests
{
    [Fact]
    public void The_harder_a_landing_the_flatter_the_body_until_it_stands_as_before()
    {
        using var game = HeadlessGame.Open();
        var world = game.World;
        var truck = game.AddVehicle();
        game.Run(1);
        var body = truck.m_artShell!.Child("Body")!;
        // The pose at rest is both the measure for the flattening and the state that has to be
        // back after 120 frames.
        var shape = body.LocalPose;

        float soft = FlattestAfter(1), hard = FlattestAfter(4), hardest = FlattestAfter(16);

        Assert.InRange(soft, 0.98f, 1);
        Assert.InRange(hardest, 0.75f, 0.9f);
        Assert.InRange(hard, hardest + 0.03f, soft);

        float FlattestAfter(float height)
        {
            truck.Drop(5, height);
            float flattest = 1;
            for (int frame = 0; frame < 120; frame++)
            {
                world.Frame();
                flattest = MathF.Min(flattest, body.LocalScale.Y / shape.Scale.Y);
            }
            Assert.Equal(shape, body.LocalPose);
            return flattest;
        }
    }

    [Theory]
    [InlineData("it is over")]
    [InlineData("a pause")]
    [InlineData("a reset")]
    [InlineData("the finish")]
    [InlineData("another vehicle")]
    public void The_clock_lingers_over_a_hard_landing_until(string end)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var pace = game.World.Own<Pace>();
        truck.Drop(5, ground: 16);
        // The cases begin while the clock is slow, otherwise a tempo of 1 at the end would prove
        // nothing.
        game.RunUntil(() => pace.Tempo < 1);

        if (end == "it is over") game.Run(0.3);
        if (end == "a pause") Game.Pause();
        if (end == "a reset") truck.Drop(5);
        if (end == "the finish") truck.HasFinished = true;
        if (end == "another vehicle") truck.Owner.Destroy();
        // The tempo is read after one more frame, which lets the world act on the event.
        game.World.Frame();

        Assert.Equal(1, pace.Tempo);
    }

    [Fact]
    public void Whoever_lands_hard_again_and_again_is_not_held_up_each_time_but_a_crash_always_counts()
    {
        using var game = HeadlessGame.Open();
        var world = game.World;
        var truck = game.AddVehicle();
        var pace = world.Own<Pace>();
        int slow = 0;
        for (int landing = 0; landing < 3; landing++)
        {
            truck.Drop(5, ground: 16);
            for (int frame = 0; frame < 70; frame++) Watch();
        }
        // All three landings together slow just 3 to 6 frames.
        Assert.InRange(slow, 3, 6);

        truck.ForceAntennaBreak(0);
        for (int frame = 0; frame < 30; frame++) Watch();
        // The count goes on from the landings, so the upper limit of 18 includes their 3 to 6
        // frames.
        Assert.InRange(slow, 10, 18);

        void Watch()
        {
            world.Frame();
            if (pace.Tempo < 1) slow++;
        }
    }

    [Fact]
    public void A_moment_that_lingers_moves_nothing_that_a_developer_has_stopped()
    {
        var pace = new Pace { PicturesPerSecond = 6, Tempo = 0.5 };
        Assert.Equal(2, pace.Take());
        // A speed of 0 has to win over the tempo, which is still 0.5 here.
        pace.Speed = 0;
        Assert.Equal(0, pace.Take());
    }
}
