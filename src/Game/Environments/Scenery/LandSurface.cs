namespace BobbleRally;

/// <summary>The height of the land as it is drawn. Its mesh is flat between the corners, so this differs a little from the true height.</summary>
internal sealed class LandSurface(Country country, LandBand[] bands)
{
    // The heights of the corners. They are slow to calculate, and things that stand close together need the same ones.
    private readonly Dictionary<(int Band, int Column, int Row), float> m_corners = [];

    /// <summary>To be called before each new piece, as the land may have changed.</summary>
    public void Begin() => m_corners.Clear();

    /// <summary>The height at which the whole foot of something is in the ground.</summary>
    /// <param name="reach">The distance from the middle of the foot to its sides.</param>
    public float FootAt(float x, float depth, float reach)
    {
        int number = 0;
        while (number < bands.Length - 1 && depth >= bands[number].Far) number++;
        var band = bands[number];
        float step = band.Width / band.Columns, column = x / step, row = band.RowAt(depth);
        int left = (int)MathF.Floor(column), first = Math.Clamp((int)row, 0, band.Rows - 1);
        float near = band.DepthOf(first), far = band.DepthOf(first + 1);
        float start = Corner(0, 0), end = Corner(1, 1);

        // Each cell of the mesh consists of two triangles, which share the edge from start to end.
        float across = column - left, back = (depth - near) / (far - near);
        float between = back < across ? Corner(1, 0) : Corner(0, 1);
        var (along, away) = back < across ? (between - start, end - between) : (end - between, between - start);
        float fall = MathF.Max(MathF.Abs(along) / step, away / (far - near));
        return start + along * across + away * back - fall * reach;

        float Corner(int right, int behind)
        {
            var place = (number, left + right, first + behind);
            if (m_corners.TryGetValue(place, out float known)) return known;
            return m_corners[place] = country.HeightAt((left + right) * step, behind == 0 ? near : far);
        }
    }
}
