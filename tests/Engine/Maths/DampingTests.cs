/*
 * Checks one damped step by its numbers and many by where they end.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class DampingTests
{
    [Fact]
    public void A_step_carries_its_speed_and_never_swings_past_the_target()
    {
        float speed = 0;
        Assert.Equal(1.4513f, Damping.Step(0, 10, ref speed, 0.1f, 1 / 30f), 3);
        Assert.Equal(68.39f, speed, 2);

        var place = Vector2.Zero;
        var target = new Vector2(10, -5);
        // At this speed, a free step of 1 / 30 second would go 30 across, far beyond the 10 of the
        // target.
        var velocity = new Vector2(900, -450);
        float furthest = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            place = Damping.Step(place, target, ref velocity, 0.1f, 1 / 30f);
            furthest = MathF.Max(furthest, place.X);
        }
        // Compared exactly: the place has to settle on the target itself.
        Assert.Equal((target, 10), (place, furthest));
    }
}
