using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Round hills of one size, side by side behind the track. Each has a clear outline, and before those of the next row one sees how far they go.
/// </summary>
/// <param name="Depth">The distance of the row behind the middle of the track.</param>
/// <param name="Spacing">The distance from one hill to the next.</param>
/// <param name="Reach">From a hill's top to its foot: along the track, and away from it.</param>
/// <param name="Lowest">The least height.</param>
/// <param name="Share">How many places of the row have a hill.</param>
internal sealed record HillRow(float Depth, float Spacing, Vector2 Reach, float Lowest, float Highest, float Share = 1)
{
    private const float k_stray = 0.22f;        // how far a hill is from its place in the row, as a share of the spacing

    private const float k_top = 0.6f;

    public float HeightAt(float x, float depth)
    {
        if (MathF.Abs(depth - Depth) > Reach.Y + k_stray * Reach.Y) return 0;
        float height = 0;
        int middle = (int)MathF.Floor(x / Spacing);
        for (int number = middle - 1; number <= middle + 1; number++)
        {
            if (!HasHill(number)) continue;
            var away = (new Vector2(x, depth) - TopOf(number)) / Reach;
            float foot = 1 - Country.Smooth(0, 1, away.Length());
            height = MathF.Max(height, foot * float.Lerp(Lowest, Highest, Noise.At(number, Depth + 2)));
        }
        return height;
    }

    /// <summary>Adds the tops from one place to another, the last not included.</summary>
    public void AddTops(List<Vector2> tops, float left, float right)
    {
        for (int number = (int)MathF.Floor(left / Spacing) - 1; number <= right / Spacing + 1; number++)
            if (HasHill(number) && TopOf(number) is var top && top.X >= left && top.X < right) tops.Add(top);
    }

    /// <summary>Whether this is the upper part of a hill.</summary>
    public bool IsOnTop(float x, float depth)
    {
        int middle = (int)MathF.Floor(x / Spacing);
        for (int number = middle - 1; number <= middle + 1; number++)
            if (HasHill(number) && ((new Vector2(x, depth) - TopOf(number)) / Reach).LengthSquared() < k_top * k_top) return true;
        return false;
    }

    private bool HasHill(int number) => Noise.At(number, Depth) <= Share;

    private Vector2 TopOf(int number) => new(
        (number + 0.5f + k_stray * (2 * Noise.At(number, Depth + 1) - 1)) * Spacing,
        Depth + k_stray * Reach.Y * (2 * Noise.At(number, Depth + 3) - 1));
}
