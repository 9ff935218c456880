/*
 * Checks that soft particles are off at quality 0 and on at quality 1, and that the log tells when
 * they are off.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class RenderSoftParticleDepthTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_plainest_quality_does_without_and_says_so(int quality, bool hasThem)
    {
        List<string> log = [];
        using var world = new World(new WorldSetup { Quality = quality, Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        var camera = world.Create("Camera", owner =>
        {
            owner.Add<Camera>();
            owner.Add<RenderSoftParticleDepth>();
        }).Require<Camera>();
        world.Frame();
        Assert.Equal(hasThem, camera.HasSoftParticles);
        // The count is exact: one message at quality 0, even if more were logged around it, and
        // none at quality 1.
        Assert.Equal(hasThem ? 0 : 1, log.Count(line => line.EndsWith("Soft particles have been disabled on this device.", StringComparison.Ordinal)));
    }
}
