using Engine;

namespace BobbleRally;

/// <summary>content/tracks/chunks.json: the names of all chunks.</summary>
public sealed record ChunkListData(string[] Chunks);

/// <summary>
/// The chunks for one random track, sorted by difficulty, with separate lists for chunks that may begin a track. Chunks that don't fit the track are
/// removed when they are found, so each track needs a library of its own.
/// </summary>
public sealed class LevelChunkLibrary
{
    private const int k_difficulties = 8;

    private readonly Obstacle[] m_without;

    // Index 0 holds all chunks, and each other index those of one difficulty.
    private readonly List<LevelChunk>[] m_startFilters, m_mainFilters;

    /// <param name="without">Chunks with one of these obstacles are left out.</param>
    public LevelChunkLibrary(IReadOnlyCollection<LevelChunk> chunks, Obstacle[] without)
    {
        m_without = without;
        m_startFilters = FiltersOf(chunks.Where(chunk => chunk.IsStartChunk));
        m_mainFilters = FiltersOf(chunks.Where(chunk => !chunk.IsStartChunk));
    }

    /// <summary>There is at least one chunk to begin with, and one to go on with.</summary>
    public bool IsComplete => m_startFilters[0].Count > 0 && m_mainFilters[0].Count > 0;

    public static List<LevelChunk> ReadChunks(World world) => (world.Resources.Find<ChunkListData>(Track.PathOf("chunks"))?.Chunks ?? [])
        .Select(name => world.Resources.Find<LevelData>(Track.PathOf(name)) is { } data ? new LevelChunk(name, data) : null)
        .OfType<LevelChunk>().ToList();

    /// <summary>Chooses a chunk of the wanted difficulty, or else an easier one, or else a harder one. If none of them fits, any chunk is taken.</summary>
    /// <param name="chance">From 0 up to 1.</param>
    /// <param name="difficulty">1 to 8.</param>
    /// <param name="exclude">The previous chunk, which isn't chosen again.</param>
    public LevelChunk GetLevelChunkFromLibrary(float chance, int difficulty, bool isStart, LevelChunk? exclude)
    {
        var filter = GetLevelChunkFilter(isStart ? m_startFilters : m_mainFilters, difficulty, exclude);
        return filter[(int)(filter.Count * chance)];
    }

    private List<LevelChunk> GetLevelChunkFilter(List<LevelChunk>[] filters, int difficulty, LevelChunk? exclude)
    {
        if (filters[0].Count == 1) return filters[0];
        for (int wanted = difficulty; wanted >= 1; wanted--)
            if (ProcessFilter(filters[wanted], exclude)) return filters[wanted];
        for (int wanted = difficulty + 1; wanted <= k_difficulties; wanted++)
            if (ProcessFilter(filters[wanted], exclude)) return filters[wanted];
        return filters[0];
    }

    private bool ProcessFilter(List<LevelChunk> filter, LevelChunk? exclude)
    {
        filter.RemoveAll(chunk => chunk == exclude || !ValidateChunk(chunk));
        return filter.Count > 0;
    }

    private bool ValidateChunk(LevelChunk chunk) => !chunk.Sections.SelectMany(SectionKinds.ObstaclesIn).Any(m_without.Contains);

    private static List<LevelChunk>[] FiltersOf(IEnumerable<LevelChunk> chunks)
    {
        var filters = new List<LevelChunk>[k_difficulties + 1];
        filters[0] = [.. chunks];
        for (int difficulty = 1; difficulty <= k_difficulties; difficulty++)
            filters[difficulty] = filters[0].FindAll(chunk => chunk.DifficultyNumber == difficulty);
        return filters;
    }
}
