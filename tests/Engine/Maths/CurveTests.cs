/*
 * Checks the values of curves between, on and beyond their keys, and the slopes that smoothing
 * gives them.
 */
namespace Engine.Tests;

public sealed class CurveTests
{
    [Theory]
    [InlineData(-1, 0)]         // constant before the first key
    [InlineData(0.5f, 0.5f)]
    [InlineData(0.25f, 0.15625f)]
    [InlineData(2, 1.25f)]      // begins with slope 1 and ends with slope 0
    [InlineData(9, 1)]          // constant after the last key
    public void It_passes_its_keys_with_their_tangents(float time, float value)
    {
        // The keys are out of order on purpose, as the curve has to sort them by time. Between 1
        // and 3, the slope of 1 over a length of 2 adds 0.125 * 2 = 0.25 in the middle, hence
        // 1.25.
        var curve = new Curve(new CurveKey(3, 1), new CurveKey(0, 0), new CurveKey(1, 1, Out: 1));
        Assert.Equal(value, curve.At(time), 5);
    }

    [Fact]
    public void A_looping_curve_starts_again_in_both_directions()
    {
        var curve = new Curve(new CurveKey(1, 0, Out: 1), new CurveKey(3, 2, In: 1)) { Loops = true };
        // The loop is 2 long, so 41.5 is the same as 1.5, and 0.5 the same as 2.5.
        Assert.Equal([0.5f, 0.5f, 0.5f, 1.5f], [curve.At(1.5f), curve.At(3.5f), curve.At(41.5f), curve.At(0.5f)]);
    }

    [Fact]
    public void Straight_lines_may_jump_and_smoothing_takes_the_middle_slope()
    {
        var curve = Curve.Straight((0, 0), (1, 2), (1, 5), (2, 5));
        // Of two keys at the same time, the later one holds from that time on.
        Assert.Equal([0.5f, 1.5f, 5, 5], [curve.At(0.25f), curve.At(0.75f), curve.At(1), curve.At(1.5f)]);

        curve = Curve.Straight((0, 0), (1, 2), (3, 2));
        for (int i = 0; i < 3; i++) curve.Smooth(i);
        // The middle key takes the mean of the slopes beside it, (2 + 0) / 2 = 1, however long
        // these parts are; the ends take that of their only neighbour.
        Assert.Equal([2, 1, 0], curve.Keys.Select(key => key.Out));
        Assert.Equal([2, 1, 0], curve.Keys.Select(key => key.In));
    }
}
