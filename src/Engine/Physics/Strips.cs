/*
 * Finds boxes near an area or a ray by sorting them into strips along x. Add enters a box in each
 * strip it spans, and Remove needs the same box to find those strips again. Both searches walk the
 * strips from left to right and hand each matching number to a callback, which must not add or
 * remove boxes meanwhile. A strip is a chain of blocks in which only the first may have room;
 * emptied blocks are kept for reuse.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using nkast.Aether.Physics2D.Collision;

namespace Engine;

/// <summary>
/// Boxes in upright strips of the world, from left to right as a track runs. What is near lies together in memory, so a search reads it at once.
/// </summary>
internal sealed class Strips
{
    private const float k_width = 8;
    /// <summary>
    /// Strip 128 begins at x = 0, so the strips cover -1024 to 7168.
    /// </summary>
    private const int k_count = 1024, k_beforeStart = 128;      // what is further out belongs to the last strip there

    private readonly Block?[] m_strips = new Block?[k_count];
    private readonly Stack<Block> m_spare = [];     // a fast drive leaves no garbage

    public void Add(int number, in AABB box)
    {
        int first = StripAt(box.LowerBound.X), last = StripAt(box.UpperBound.X);
        for (int strip = first; strip <= last; strip++) Add(ref m_strips[strip], new Entry(EdgesOf(box), number, first));
    }

    /// <summary>
    /// The box must span the same strips as when it was added: in a strip without the number, the
    /// search runs off the end of the chain and throws.
    /// </summary>
    public void Remove(int number, in AABB box)
    {
        int last = StripAt(box.UpperBound.X);
        for (int strip = StripAt(box.LowerBound.X); strip <= last; strip++) Remove(ref m_strips[strip], number);
    }

    public void Find(BroadPhaseQueryCallback meet, in AABB area)
    {
        int first = StripAt(area.LowerBound.X), last = StripAt(area.UpperBound.X);
        var limits = LimitsOf(area);
        // A box in several strips counts only in the first one searched: one in 130 to 133 is met
        // in 132 when the search begins there. The callback ends the search with false.
        for (int strip = first; strip <= last; strip++)
            for (var block = m_strips[strip]; block != null; block = block.Next)
                foreach (ref readonly var entry in block.Entries)
                    if (entry.IsWithin(limits) && strip == Math.Max(first, entry.First) && !meet(entry.Number)) return;
    }

    /// <summary>
    /// The ray is a copy, so shortening it here doesn't reach the caller.
    /// </summary>
    public void Find(BroadPhaseRayCastCallback meet, RayCastInput ray)
    {
        var area = AreaOf(ray);
        int first = StripAt(area.LowerBound.X), last = StripAt(area.UpperBound.X);
        var limits = LimitsOf(area);
        for (int strip = first; strip <= last; strip++)
            for (var block = m_strips[strip]; block != null; block = block.Next)
                foreach (ref readonly var entry in block.Entries)
                {
                    if (!entry.IsWithin(limits) || strip != Math.Max(first, entry.First)) continue;
                    // 0 ends the search, a negative answer ignores this box, and any other is the
                    // part of the ray still worth searching.
                    float share = meet(ref ray, entry.Number);
                    if (share == 0) return;
                    if (share < 0) continue;
                    ray.MaxFraction = share;
                    // Boxes beyond the shortened ray now fail the comparison. First stays as it
                    // was, since it decides in which strip a box counts.
                    limits = LimitsOf(AreaOf(ray));
                }
    }

    /// <summary>
    /// Clamped before the cast, so cutting off the fraction rounds down on both sides of 0: x = 20
    /// gives 130, x = -4 gives 127, x = -2000 gives 0.
    /// </summary>
    private static int StripAt(float x) => (int)Math.Clamp(x / k_width + k_beforeStart, 0, k_count - 1);

    private static AABB AreaOf(in RayCastInput ray)
    {
        Vector2 from = ray.Point1.ToGame(), to = from + ray.MaxFraction * (ray.Point2.ToGame() - from);
        return new AABB(Vector2.Min(from, to).ToAether(), Vector2.Max(from, to).ToAether());
    }

    // So that one comparison tells whether two boxes overlap.
    private static Vector128<float> EdgesOf(in AABB box) =>
        Vector128.Create(box.LowerBound.X, box.LowerBound.Y, -box.UpperBound.X, -box.UpperBound.Y);

    /// <summary>
    /// Upper edges are negated on both sides to turn "at least" into "at most": a box from 2 to 5
    /// meets an area from 4 to 9, as 2 &lt;= 9 and -5 &lt;= -4. Touching counts.
    /// </summary>
    private static Vector128<float> LimitsOf(in AABB area) =>
        Vector128.Create(area.UpperBound.X, area.UpperBound.Y, -area.LowerBound.X, -area.LowerBound.Y);

    private void Add(ref Block? strip, in Entry entry)
    {
        // True for an empty strip as well as for a full first block. The new block goes in front,
        // so those behind it are all full.
        if (strip is not { IsFull: false })
        {
            var block = m_spare.TryPop(out var spare) ? spare : new Block();
            block.Next = strip;
            strip = block;
        }
        strip.Add(entry);
    }

    // Only the first block of a strip may have room, so its last entry fills the gap.
    private void Remove(ref Block? strip, int number)
    {
        var block = strip!;
        int place;
        while ((place = block.PlaceOf(number)) < 0) block = block.Next!;
        // The left side is worked out before TakeLast lowers the count, so the place is valid even
        // when the entry is itself the last one; it is then written back just past the new end.
        block.Entries[place] = strip!.TakeLast();
        if (!strip.Entries.IsEmpty) return;
        // Only empty blocks become spare, so Add can fill one from its start; it also replaces the
        // old Next.
        m_spare.Push(strip);
        strip = strip.Next;
    }

    /// <param name="First">The first strip that it is in: a search through several meets it once.</param>
    private readonly record struct Entry(Vector128<float> Edges, int Number, int First)
    {
        public bool IsWithin(Vector128<float> limits) => Vector128.LessThanOrEqualAll(Edges, limits);
    }

    private sealed class Block
    {
        private const int k_length = 16;

        private Room m_room;
        private int m_count;

        public Block? Next { get; set; }

        public bool IsFull => m_count == k_length;

        public Span<Entry> Entries => ((Span<Entry>)m_room)[..m_count];

        public void Add(in Entry entry) => m_room[m_count++] = entry;

        public Entry TakeLast() => m_room[--m_count];

        public int PlaceOf(int number)
        {
            var entries = Entries;
            for (int i = 0; i < entries.Length; i++)
                if (entries[i].Number == number) return i;
            return -1;
        }

        /// <summary>
        /// The entries lie within the block itself, not in an array elsewhere, so a search reads
        /// them in a row.
        /// </summary>
        [InlineArray(k_length)]
        private struct Room { private Entry m_first; }
    }
}
