/*
 * Checks how many lines the world is painted with when a hardware profile sets a limit.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class FinalBlitToScreenTests
{
    /// <summary>
    /// A limit of 600 holds, but one of 2000 doesn't raise the picture above 1080. A profile for
    /// another model has no say: its 600 is ignored, and 1440 lines remain.
    /// </summary>
    [Theory]
    [InlineData("", 600, 600)]
    [InlineData("", 2000, 1080)]
    [InlineData("another machine", 600, 1440)]
    public void The_world_is_painted_as_high_as_quality_and_machine_allow(string model, int limit, int lines)
    {
        using var world = new World(new WorldSetup { Quality = 2 });
        using var visit = world.Enter();
        world.Create("Camera", camera =>
        {
            camera.Add<Camera>();
            camera.Add<FinalBlitToScreen>();
        });
        world.Create("Profile", owner =>
        {
            var profile = owner.Add<BraskHardwareProfile>();
            profile.OnAndroid = true;
            profile.ModelMatch = [model];
            profile.PowerLevel = 1;
            profile.MaxVerticalResolution = limit;
        });
        world.Frame();
        world.Frame();
        Assert.Equal(lines, world.Screen.MostLines);
    }
}
