using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class LandPiece
{
    private const float k_front = -6.42f, k_deep = 26;          // of the water below bridges
    private const float k_wider = 0.08f;        // than the ravine: the ends of the earth have round edges, through which the sky would show
    private const float k_bankEnd = 13;         // so far behind the track, the walls of a ravine have become the banks of a river
    private const int k_corners = 8, k_fewestParts = 24;        // or a narrow gap would have foam at its walls, and nothing between

    private int FrontParts => Math.Max(band.Columns, k_fewestParts);

    /// <summary>After the land. False when the whole piece is dry.</summary>
    public bool FillWater(Mesh mesh, float left, float color)
    {
        int grid = (band.Columns + 1) * (band.Rows + 1);
        mesh.Resize(grid + FrontParts * k_corners, band.Columns * band.Rows * 6 + FrontParts * 12);
        for (int row = 0, i = 0; row <= band.Rows; row++)
            for (int column = 0; column <= band.Columns; column++, i++)
            {
                var place = new Vector3(XOf(left, column), m_water[i], band.DepthOf(row));
                SetCorner(mesh, i, place, color, BankFrom(place, m_water[i] - Height(column, row)));
            }
        int count = Join(mesh, static wetCorners => wetCorners > 0);
        return Finish(mesh, band.Near == Country.k_edge ? AddFront(mesh, grid, count, left, color) : count);
    }

    private void SetCorner(Mesh mesh, int vertex, Vector3 place, float color, float bank)
    {
        WaterSurface.Set(mesh, vertex, place, color, bank);
        if (country.HasCloudSea) CloudSea.Raise(mesh, vertex, country.Landscape);
    }

    /// <summary>How far away it is: where the land falls gently, as far as the water is deep.</summary>
    private float BankFrom(Vector3 place, float depth) => place.Z > k_bankEnd
        ? depth : float.Lerp(country.WallFrom(place.X), depth, (place.Z - Country.k_edge) / (k_bankEnd - Country.k_edge));

    /// <summary>Below bridges, up to the front of the ground. There the water ends as the earth does: cut off, and deep.</summary>
    private int AddFront(Mesh mesh, int vertex, int count, float left, float color)
    {
        float width = band.Width / FrontParts;
        for (int part = 0; part < FrontParts; part++)
        {
            if (country.RavineWithin(left + part * width, left + (part + 1) * width) is not var (from, to)) continue;
            for (int corner = 0; corner < k_corners; corner++)
            {
                float more = corner is 2 or 3 ? 0 : k_wider, x = corner % 2 == 0 ? from - more : to + more;
                SetCorner(mesh, vertex + corner, SurfaceAt(x, corner is 2 or 3 ? Country.k_edge : k_front), color, country.WallFrom(x));
                if (corner >= 4) Cut(mesh, vertex + corner, isFoot: corner >= 6);
            }
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 3, 0, 3, 2, 6, 7, 5, 6, 5, 4]) mesh.Indices[count++] = (ushort)(vertex + corner);
            vertex += k_corners;
        }
        return count;
    }

    private void Cut(Mesh mesh, int vertex, bool isFoot)
    {
        mesh.Normals[vertex] = country.HasCloudSea ? CloudSea.Front : -Vector3.UnitZ;
        mesh.Uv[vertex].Y = isFoot ? 0.95f : 0.55f;
        if (isFoot) mesh.Positions[vertex].Y -= k_deep;
    }

    private Vector3 SurfaceAt(float x, float depth) => new(x, country.WaterAt(x, depth), depth);
}
