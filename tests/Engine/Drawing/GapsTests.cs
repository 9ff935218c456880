/*
 * Checks that Gaps hands out ranges by their start and joins those given back.
 */
namespace Engine.Tests.Drawing;

public sealed class GapsTests
{
    [Fact]
    public void What_is_given_back_joins_its_neighbours()
    {
        var gaps = new Gaps(100);
        Assert.Equal([0, 40, 70], [gaps.Take(40), gaps.Take(30), gaps.Take(30)]);
        Assert.Null(gaps.Take(1));

        gaps.Give(0, 40);
        gaps.Give(70, 30);
        // 70 are free, but in pieces of 40 and 30, so 50 don't fit.
        Assert.Null(gaps.Take(50));
        Assert.Equal(0, gaps.Take(10));

        gaps.Give(40, 30);
        Assert.Equal(10, gaps.Take(90));

        gaps.Give(10, 90);
        Assert.False(gaps.AreAll);
        gaps.Give(0, 10);
        Assert.True(gaps.AreAll);
    }
}
