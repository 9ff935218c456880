using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The hillside on which all worlds lie. It is flat along the road, has a river between two worlds, and a ridge at the top.</summary>
/// <param name="worlds">The number of visible worlds.</param>
internal sealed class MapGround(int worlds)
{
    public const float Front = -26, Back = 74, Ridge = 60, RiverWidth = 7;

    private const float k_slope = 0.42f, k_hills = 5.5f, k_hillsPerUnit = 0.09f, k_flat = 3.5f, k_wild = 12, k_riverDepth = 1.9f, k_strip = 14;
    private const int k_stepsPerMark = 5;

    /// <summary>The direction straight up from the slope.</summary>
    public static readonly Vector3 Upwards = Vector3.Normalize(new(0, 1, -k_slope));

    // Points of the road, sorted by the strip of land in or beside which they lie. They make it fast to calculate the distance to the road for a whole world.
    private readonly Dictionary<int, Vector2[]> m_road = Enumerable.Range(-4 * k_stepsPerMark, (worlds * MapRoad.MarksPerWorld + 4) * k_stepsPerMark)
        .Select(step => MapRoad.At(step / (float)k_stepsPerMark, worlds))
        .SelectMany(point => Enumerable.Range(StripOf(point) - 1, 3).Select(strip => (Strip: strip, Point: point)))
        .GroupBy(near => near.Strip, near => near.Point).ToDictionary(strip => strip.Key, strip => strip.ToArray());

    /// <summary>The x of the middle of the river behind a world.</summary>
    public static float RiverAt(int world, float depth) =>
        world * MapRoad.WorldWidth + 10.8f + 0.005f * (39.2f - depth) * (39.2f - depth) + 0.7f * MathF.Sin(depth * 0.21f);

    public Vector3 At(Vector2 place) => new(place.X, HeightAt(place), place.Y);

    public float HeightAt(Vector2 place)
    {
        float river = DistanceToRiver(place);
        // No bank is lower than the water.
        float wild = Math.Clamp((MathF.Min(DistanceToRoad(place), river - RiverWidth / 2) - k_flat) / (k_wild - k_flat), 0, 1);
        float hills = wild == 0 ? 0 : wild * k_hills * (Noise.Layered(place.X * k_hillsPerUnit, place.Y * k_hillsPerUnit, 2) - 0.5f);
        float bed = Math.Clamp(1 - river / (RiverWidth * 0.72f), 0, 1);
        return PlainAt(place.Y) + hills - k_riverDepth * Ease.SineInOut(bed);
    }

    /// <summary>The height of the ground without hills.</summary>
    public static float PlainAt(float depth) => k_slope * MathF.Min(depth, Ridge) - MathF.Max(depth - Ridge, 0);

    /// <summary>Exact only near the road; further away, it is just a large number.</summary>
    public float DistanceToRoad(Vector2 place)
    {
        float nearest = k_strip * k_strip;
        foreach (var point in m_road.GetValueOrDefault(StripOf(place), [])) nearest = MathF.Min(nearest, Vector2.DistanceSquared(point, place));
        return MathF.Sqrt(nearest);
    }

    public float DistanceToRiver(Vector2 place)
    {
        float nearest = float.PositiveInfinity;
        for (int world = 0; world < worlds - 1; world++) nearest = MathF.Min(nearest, MathF.Abs(place.X - RiverAt(world, place.Y)));
        return nearest;
    }

    public int WorldAt(Vector2 place)
    {
        int world = 0;
        while (world < worlds - 1 && place.X > RiverAt(world, place.Y)) world++;
        return world;
    }

    public bool IsLast(int world) => world == worlds - 1;

    private static int StripOf(Vector2 place) => (int)MathF.Floor(place.X / k_strip);
}
