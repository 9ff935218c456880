using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where the sights along the way stand: one in each stretch of land, and always the same one.</summary>
/// <param name="clearFrom">Distance behind the middle of the track: from there on nothing may hide them.</param>
public sealed class Landmarks(Country country, LandmarkData[] kinds, float clearFrom)
{
    public const float k_stretch = 84;

    private readonly SeededRandom m_random = new();

    public float Far { get; } = kinds.Length == 0 ? 0 : kinds.Max(kind => kind.Far);

    /// <summary>None where the land is too wet.</summary>
    public LandmarkData? Find(int stretch, out Vector3 place)
    {
        float left = stretch * k_stretch;
        int turn = stretch + (int)(country.Landscape / k_stretch);
        var kind = kinds[(turn % kinds.Length + kinds.Length) % kinds.Length];
        m_random.Begin((ulong)(long)(left + country.Landscape + clearFrom));
        float x = left + m_random.Between(0.15f, 0.85f) * k_stretch, depth = m_random.Between(kind.Near, kind.Far);
        if (kind.IsAfloat && country.RiverAt(x) is { } river)
        {
            place = new Vector3(x, country.WaterAt(x, river), river);
            return kind;
        }
        place = new Vector3(x, country.HeightAt(x, depth) + kind.Height, depth);
        return kind.Height > 0 || country.IsFirm(x, depth) ? kind : null;
    }

    /// <summary>No tree grows through a house, nor between it and the track, where it would hide the sight.</summary>
    public bool Cover(float x, float depth) => depth >= clearFrom && IsHiddenBy(x, depth, width: 0);

    /// <summary>Whether something this wide would stand in a sight, or before it.</summary>
    public bool IsHiddenBy(float x, float depth, float width)
    {
        if (kinds.Length == 0 || depth > Far || Find((int)MathF.Floor(x / k_stretch), out var place) is not { Room: > 0 } kind) return false;
        return MathF.Abs(x - place.X) < kind.Room + width / 2 && depth < place.Z + kind.Room;
    }
}
