using System.Numerics;

namespace Engine.Tests;

public sealed class WindowPlaceTests
{
    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(1024, 560, 996, 560)]           // a small laptop; the window's frame needs some room
    [InlineData(1366, 690, 1227, 690)]
    [InlineData(1920, 1000, 1333, 750)]
    [InlineData(3840, 2060, 2747, 1545)]
    [InlineData(1080, 1880, 1080, 608)]         // a display in portrait format
    public void The_window_takes_a_good_part_of_the_display_and_never_more_than_is_free(int freeWidth, int freeHeight, int width, int height)
    {
        var free = new Vector2(freeWidth, freeHeight);
        Assert.Equal(new Vector2(width, height), WindowPlace.SizeIn(free, new WindowSetup { GrowsWithDisplay = true }));
        var asked = new WindowSetup { Width = 640, Height = 360 };
        Assert.Equal(new Vector2(640, 360), WindowPlace.SizeIn(free, asked));
    }
}
