/*
 * Checks that a lamp's disc takes its size from the focus of the blurring camera, and that a lamp
 * without such a camera disables itself. The lamp isn't told about the camera, so it has to find
 * the BlurBrask on its own.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class BokehControllerTests
{
    [Theory]
    [InlineData(10, 0)]             // in front of the focus
    [InlineData(95, 25)]            // half-way between 20 and 20 + 50 + 80
    [InlineData(400, 50)]
    public void Lamps_grow_with_their_distance_behind_the_focus(float distance, float size)
    {
        using var world = new World(new WorldSetup { Quality = 2 });
        using var visit = world.Enter();
        world.Create("Camera", owner =>
        {
            owner.Add<Camera>();
            var blur = owner.Add<BlurBrask>();
            blur.m_focusDistance = 20;
            blur.m_focusFadeOutDistance = 50;
            blur.m_bokehEndDistanceOffset = 80;
        });
        var lamp = world.Create("Lamp").Add<BokehController>();
        // The camera is never moved, so the lamp's z alone is its distance from it.
        lamp.Owner.Position = new Vector3(0, 0, distance);
        world.Frame();
        world.Frame();
        Assert.Equal(size, lamp.Owner.Require<LightDisc>().Size, tolerance: 0.01f);
    }

    [Fact]
    public void A_lamp_that_no_lens_sees_switches_itself_off()
    {
        using var world = new World(new WorldSetup { Quality = 2 });
        using var visit = world.Enter();
        var lamp = world.Create("Lamp").Add<BokehController>();
        world.Frame();
        Assert.False(lamp.IsEnabled);
    }
}
