namespace Engine.Tests;

public sealed class GlancesTests
{
    [Fact]
    public void Only_a_window_that_has_lost_its_player_is_drawn_seldom()
    {
        var glances = new Glances();
        glances.Look(hasFocus: false);
        Assert.False(glances.AreEnough);        // the window never had the focus, as on a screen without a desktop
        glances.Look(hasFocus: true);
        Assert.False(glances.AreEnough);
        glances.Look(hasFocus: false);
        Assert.True(glances.AreEnough);
    }

    [Theory]
    [InlineData(0.002, 270, 300)]       // with a graphics card: ten pictures per second
    [InlineData(0.03, 27, 33)]          // with the processor
    [InlineData(0.5, 3, 4)]             // with a slow processor, there is still a picture now and then
    public void Slow_pictures_are_drawn_less_often(double workForEach, int least, int most)
    {
        var glances = new Glances();
        double work = 0;
        int pictures = 0;
        for (int frame = 0; frame < 3000; frame++)
            if (glances.IsDue(now: 10 + frame * 0.01, work))
            {
                work += workForEach;
                pictures++;
            }
        Assert.InRange(pictures, least, most);
    }
}
