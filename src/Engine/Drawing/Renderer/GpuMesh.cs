using System.Numerics;

namespace Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class GpuMesh
{
    // From so many tones of the palette on, a triangle runs through several layers. Few such triangles don't show.
    private const float k_severalTones = 0.12f, k_few = 0.04f;

    private int m_version = -1;

    public GpuPlace? Place { get; private set; }

    public int IndexCount { get; private set; }

    /// <summary>Its colour really changes within its triangles. That of sand, which may have layers as well, hardly does.</summary>
    public bool IsLayered { get; private set; }

    /// <summary>None where it changes all the time, or where the graphics card finds out quickly enough what looks at the viewer.</summary>
    public Faces? Faces { get; private set; }

    /// <summary>When a picture last showed it, in milliseconds.</summary>
    public long LastUse { get; set; }

    /// <summary>When it was sent to the graphics card.</summary>
    public long Arrival { get; private set; }

    public bool Has(Mesh mesh) => m_version == mesh.Version;

    public void Update(Mesh mesh, GpuPlace place, long now, bool knowsFaces)
    {
        m_version = mesh.Version;
        IndexCount = mesh.IndexCount;
        Place = place;
        Arrival = now;
        IsLayered = HasLayers(mesh.Uv, mesh.Indices);
        place.Shelf.Fill(place, mesh);
        Faces = knowsFaces && !place.Shelf.Changes ? Faces ?? new Faces() : null;
        Faces?.Learn(mesh);
    }

    /// <param name="first">The first copy to draw.</param>
    /// <param name="runs">Of the picture's faces, or of the mesh's own indices.</param>
    public void Draw(InstanceBuffer copies, int first, int count, ReadOnlySpan<(int First, int Count)> runs, FaceBuffer? faces = null) =>
        Place!.Shelf.Draw(Place, copies, first, count, runs, faces);

    private static bool HasLayers(ReadOnlySpan<Vector2> uv, ReadOnlySpan<ushort> indices)
    {
        int count = 0;
        for (int i = 0; i < indices.Length; i += 3)
        {
            float a = uv[indices[i]].Y, b = uv[indices[i + 1]].Y, c = uv[indices[i + 2]].Y;
            if (MathF.Max(a, MathF.Max(b, c)) - MathF.Min(a, MathF.Min(b, c)) > k_severalTones) count++;
        }
        return count > k_few * indices.Length / 3;
    }
}
