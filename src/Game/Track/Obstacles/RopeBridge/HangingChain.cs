using System.Numerics;

namespace BobbleRally;

/// <summary>Calculates how a chain of equal links hangs between two points.</summary>
internal static class HangingChain
{
    private const int k_halvings = 30;
    private const float k_mostPull = 1000;          // the strongest pull, in weights of a link; the chain is then practically straight

    /// <summary>
    /// Returns the slope of each link. The horizontal pull is the same everywhere, and each link carries the weight of those
    /// below it, so the slopes increase evenly.
    /// </summary>
    public static float[] SlopesOf(int links, float length, Vector2 way)
    {
        var slopes = new float[links];
        float weak = 0.01f, strong = k_mostPull;
        for (int i = 0; i < k_halvings; i++)
        {
            float pull = MathF.Sqrt(weak * strong);
            if (Hang(slopes, pull, length, way.Y) > way.X) strong = pull;
            else weak = pull;
        }
        return slopes;
    }

    /// <summary>Finds the place of the lowest link at which the chain's end has the wanted height. Returns the distance of that end.</summary>
    private static float Hang(Span<float> slopes, float pull, float length, float rise)
    {
        float lowest = -slopes.Length, highest = slopes.Length * 2, reach = 0;
        for (int i = 0; i < k_halvings; i++)
        {
            float bottom = (lowest + highest) / 2, height = 0;
            reach = 0;
            for (int link = 0; link < slopes.Length; link++)
            {
                float slope = slopes[link] = (link + 0.5f - bottom) / pull, x = length / MathF.Sqrt(1 + slope * slope);
                reach += x;
                height += x * slope;
            }
            if (height > rise) lowest = bottom;
            else highest = bottom;
        }
        return reach;
    }
}
