/*
 * Turns the heights of MapGround and the line of MapRoad into meshes whose points are all in the
 * map's own coordinates, with x to the right and z away from the viewer. Each builder knows its
 * vertex and index counts beforehand, fills the vertices row by row or ring by ring, and then
 * links them into triangles that all turn the same way. Colours are places in the palette, written
 * to Uv. The world count must be the one the ground was made with, or road and rivers won't fit
 * the hills.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Builds the meshes for the land, the rivers and the road of the map.</summary>
internal sealed class MapMeshes(MapGround ground, Palette palette, int worlds)
{
    private const int k_columns = 56, k_rows = 48, k_riverColumns = 10, k_stepsPerMark = 14;
    private const float k_outskirts = 100, k_patchesPerUnit = 0.06f, k_patches = 0.6f;
    private const float k_bank = 2.5f;          // the distance to the bank for each unit of depth
    /// <summary>
    /// Lifts keep the layers apart: the road's edges lie 0.07 above the ground, its surface 0.14
    /// and the dashes 0.21. Cross goes k_dashWidth to both sides, so a dash is 0.4 wide.
    /// </summary>
    private const float k_waterLine = 0.75f, k_edge = 0.32f, k_dashWidth = 0.2f, k_lift = 0.07f;

    /// <summary>The land of a world, from river to river. The first and last world go on to the edge of the picture.</summary>
    public Mesh MakeLand(int world, MapLandData data)
    {
        var mesh = new Mesh((k_columns + 1) * (k_rows + 1), k_columns * k_rows * 6);
        float color = palette.PlaceOf(data.Ground);
        for (int row = 0, i = 0; row <= k_rows; row++)
        {
            float depth = float.Lerp(MapGround.Front, MapGround.Back, row / (float)k_rows);
            // Neighbours take their shared border from the same RiverAt, so their land meets
            // without a gap in the middle of the river.
            float left = MapGround.RiverAt(world - 1, depth) - (world == 0 ? k_outskirts : 0);
            float right = MapGround.RiverAt(world, depth) + (world == worlds - 1 ? k_outskirts : 0);
            for (int column = 0; column <= k_columns; column++, i++)
            {
                var place = new Vector2(float.Lerp(left, right, column / (float)k_columns), depth);
                // The noise is read at the place on the whole map, not within the world, so
                // patches run on across a border.
                float patch = (Noise.Layered(place.X * k_patchesPerUnit, place.Y * k_patchesPerUnit, 3) - 0.5f) * k_patches;
                mesh.Positions[i] = ground.At(place);
                mesh.Uv[i] = new Vector2(color, Math.Clamp(data.Shade + patch, 0.02f, 0.98f));
                mesh.Colors[i] = new Rgba(0, 0, 255, 0);
            }
        }
        // This needs its own loop, as a normal depends on vertices in the next row.
        for (int i = 0; i < mesh.VertexCount; i++) mesh.Normals[i] = NormalAt(mesh, i % (k_columns + 1), i / (k_columns + 1));
        Join(mesh, k_columns, k_rows);
        return mesh;
    }

    /// <summary>
    /// Only for a world with another one behind it, as the ground has no bed elsewhere. The mesh
    /// reaches a full RiverWidth to each side, so its outer columns run under the banks and the
    /// land itself draws the shoreline.
    /// </summary>
    public Mesh MakeRiver(int world)
    {
        var mesh = new Mesh((k_riverColumns + 1) * (k_rows + 1), k_riverColumns * k_rows * 6);
        float color = palette.PlaceOf("water");
        for (int row = 0, i = 0; row <= k_rows; row++)
            for (int column = 0; column <= k_riverColumns; column++, i++)
            {
                float depth = float.Lerp(MapGround.Front, MapGround.Back, row / (float)k_rows), aside = 2f * column / k_riverColumns - 1;
                var place = new Vector3(MapGround.RiverAt(world, depth) + aside * MapGround.RiverWidth, MapGround.PlainAt(depth) - k_waterLine, depth);
                // The last value is positive over the bed and negative under the banks. In the
                // middle it is 2.5 * (1.9 - 0.75) = 2.875, and at the outer columns 2.5 * -0.75 =
                // -1.875.
                WaterSurface.Set(mesh, i, place, color, k_bank * (place.Y - ground.HeightAt(new(place.X, depth))));
            }
        Join(mesh, k_riverColumns, k_rows);
        return mesh;
    }

    /// <summary>A strip on the ground along the road. With a colour, it is the wider strip below the road that forms its edges.</summary>
    public Mesh MakeRoad(int world, string? edge)
    {
        float from = world == 0 ? -4 : world * MapRoad.MarksPerWorld - 5, to = world * MapRoad.MarksPerWorld + (world == worlds - 1 ? 13 : 12);
        // Both ends are whole marks, so the cast loses nothing: the first of several worlds has
        // (12 + 4) * 14 = 224 rows.
        int rows = (int)((to - from) * k_stepsPerMark);
        var mesh = new Mesh(2 * (rows + 1), rows * 6);
        float width = edge != null ? MapRoad.Width / 2 + k_edge : MapRoad.Width / 2;
        var uv = new Vector2(palette.PlaceOf(edge ?? "dirt"), edge != null ? 0.12f : 0.25f);
        for (int row = 0; row <= rows; row++) Cross(mesh, 2 * row, from + row / (float)k_stepsPerMark, width, edge != null ? k_lift : 2 * k_lift, uv);
        Join(mesh, 1, rows);
        return mesh;
    }

    /// <summary>Each lawn consists of rings around its middle, so that it follows the ground. The outermost ring is the kerb.</summary>
    public Mesh MakeLawns(MapLandData.Lawn[] lawns, int world)
    {
        const int Corners = 32, Rings = 7;
        const float Kerb = 0.35f;
        var mesh = new Mesh(lawns.Length * Rings * (Corners + 1), lawns.Length * (Rings - 1) * Corners * 6);
        var grass = new Vector2(palette.PlaceOf("grass"), 0.3f);
        var kerb = new Vector2(palette.PlaceOf("cream"), 0.12f);
        int vertex = 0, count = 0;
        foreach (var lawn in lawns)
            for (int ring = 0; ring < Rings; ring++)
                for (int corner = 0; corner <= Corners; corner++, vertex++)
                {
                    bool isKerb = ring >= Rings - 2;
                    // Rings 0 to 4 have the shares 0, 0.25, 0.5, 0.75 and 1. Ring 5 also gets 1:
                    // it repeats the outline in the kerb's colour, so that grass and kerb don't
                    // blend. Ring 6 is then pushed outwards.
                    float share = MathF.Min(ring / (Rings - 3f), 1);
                    var edge = lawn.At(corner * MathF.Tau / Corners, share);
                    if (ring == Rings - 1) edge += Vector2.Normalize(edge - lawn.Place) * Kerb;
                    var place = ground.At(edge + new Vector2(world * MapRoad.WorldWidth, 0)) + new Vector3(0, 2 * k_lift, 0);
                    Set(mesh, vertex, place, isKerb ? kerb : grass, gloss: 0);
                    // The first ring and the first corner have nothing before them to link to. The
                    // last corner repeats the place of the first, which closes the ring.
                    if (ring == 0 || corner == 0) continue;
                    int inner = vertex - Corners - 1;
                    foreach (int end in (ReadOnlySpan<int>)[inner - 1, vertex - 1, vertex, inner - 1, vertex, inner]) mesh.Indices[count++] = (ushort)end;
                }
        mesh.Changed();
        return mesh;
    }

    /// <summary>The dashes along the road, each with four corners.</summary>
    public Mesh MakeDashes(IReadOnlyList<(float From, float To)> dashes)
    {
        var mesh = new Mesh(4 * dashes.Count, 6 * dashes.Count);
        for (int i = 0; i < dashes.Count; i++)
        {
            // MapDashes.Paint sets the real colours and calls Changed. It finds a vertex's dash by
            // i / 4, so each dash must keep its four vertices in a row.
            Cross(mesh, 4 * i, dashes[i].From, k_dashWidth, 3 * k_lift, default);
            Cross(mesh, 4 * i + 2, dashes[i].To, k_dashWidth, 3 * k_lift, default);
            ReadOnlySpan<int> corners = [0, 1, 3, 0, 3, 2];
            for (int corner = 0; corner < corners.Length; corner++) mesh.Indices[6 * i + corner] = (ushort)(4 * i + corners[corner]);
        }
        return mesh;
    }

    /// <summary>
    /// Sets a left and a right vertex across the road, each at the height of its own place. The
    /// width counts from the middle to one side.
    /// </summary>
    private void Cross(Mesh mesh, int vertex, float mark, float width, float lift, Vector2 uv)
    {
        const float Ahead = 0.02f;
        var place = MapRoad.At(mark, worlds);
        var next = MapRoad.At(mark + Ahead, worlds);
        var along = Vector2.Normalize(next - place);
        var left = new Vector2(-along.Y, along.X) * width;
        Set(mesh, vertex, ground.At(place + left) + new Vector3(0, lift, 0), uv, gloss: 0);
        Set(mesh, vertex + 1, ground.At(place - left) + new Vector3(0, lift, 0), uv, gloss: 0);
    }

    private static void Set(Mesh mesh, int vertex, Vector3 place, Vector2 uv, byte gloss)
    {
        mesh.Positions[vertex] = place;
        mesh.Uv[vertex] = uv;
        mesh.Normals[vertex] = MapGround.Upwards;
        mesh.Colors[vertex] = new Rgba(0, 0, 255, gloss);
    }

    /// <summary>
    /// The slope between the neighbours on both sides. At the border, clamping puts the vertex
    /// itself in place of the missing neighbour.
    /// </summary>
    private static Vector3 NormalAt(Mesh land, int column, int row)
    {
        var along = Corner(column + 1, row) - Corner(column - 1, row);
        var away = Corner(column, row + 1) - Corner(column, row - 1);
        return Vector3.Normalize(Vector3.Cross(away, along));

        Vector3 Corner(int column, int row) =>
            land.Positions[Math.Clamp(row, 0, k_rows) * (k_columns + 1) + Math.Clamp(column, 0, k_columns)];
    }

    /// <summary>
    /// Expects columns + 1 vertices per row, and must come last, as it reports the mesh as changed.
    /// With one column, the first square has the corners 0, 1, 3 and 2.
    /// </summary>
    private static void Join(Mesh mesh, int columns, int rows)
    {
        int count = 0;
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int near = row * (columns + 1) + column, far = near + columns + 1;
                foreach (int corner in (ReadOnlySpan<int>)[near, near + 1, far + 1, near, far + 1, far]) mesh.Indices[count++] = (ushort)corner;
            }
        mesh.Changed();
    }
}
