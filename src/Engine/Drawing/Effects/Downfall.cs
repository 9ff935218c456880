using System.Numerics;

namespace Engine;

/// <summary>
/// Rain or snow in all the air that a camera sees. Where each drop is follows from the time, so none of them has to be kept or moved: one that leaves
/// the picture on one side comes in again on the other. It falls only in an <see cref="Atmosphere"/> with such weather.
/// </summary>
public sealed class Downfall : Component
{
    private const float k_nearest = -7, k_farthest = 42;        // on the z axis
    private const float k_widest = 2.7f, k_highest = 1.7f;      // the air at a distance, in units for each one from where cameras stand
    private const float k_eye = 17;                             // that far before the track
    private const float k_mostAside = 0.3f, k_spare = 1.5f;     // the first is for cameras that look along the track, the second lies left of the picture

    public int Count { get; set; } = 300;
    public Vector3 Speed { get; set; } = new(-2, -26, 0);
    public Color Color { get; set; } = Color.White;

    /// <summary>It sways to the ground as flakes instead of drawing lines.</summary>
    public bool IsSnow { get; set; }

    /// <summary>The place of one of them that is in the picture, or nearest to it. The air begins at the left edge.</summary>
    /// <param name="number">The last are the nearest, and so drawn over the others.</param>
    internal Vector3 PlaceOf(int number, in View view, double now)
    {
        // Even in the picture: each step away is a share of the way so far.
        float depth = k_farthest + k_eye, z = depth * MathF.Pow((k_nearest + k_eye) / depth, (number + 0.5f) / Count) - k_eye;
        float wide = (z + k_eye) * k_widest, high = (z + k_eye) * k_highest;
        double x = Share(number * 7 + 1) * wide + Speed.X * now, y = Share(number * 13 + 5) * high + Speed.Y * now;
        if (IsSnow) x += Math.Sin(now * (0.8 + Share(number)) + number) * 0.35;
        var left = view.Forward - view.Right * view.Slope.X;
        float middle = view.Eye.X + (z - view.Eye.Z) * left.X / MathF.Max(left.Z, k_mostAside) + wide / 2 - k_spare;
        return new Vector3(Around(x, middle, wide), Around(y, view.Eye.Y, high), z);
    }

    /// <summary>From 0 to 1, the same each time for a number, but unlike that of the next one.</summary>
    private static float Share(int number)
    {
        uint mixed = (uint)number * 0x9E3779B1;
        mixed = (mixed ^ (mixed >> 15)) * 0x85EBCA77;
        return (mixed >> 8) / (float)(1 << 24);
    }

    private static float Around(double place, float middle, float period) => (float)(place - Math.Round((place - middle) / period) * period);
}
