/*
 * Holds the arrays behind a mesh's spans. Grow only ever lengthens them and keeps their contents,
 * so they can be longer than the mesh's counts.
 */
using System.Numerics;

namespace Engine;

/// <summary>The memory of a mesh.</summary>
internal sealed class MeshArrays
{
    public Vector3[] Positions = [], Normals = [];
    public Vector2[] Uv = [], SecondUv = [];
    public Rgba[] Colors = [];
    public ushort[] Indices = [];

    public void Grow(int vertices, int indices)
    {
        // Positions answers for all five vertex arrays, which are resized together here.
        if (vertices > Positions.Length)
        {
            Array.Resize(ref Positions, vertices);
            Array.Resize(ref Normals, vertices);
            Array.Resize(ref Uv, vertices);
            Array.Resize(ref SecondUv, vertices);
            Array.Resize(ref Colors, vertices);
        }
        if (indices > Indices.Length) Array.Resize(ref Indices, indices);
    }
}
