using System.Numerics;

namespace BobbleRally;

/// <summary>How links of one length hang between two points.</summary>
internal static class HangingChain
{
    private const int k_halvings = 30;
    private const float k_mostPull = 1000;          // in weights of a link: as good as straight

    /// <summary>
    /// The slope of each link. The pull along the chain is the same everywhere, and each link carries the weight of those below it, so
    /// the slopes grow evenly.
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

    /// <summary>Finds the lowest link that lets the end be as high as wanted. The answer is how far away it is then.</summary>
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
