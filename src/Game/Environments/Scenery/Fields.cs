using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Chooses what lies side by side behind the track, like a patchwork. The same place always has the same field.</summary>
public sealed class Fields(Country country, Landmarks[] landmarks, FieldData data)
{
    private const float k_slant = 0.7f;             // how far the far edge of a field lies to the right, for each unit of depth
    private const float k_clumps = 0.011f;          // farms per unit
    private const float k_dry = 0.8f;
    private const float k_step = 2;
    private const float k_bulge = 0.1f;             // how much less than its mean climb a field may rise anywhere: none goes over a crest

    // A field is tried at its corners and in its middle, as shares of its size.
    private static readonly Vector2[] s_tried = [new(0, 0), new(-0.45f, -0.45f), new(0.45f, -0.45f), new(-0.45f, 0.45f), new(0.45f, 0.45f)];

    private readonly Dictionary<(int Column, int Row), int> m_known = new(capacity: 256);
    private readonly Dictionary<int, float?> m_places = new(capacity: 64);
    private readonly List<Vector2> m_tops = [];
    private readonly SeededRandom m_random = new();

    public FieldData Data => data;

    public float Far => data.Near + data.Rows * data.Size.Y;

    /// <summary>How far the last row reaches to the right of its column.</summary>
    public float Reach => k_slant * (Far - data.Near) + data.Size.X;

    /// <summary>The number of the model that lies there; negative for none.</summary>
    public int Find(int column, int row)
    {
        if (!m_known.TryGetValue((column, row), out int kind)) m_known[(column, row)] = kind = Choose(column, row);
        return kind;
    }

    /// <summary>The place of a point of a field, which is given from the field's middle.</summary>
    public Vector2 PlaceOf(int column, int row, float right, float back)
    {
        float middle = (row + 0.5f) * data.Size.Y, x = data.AreOnKnolls ? PlaceIn(column) ?? 0 : (column + 0.5f) * data.Size.X + k_slant * middle;
        return new Vector2(x + right + k_slant * back, data.Near + middle + back);
    }

    /// <summary>Whether a plant at this place would grow in a field.</summary>
    public bool IsTaken(float x, float depth)
    {
        if (depth < data.Near || depth >= Far) return false;
        if (data.AreOnKnolls) return IsOnSlope(x - k_slant * (depth - data.Near - data.Size.Y / 2));
        float back = depth - data.Near;
        return Find((int)MathF.Floor((x - k_slant * back) / data.Size.X), (int)(back / data.Size.Y)) >= 0;
    }

    private bool IsOnSlope(float x)
    {
        int middle = (int)MathF.Floor(x / data.Size.X);
        for (int column = middle - 1; column <= middle + 1; column++)
            if (PlaceIn(column) is { } place && MathF.Abs(x - place) < data.Size.X / 2 && Find(column, 0) >= 0) return true;
        return false;
    }

    /// <summary>Where the one in a column lies: before a round hill, or in the middle where there is none nearby.</summary>
    private float? PlaceIn(int column)
    {
        if (m_places.TryGetValue(column, out float? known)) return known;
        float width = data.Size.X, left = column * width, middle = left + width / 2;
        float? place = middle;
        country.FindKnolls(m_tops, middle - width, middle + width);
        foreach (var top in m_tops)
            place = top.X >= left && top.X < left + width ? top.X : place == middle ? null : place;
        return m_places[column] = place;
    }

    private int Choose(int column, int row)
    {
        const int None = -1;
        if (data.AreOnKnolls && PlaceIn(column) == null) return None;
        var middle = PlaceOf(column, row, 0, 0);
        if (Noise.Layered((middle.X + country.Landscape) * k_clumps, row * 0.35f + data.Near, 2) > data.Share) return None;
        if (ClimbAt(middle, data.Size.Y / 2) < data.Climb) return None;
        foreach (var share in s_tried)
        {
            var place = PlaceOf(column, row, share.X * data.Size.X, share.Y * data.Size.Y);
            if (ClimbAt(place, k_step) < data.Climb - k_bulge || !country.IsFirm(place.X, place.Y)) return None;
            if (country.HeightAt(place.X, place.Y) < country.WaterAt(place.X, place.Y) + k_dry) return None;
        }
        foreach (var sights in landmarks)
            if (sights.Meets(middle, data.Size / 2)) return None;
        m_random.Begin((ulong)(long)(middle.X + country.Landscape + 31 * middle.Y));
        return m_random.Between(0, data.Models.Length);
    }

    /// <param name="half">Half of the way over which it is measured.</param>
    private float ClimbAt(Vector2 place, float half) =>
        (country.HeightAt(place.X, place.Y + half) - country.HeightAt(place.X, place.Y - half)) / (2 * half);
}
