// Builds the meshes for a piece of land and for the water in it.
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class LandPiece(Country country, LandBand band)
{
    private const float k_patchesPerUnit = 0.07f;

    // Swathes lead away from the viewer, and so show how the ground rises and falls. A coarse grid would give them teeth, so there are none
    // further back or at the lowest quality.
    private const float k_swathe = 4.2f, k_swatheSlant = 0.6f, k_swatheBend = 5, k_swathesFrom = 8, k_swathesTo = 30;
    private const float k_meadowsPerUnit = 0.022f, k_swatheColour = 0.95f, k_swatheShade = 0.4f;

    // Slopes that fall away from the viewer more steeply are hidden by their own crest. Their shade would only show as a dark line along it.
    private const float k_seenFall = 0.2f;

    private readonly bool m_isFine = band.Width / band.Columns < k_swathe / 3;

    // The grid has an additional row or column on every side, so that slopes at the edge of a piece match those of its neighbour.
    private readonly float[] m_heights = new float[(band.Columns + 3) * (band.Rows + 3)];

    // The height of the water at each corner of the grid. Land below it isn't drawn.
    private readonly float[] m_water = new float[(band.Columns + 1) * (band.Rows + 1)];

    /// <param name="color">The land's place in the palette.</param>
    public void FillLand(Mesh mesh, float left, float color, LandData land)
    {
        SampleHeights(left);
        SampleWater(left);
        mesh.Resize((band.Columns + 1) * (band.Rows + 1), band.Columns * band.Rows * 6);
        for (int row = 0, i = 0; row <= band.Rows; row++)
            for (int place = 0; place <= band.Columns; place++, i++)
            {
                float x = XOf(left, place), depth = band.DepthOf(row), height = Height(place, row);
                mesh.Positions[i] = new Vector3(x, height - (row == 0 ? LandBand.k_sunk : 0), depth);
                mesh.Normals[i] = Vector3.Normalize(new Vector3(
                    land.Relief * (Height(place - 1, row) - Height(place + 1, row)) / (XOf(left, place + 1) - XOf(left, place - 1)), 1,
                    MathF.Min((Height(place, row - 1) - Height(place, row + 1)) / (band.DepthOf(row + 1) - band.DepthOf(row - 1)), k_seenFall)));
                float patches = (Noise.Layered((x + country.Landscape) * k_patchesPerUnit, depth * k_patchesPerUnit, 2) - 0.5f) * land.Patches;
                float swathe = m_isFine && land.Swathes != default ? SwatheAt(x, depth) : 0;
                float share = (height - country.PlainAt(x, depth) + land.Foot) / land.Top + patches;
                share = float.Lerp(share, swathe < 0 ? land.Swathes.X : land.Swathes.Y, k_swatheColour * MathF.Abs(swathe));
                mesh.Uv[i] = new Vector2(color, 1 - Math.Clamp(share, 0.01f, 0.99f));
                mesh.Colors[i] = new Rgba(0, 0, (byte)(255 * (1 - k_swatheShade * MathF.Max(-swathe, 0))), 0);
            }
        Finish(mesh, Join(mesh, static wetCorners => wetCorners < 3));
    }

    /// <summary>From -1 in the middle of a dark swathe to 1 in that of a light one; 0 where nobody mows.</summary>
    private float SwatheAt(float x, float depth)
    {
        float near = Country.Smooth(k_swathesFrom - 1, k_swathesFrom + 1, depth) * (1 - Country.Smooth(0.7f * k_swathesTo, k_swathesTo, depth));
        if (near == 0) return 0;
        float meadow = Country.Smooth(0.14f, 0.28f, Noise.Layered((x + country.Landscape) * k_meadowsPerUnit, depth * k_meadowsPerUnit + 20, 2));
        float across = x - k_swatheSlant * depth + k_swatheBend * MathF.Sin(0.12f * depth);
        return near * meadow * Math.Clamp(1.6f * MathF.Sin(across * MathF.PI / k_swathe), -1, 1);
    }

    private static bool Finish(Mesh mesh, int indices)
    {
        mesh.Resize(mesh.VertexCount, indices);
        mesh.Changed();
        return indices > 0;
    }

    /// <summary>Builds the triangles of the grid. If only one triangle of a cell is needed, the other gets no size.</summary>
    private int Join(Mesh mesh, Func<int, bool> isNeeded)
    {
        int count = 0;
        for (int row = 0; row < band.Rows; row++)
            for (int column = 0; column < band.Columns; column++)
            {
                int near = row * (band.Columns + 1) + column, far = near + band.Columns + 1;
                int wet = Wet(near) + Wet(far + 1);
                bool isRight = isNeeded(wet + Wet(near + 1)), isLeft = isNeeded(wet + Wet(far));
                if (!isRight && !isLeft) continue;
                foreach (int corner in (ReadOnlySpan<int>)[near, isRight ? near + 1 : near, far + 1, isLeft ? near : far, far + 1, far])
                    mesh.Indices[count++] = (ushort)corner;
            }
        mesh.LayCells(count, band.Rows + 1, band.Columns + 1);
        return count;
    }

    private int Wet(int corner) => Height(corner % (band.Columns + 1), corner / (band.Columns + 1)) < m_water[corner] ? 1 : 0;

    private void SampleWater(float left)
    {
        for (int row = 0, i = 0; row <= band.Rows; row++)
            for (int column = 0; column <= band.Columns; column++, i++) m_water[i] = country.WaterAt(XOf(left, column), band.DepthOf(row));
    }

    private void SampleHeights(float left)
    {
        for (int row = -1, i = 0; row <= band.Rows + 1; row++)
            for (int column = -1; column <= band.Columns + 1; column++, i++)
                m_heights[i] = country.HeightAt(XOf(left, column), band.DepthOf(row));
    }

    private float Height(int column, int row) => m_heights[(row + 1) * (band.Columns + 3) + column + 1];

    private float XOf(float left, int column) => left + band.Width * column / band.Columns;
}
