namespace Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class GpuMesh
{
    private int m_version = -1;

    public GpuPlace? Place { get; private set; }

    public int IndexCount { get; private set; }

    /// <summary>When a picture last showed it, in milliseconds.</summary>
    public long LastUse { get; set; }

    /// <summary>When it was sent to the graphics card.</summary>
    public long Arrival { get; private set; }

    public bool Has(Mesh mesh) => m_version == mesh.Version;

    public void Update(Mesh mesh, GpuPlace place, long now)
    {
        m_version = mesh.Version;
        IndexCount = mesh.IndexCount;
        Place = place;
        Arrival = now;
        place.Shelf.Fill(place, mesh);
    }

    /// <param name="first">The first copy to draw.</param>
    /// <param name="runs">Of the mesh's indices.</param>
    public void Draw(InstanceBuffer copies, int first, int count, ReadOnlySpan<(int First, int Count)> runs) =>
        Place!.Shelf.Draw(Place, copies, first, count, runs);
}
