using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <param name="position">-1 to 1 across the window, y up.</param>
/// <param name="color">A byte each for red, green, blue and cover.</param>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct PieceCorner(Vector2 position, Vector2 texture, uint color)
{
    private const int k_sameColor = 2;      // of 255

    public readonly Vector2 Position = position;
    private readonly Vector2 m_texture = texture;
    private readonly uint m_color = color;

    /// <param name="pixel">The size of one, in the units of <see cref="Position"/>.</param>
    public bool LooksLike(in PieceCorner other, Vector2 pixel)
    {
        var way = Vector2.Abs(Position - other.Position);
        return way.X < pixel.X / 2 && way.Y < pixel.Y / 2 && m_texture == other.m_texture && (m_color == other.m_color || HasColorLike(other));
    }

    private bool HasColorLike(in PieceCorner other)
    {
        for (int part = 0; part < 32; part += 8)
            if (Math.Abs((int)(m_color >> part & 255) - (int)(other.m_color >> part & 255)) > k_sameColor) return false;
        return true;
    }
}

/// <summary>What has to be the same for all that one call to the graphics card draws.</summary>
/// <param name="Texture">None for the atlas.</param>
/// <param name="IsSharp">Its pixels lie exactly on the window's.</param>
internal readonly record struct PieceLook(Texture? Texture, bool IsSharp, Rect? Clip);

/// <summary>Pieces of one look, with four corners each.</summary>
internal sealed class PieceGroup
{
    private readonly List<(Vector2 Min, Vector2 Max)> m_areas = [];

    public PieceLook Look { get; private set; }
    public List<PieceCorner> Corners { get; } = [];

    public void Begin(PieceLook look)
    {
        Look = look;
        Corners.Clear();
        m_areas.Clear();
    }

    public void Add(ReadOnlySpan<PieceCorner> corners, Vector2 min, Vector2 max)
    {
        Corners.AddRange(corners);
        m_areas.Add((min, max));
    }

    public bool LooksLike(PieceGroup other, Vector2 pixel)
    {
        if (Look != other.Look || Corners.Count != other.Corners.Count) return false;
        var corners = CollectionsMarshal.AsSpan(Corners);
        var others = CollectionsMarshal.AsSpan(other.Corners);
        for (int i = 0; i < corners.Length; i++)
            if (!corners[i].LooksLike(others[i], pixel)) return false;
        return true;
    }

    public bool Touches(Vector2 min, Vector2 max)
    {
        foreach (var area in CollectionsMarshal.AsSpan(m_areas))
            if (area.Min.X < max.X && min.X < area.Max.X && area.Min.Y < max.Y && min.Y < area.Max.Y) return true;
        return false;
    }
}

/// <summary>
/// All that an interface shows in one picture. A call to the graphics card costs as much as a hundred pieces, so what would need
/// another one joins an earlier group of its look, if it touches nothing that is drawn in between.
/// </summary>
internal sealed class PieceList
{
    /// <summary>As many corners as two bytes can tell apart. Only the longest of lists come near it.</summary>
    public const int Most = 65_536;

    private readonly List<PieceGroup> m_groups = [];
    private int m_groupCount;

    public int CornerCount { get; private set; }

    /// <summary>In the order in which they are drawn.</summary>
    public ReadOnlySpan<PieceGroup> Groups => CollectionsMarshal.AsSpan(m_groups)[..m_groupCount];

    public void Clear()
    {
        m_groupCount = 0;
        CornerCount = 0;
    }

    /// <summary>Above what was added before.</summary>
    public void Add(PieceLook look, ReadOnlySpan<PieceCorner> corners)
    {
        if (CornerCount + corners.Length > Most) return;
        CornerCount += corners.Length;
        var min = corners[0].Position;
        var max = corners[0].Position;
        foreach (ref readonly var corner in corners)
        {
            min = Vector2.Min(min, corner.Position);
            max = Vector2.Max(max, corner.Position);
        }
        FindGroup(look, min, max).Add(corners, min, max);
    }

    /// <summary>Nobody would see the difference: nothing has moved by half a pixel.</summary>
    public bool LooksLike(PieceList other, Vector2 window)
    {
        if (m_groupCount != other.m_groupCount) return false;
        for (int i = 0; i < m_groupCount; i++)
            if (!m_groups[i].LooksLike(other.m_groups[i], new Vector2(2) / window)) return false;
        return true;
    }

    private PieceGroup FindGroup(PieceLook look, Vector2 min, Vector2 max)
    {
        for (int i = m_groupCount - 1; i >= 0; i--)
            if (m_groups[i].Look == look) return m_groups[i];
            else if (m_groups[i].Touches(min, max)) break;
        if (m_groupCount == m_groups.Count) m_groups.Add(new PieceGroup());
        var group = m_groups[m_groupCount++];
        group.Begin(look);
        return group;
    }
}
