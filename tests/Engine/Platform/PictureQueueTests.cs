namespace Engine.Tests;

public sealed class PictureQueueTests
{
    /// <param name="asks">How often the card is asked before it has finished a picture.</param>
    [Theory]
    [InlineData(1, 99)]
    [InlineData(3, 33)]         // it was busy for a moment
    [InlineData(1000, 1)]       // its driver has lost the mark
    public void Each_picture_waits_for_the_one_before_but_only_once_for_a_late_one(int asks, int expected)
    {
        int marks = 0, asked = 0, waited = 0;
        var queue = new PictureQueue(() =>
        {
            asked = 0;
            return ++marks;
        }, (mark, isPatient) =>
        {
            Assert.Equal(marks, mark);
            if (isPatient) waited++;
            return ++asked == asks;
        });
        for (int picture = 0; picture < 100; picture++) queue.Wait();
        Assert.Equal(expected, waited);
    }
}
