using System.Numerics;

namespace Engine;

/// <summary>A piece of a letter's outline; a straight one has its bend in the middle.</summary>
internal readonly record struct GlyphCurve(Vector2 Start, Vector2 Bend, Vector2 End)
{
    private const int k_onCurve = 1;

    /// <summary>TrueType leaves out a point that lies midway between two bends.</summary>
    public static void AddContour(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, List<GlyphCurve> curves)
    {
        if (points.Length < 2) return;
        bool IsOn(byte flag) => (flag & k_onCurve) != 0;
        var start = IsOn(flags[0]) ? points[0] : IsOn(flags[^1]) ? points[^1] : (points[0] + points[^1]) / 2;
        var from = start;
        Vector2? bend = null;
        for (int i = IsOn(flags[0]) ? 1 : 0; i < points.Length; i++)
        {
            if (!IsOn(flags[i]))
            {
                if (bend is { } before) Add(curves, ref from, before, (before + points[i]) / 2);
                bend = points[i];
                continue;
            }
            Add(curves, ref from, bend ?? (from + points[i]) / 2, points[i]);
            bend = null;
        }
        Add(curves, ref from, bend ?? (from + start) / 2, start);
    }

    private static void Add(List<GlyphCurve> curves, ref Vector2 from, Vector2 bend, Vector2 to)
    {
        if (from != to) curves.Add(new GlyphCurve(from, bend, to));
        from = to;
    }
}
