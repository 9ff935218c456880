using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class LandPiece
{
    private const float k_front = -6.42f, k_deep = 26;          // the depth of the water that is visible below bridges
    private const float k_wider = 0.08f;        // than the ravine: otherwise, the sky would show through at the round edges of the ground
    private const float k_bankEnd = 13;         // at this distance behind the track, the walls of a ravine have turned into the banks of a river
    private const int k_corners = 8, k_fewestParts = 24;        // with fewer parts, a narrow gap would have only foam

    private int FrontParts => Math.Max(band.Columns, k_fewestParts);

    /// <summary>To be called after FillLand. False when the whole piece is dry.</summary>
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

    /// <summary>The distance to the bank. Where the land slopes gently, the depth of the water serves as that distance.</summary>
    private float BankFrom(Vector3 place, float depth) => place.Z > k_bankEnd
        ? depth : float.Lerp(country.WallFrom(place.X), depth, (place.Z - Country.k_edge) / (k_bankEnd - Country.k_edge));

    /// <summary>Adds the water below bridges, up to the front of the ground. There it shows a deep section, as the ground does.</summary>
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
