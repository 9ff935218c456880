using System.Numerics;

namespace BobbleRally;

// A camera that went around with the vehicle would swing the whole land to and fro. It glides past instead: it is where the vehicle is on average, from
// half a ring before to half a ring later.
public sealed partial class LoopSection
{
    /// <summary>Of a ring.</summary>
    internal const float k_radius = 5;

    private const float k_ride = 4;                         // the radius of the circle on which the middle of a vehicle drives
    private const float k_around = 2 * MathF.PI * k_ride;
    private const float k_before = 28, k_after = k_around / 2;
    private const int k_places = 16;                        // of which the average is taken
    private const float k_left = 0.3f, k_above = 6.5f, k_distance = 21.5f;

    /// <summary>The x of each ring's middle, seen from the start.</summary>
    internal float[] m_middles = [];

    internal Course.Spectacle? SpectacleAt(Vector2 place, bool isPlayer)
    {
        float x = place.X - StartPos.X, sum = 0;
        if (x < m_middles[0] - k_before || x > m_middles[^1] + k_after) return null;
        float way = WayTo(x, place.Y - StartPos.Y, isPlayer);
        for (int i = 0; i < k_places; i++) sum += PlaceAfter(way + ((i + 0.5f) / k_places - 0.5f) * k_around);
        return new(new Vector2(StartPos.X + sum / k_places, StartPos.Y), k_left, k_above, k_distance);
    }

    /// <summary>How far a vehicle has driven when it is there, with all rings that it has passed.</summary>
    private float WayTo(float x, float height, bool isPlayer)
    {
        int ring = 0;
        while (ring + 1 < m_middles.Length && x > (m_middles[ring] + m_middles[ring + 1]) / 2) ring++;
        float ahead = x - m_middles[ring], up = height - k_radius, passed = m_middles[ring] + ring * k_around;
        bool isOver = (GetState(isPlayer) == m_startState) == (ring % 2 == 1);       // the top
        if (up < 0 && isOver == ahead >= 0) return passed + ahead + (isOver ? k_around : 0);
        float angle = MathF.Atan2(ahead, -up);
        return passed + (angle < 0 ? angle + 2 * MathF.PI : angle) * k_ride;
    }

    /// <summary>The x of a vehicle that has driven so far.</summary>
    private float PlaceAfter(float way)
    {
        foreach (float middle in m_middles)
        {
            if (way < middle) return way;
            if (way < middle + k_around) return middle + MathF.Sin((way - middle) / k_ride) * k_ride;
            way -= k_around;
        }
        return way;
    }
}
