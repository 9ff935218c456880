using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The rows of all ridges in a world, side by side in memory: from near to far, and at one depth from left to right.</summary>
internal sealed class RidgeRows
{
    private static readonly Comparison<RidgeRow> s_nearFirst = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Bounds.Min.X.CompareTo(b.Bounds.Min.X);

    private readonly List<RidgeRow> m_all = [];
    private bool m_isKnown;

    /// <summary>To be called when ridges have come, gone or been laid elsewhere.</summary>
    public void Forget()
    {
        m_isKnown = false;
        m_all.Clear();
    }

    public ReadOnlySpan<RidgeRow> Of(World world)
    {
        if (!m_isKnown) Find(world);
        return CollectionsMarshal.AsSpan(m_all);
    }

    private void Find(World world)
    {
        m_isKnown = true;
        var all = world.FindAll<Ridges>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Ridges { IsRunning: true } land)
                for (int row = 0; row < land.Rows.Count; row++) m_all.Add(new RidgeRow(land, row));
        m_all.Sort(s_nearFirst);
    }
}

internal readonly struct RidgeRow(Ridges land, int number)
{
    public Ridges Land { get; } = land;
    public Bounds Bounds { get; } = land.Rows.BoundsOf(number);

    /// <summary>Only what stands beyond this depth is hidden.</summary>
    public float Depth { get; } = MathF.Max(land.Rows.BoundsOf(number).Min.Z, land.Behind);

    public ReadOnlySpan<Four> Points => Land.Rows[number];
}
