namespace BobbleRally;

/// <summary>The land as it is drawn: flat between the corners of its mesh, so it lies above or below its true height.</summary>
internal sealed class LandSurface(Country country, LandBand[] bands)
{
    // Working them out takes far longer than all else, and what stands close together asks for the same ones.
    private readonly Dictionary<(int Band, int Column, int Row), float> m_corners = [];

    /// <summary>Before a new piece: the land may have changed since the last one.</summary>
    public void Begin() => m_corners.Clear();

    /// <summary>Where all of a foot is in the ground.</summary>
    /// <param name="reach">From its middle to its sides.</param>
    public float FootAt(float x, float depth, float reach)
    {
        int number = 0;
        while (number < bands.Length - 1 && depth >= bands[number].Far) number++;
        var band = bands[number];
        float step = band.Width / band.Columns, column = x / step, row = band.RowAt(depth);
        int left = (int)MathF.Floor(column), first = Math.Clamp((int)row, 0, band.Rows - 1);
        float near = band.DepthOf(first), far = band.DepthOf(first + 1);
        float start = Corner(0, 0), end = Corner(1, 1);

        // Each field of the mesh is two triangles, which share the edge from start to end.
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
