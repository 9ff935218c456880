namespace Engine.Tests;

public sealed class PictureQueueTests
{
    [Theory]
    [InlineData(1, 99)]
    [InlineData(2, 99)]         // a driver that is slow now and then
    [InlineData(1000, 3)]       // one that has lost all marks holds up only the first pictures
    public void Each_picture_waits_for_the_one_before(int reachesEach, int expected)
    {
        int begun = 0, waited = 0;
        var queue = new PictureQueue(() => ++begun, mark =>
        {
            waited++;
            Assert.Equal(begun - 1, mark);
            return mark % reachesEach == 0;
        });
        for (int picture = 0; picture < 100; picture++) queue.Wait();
        Assert.Equal(expected, waited);
    }
}
