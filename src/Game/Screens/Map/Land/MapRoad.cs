using System.Numerics;

namespace BobbleRally;

/// <summary>
/// The road through all worlds, seen from above: x goes to the right, and y away from the viewer. In each world, it has the same S shape. Places on
/// the road are given as marks: the first stage is at 0, the gate to the next world at 10, and the next world begins at <see cref="MarksPerWorld"/>.
/// </summary>
internal static class MapRoad
{
    public const float WorldWidth = 100, Width = 3;
    public const int MarksPerWorld = 17, Gate = 10, Bridge = 11;

    private const int k_stones = 10;

    private static readonly Vector2[] s_marks =
    [
        new(-34.5f, 1.8f), new(-22.8f, -4.1f), new(-14.2f, -4.6f), new(-6.4f, -2.9f), new(3.2f, 2.4f), new(-0.9f, 12.5f), new(-14.7f, 15.7f),
        new(-25.5f, 18.2f), new(-32.6f, 27.6f), new(-21, 34.3f), new(4.9f, 38.5f), new(10.8f, 39.2f), new(32, 44.5f), new(44, 43), new(51, 33),
        new(50, 20), new(54, 8),
    ];

    // On the canvas: to a side where no other stage is.
    private static readonly Vector2[] s_besideVehicle =
    [
        new(94, 84), new(86, 92), new(76, 98), new(48, 128), new(96, 40), new(106, 40), new(106, 46), new(-96, -48), new(78, 94), new(98, 58),
    ];

    /// <summary>How far a stage's sign moves aside when the vehicle stands on its place.</summary>
    public static Vector2 RoomAt(float mark) => s_besideVehicle[Math.Min((int)MathF.Round(mark) % MarksPerWorld, s_besideVehicle.Length - 1)];

    /// <summary>If a set has more stages than usual, they are closer together.</summary>
    public static float MarkOf(int set, int stage, int stages) => set * MarksPerWorld + stage * (k_stones - 1f) / Math.Max(k_stones - 1, stages - 1);

    /// <summary>The point of the road at this mark. The road is smooth everywhere.</summary>
    /// <param name="worlds">After the last world, the road leads over the ridge.</param>
    public static Vector2 At(float mark, int worlds)
    {
        int from = (int)MathF.Floor(mark);
        float share = mark - from;
        var before = Point(from - 1, worlds);
        var start = Point(from, worlds);
        var end = Point(from + 1, worlds);
        var after = Point(from + 2, worlds);
        var bend = 2 * before - 5 * start + 4 * end - after;
        return start + 0.5f * share * (end - before + share * (bend + share * (3 * (start - end) + after - before)));
    }

    /// <summary>A point beside the road, on the side away from the viewer.</summary>
    public static Vector2 Behind(float mark, float distance, int worlds)
    {
        const float Ahead = 0.02f;
        var place = At(mark, worlds);
        var along = Vector2.Normalize(At(mark + Ahead, worlds) - place);
        var aside = new Vector2(-along.Y, along.X);
        return place + aside * (aside.Y < 0 ? -distance : distance);
    }

    /// <summary>The mark that lies this distance before another one.</summary>
    public static float Before(float mark, float distance, int worlds)
    {
        const float Step = 0.05f;
        var place = At(mark, worlds);
        for (float way = 0; way < distance; mark -= Step)
        {
            var next = At(mark - Step, worlds);
            way += Vector2.Distance(place, next);
            place = next;
        }
        return mark;
    }

    private static Vector2 Point(int mark, int worlds)
    {
        // The road comes from far away on the left.
        if (mark < 0) return new Vector2(-30 + 17 * mark, 6 - 3 * mark);
        int world = Math.Min(mark / MarksPerWorld, worlds - 1), own = mark - world * MarksPerWorld;
        var point = world == worlds - 1 && own >= Gate ? new Vector2(-10 + 7 * (own - Gate), 44 + 11 * (own - Gate)) : s_marks[own];
        return point with { X = point.X + world * WorldWidth };
    }
}
