// Bends a straight ground tile over hills: the tile's x runs along the curve, its height stands on it.
using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class GroundBend
{
    public static Mesh Lay(Mesh tile, float start, Func<float, float> height)
    {
        var mesh = new Mesh(tile.VertexCount, tile.IndexCount);
        tile.Uv.CopyTo(mesh.Uv);
        tile.Colors.CopyTo(mesh.Colors);
        tile.Indices.CopyTo(mesh.Indices);
        for (int i = 0; i < tile.VertexCount; i++)
        {
            // Stones, posts and flowers move with their pivot and stay stiff.
            var fromPivot = tile.SecondUv[i];
            float x = start + tile.Positions[i].X + fromPivot.X, slope = (height(x + 0.1f) - height(x - 0.1f)) / 0.2f;
            mesh.Positions[i] = new Vector3(x - fromPivot.X, height(x) + tile.Positions[i].Y, tile.Positions[i].Z);
            float turn = fromPivot == Vector2.Zero ? MathF.Abs(tile.Normals[i].Y) : 0;
            mesh.Normals[i] = Vector3.Normalize(tile.Normals[i] + new Vector3(-slope * turn, 0, 0));
        }
        mesh.Changed();
        return mesh;
    }
}
