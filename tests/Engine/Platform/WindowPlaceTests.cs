using System.Numerics;

namespace Engine.Tests;

public sealed class WindowPlaceTests
{
    private static readonly WindowSetup s_usual = new() { GrowsWithDisplay = true }, s_asked = new() { Width = 640, Height = 360 };

    // Each monitor as X, Y, width and height, and what panels leave free; then the window.
    [Theory]
    [InlineData("0 0 1920 1080", "0 0 1920 1040", "299 172 1322 744")]                      // the only one, with a panel below
    [InlineData("0 0 1024 600", "0 0 1024 560", "50 40 924 520")]                           // a small laptop: the usual size doesn't fit
    [InlineData("0 0 3840 2160", "0 0 3840 2100", "585 348 2670 1502")]
    [InlineData("1920 0 1920 1080", "1920 0 1920 1080", "2192 177 1375 774")]               // right of the main one
    [InlineData("-1280 56 1280 1024", "-1280 56 1280 984", "-1280 211 1280 720")]           // left of it
    [InlineData("320 -1440 2560 1440", "320 -1440 2560 1400", "710 -1208 1780 1001")]       // above it
    [InlineData("1920 -420 1080 1920", "1920 -420 1080 1880", "1920 259 1080 608")]         // turned upright
    [InlineData("1920 0 1920 1080", "0 0 1920 1040", "2192 177 1375 774")]                  // the desktop knows only the main one's panels
    [InlineData("0 0 1920 1080", "0 1110 1920 1050", "272 177 1375 774")]                   // or measures the panel of one below from the top
    [InlineData("1920 0 1280 720", "0 0 3200 1040", "1956 40 1209 680")]                    // or one area for a large and a small one
    [InlineData("1920 0 1920 1080", null, "2160 135 1440 810")]                             // without a desktop there are neither panels nor frames
    public void The_window_takes_a_good_part_of_its_monitor_and_never_more_than_is_free(string area, string? workArea, string window)
    {
        var monitor = new Monitor(Read(area), workArea == null ? null : Read(workArea));
        var place = WindowPlace.On(monitor, s_usual);
        Assert.Equal(Read(window), place);
        Assert.Equal(place, place.Intersect(monitor.Area));
        Assert.Equal(new Vector2(640, 360), WindowPlace.On(monitor, s_asked).Size);
    }

    private static Rect Read(string text)
    {
        float[] numbers = [.. text.Split(' ').Select(float.Parse)];
        return new Rect(numbers[0], numbers[1], numbers[2], numbers[3]);
    }
}
