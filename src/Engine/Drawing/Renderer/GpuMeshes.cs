namespace Engine;

/// <summary>The meshes that were drawn lately. What isn't seen for a while leaves the graphics card and comes back when needed.</summary>
internal sealed class GpuMeshes
{
    // Milliseconds. What comes back in a race must be sent anew; a place that was left behind rarely comes back.
    private const int k_keptFor = 120_000, k_placeKeptFor = 10_000, k_sweepEvery = 4000;

    // What is sent again so soon changes with each frame. It gets a shelf of its own, with new memory each time.
    private const int k_soon = 500;

    private const int k_vertices = 32_768, k_indices = 98_304;          // on a shelf

    private readonly Dictionary<Mesh, GpuMesh> m_meshes = [];
    private readonly List<GpuShelf> m_shelves = [];         // that meshes share
    private readonly List<Mesh> m_old = [];
    private readonly MeshArrays m_arrays = new();
    private long m_now = Environment.TickCount64, m_nextSweep;

    /// <summary>The graphics card is the processor: it shouldn't have to look for the faces that nobody sees.</summary>
    public bool KnowFaces { get; set; }

    public GpuMesh Find(DrawBatch batch) => Update(batch.Mesh, batch.OnCard ??= OnCard(batch.Mesh));

    public GpuMesh Find(Mesh mesh) => Update(mesh, OnCard(mesh));

    /// <summary>Once for each picture. Answers with the meshes that have gone.</summary>
    /// <param name="isNewStage">What isn't from a file was made for the stage before. It would keep all of that in memory.</param>
    public List<Mesh> Sweep(bool isNewStage)
    {
        m_old.Clear();
        m_now = Environment.TickCount64;
        if (m_now < m_nextSweep && !isNewStage) return m_old;
        m_nextSweep = m_now + k_sweepEvery;
        foreach (var (mesh, onCard) in m_meshes)
            if (m_now - onCard.LastUse > (mesh.IsPlace ? k_placeKeptFor : k_keptFor) || (isNewStage && (mesh.IsPlace || mesh.Maker == null)))
                m_old.Add(mesh);
        foreach (var mesh in m_old)
        {
            Free(m_meshes[mesh].Place);
            m_meshes.Remove(mesh);
        }
        return m_old;
    }

    private GpuMesh OnCard(Mesh mesh) => m_meshes.GetValueOrDefault(mesh) ?? (m_meshes[mesh] = new GpuMesh());

    private GpuMesh Update(Mesh mesh, GpuMesh onCard)
    {
        if (!onCard.Has(mesh)) Send(mesh, onCard);
        onCard.LastUse = m_now;
        return onCard;
    }

    private void Send(Mesh mesh, GpuMesh toCard)
    {
        mesh.Borrow(m_arrays);
        toCard.Update(mesh, FindPlace(toCard, Math.Max(mesh.VertexCount, 1), Math.Max(mesh.IndexCount, 1)), m_now, KnowFaces);
        mesh.Forget();
    }

    private GpuPlace FindPlace(GpuMesh mesh, int vertices, int indices)
    {
        bool changes = mesh.Place != null && m_now - mesh.Arrival < k_soon;
        if (mesh.Place is { } place && place.Vertices >= vertices && place.Indices >= indices && changes != m_shelves.Contains(place.Shelf)) return place;
        Free(mesh.Place);
        // With room to grow: tracks and ropes get longer from picture to picture.
        if (changes) return new GpuShelf(2 * vertices, 2 * indices, changes).Take(2 * vertices, 2 * indices)!;
        foreach (var shelf in m_shelves)
            if (shelf.Take(vertices, indices) is { } free) return free;
        m_shelves.Add(new GpuShelf(Math.Max(vertices, k_vertices), Math.Max(indices, k_indices)));
        return m_shelves[^1].Take(vertices, indices)!;
    }

    private void Free(GpuPlace? place)
    {
        if (place == null) return;
        place.Shelf.Give(place);
        if (!place.Shelf.IsEmpty) return;
        place.Shelf.Dispose();
        m_shelves.Remove(place.Shelf);
    }
}
