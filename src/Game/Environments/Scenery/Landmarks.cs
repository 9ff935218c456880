using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where the sights along the way stand: one in each stretch of land, and always the same one.</summary>
/// <param name="clearFrom">Distance behind the middle of the track: from there on nothing may hide them.</param>
public sealed class Landmarks(Country country, LandmarkData[] kinds, float clearFrom)
{
    public const float k_stretch = 84;

    private const float k_firstShare = 0.25f, k_lastShare = 0.75f;          // of its stretch, so that no two stand side by side

    private const float k_level = 0.3f;         // from the middle of a sight to its sides: nobody notices less

    private const int k_tries = 10;

    /// <summary>Seen from home, the open sky lies over it: further left are the mascot and the buttons.</summary>
    private const float k_homeSky = -19;

    // From the camera of a race, this line ends well below the instruments at the upper edge of the picture.
    private const float k_eye = 5.3f, k_eyeDistance = 21, k_rise = 0.11f;

    private readonly SeededRandom m_random = new();
    private readonly Dictionary<int, (LandmarkData? Kind, Vector3 Place)> m_found = new(capacity: 64);

    public float Far { get; } = kinds.Length == 0 ? 0 : kinds.Max(kind => kind.Far);

    /// <summary>None where the land is too wet.</summary>
    public LandmarkData? Find(int stretch, out Vector3 place)
    {
        if (!m_found.TryGetValue(stretch, out var found)) m_found[stretch] = found = Choose(stretch);
        place = found.Place;
        return found.Kind;
    }

    /// <summary>What flies higher than this is hidden in a race.</summary>
    public float CeilingAt(float x, float depth) => country.PlainAt(x, depth) + k_eye + (depth + k_eyeDistance) * k_rise;

    private (LandmarkData? Kind, Vector3 Place) Choose(int stretch)
    {
        float left = stretch * k_stretch;
        int turn = stretch + (int)(country.Landscape / k_stretch);
        var kind = kinds[(turn % kinds.Length + kinds.Length) % kinds.Length];
        m_random.Begin((ulong)(long)(left + country.Landscape + clearFrom));
        float x = SomewhereFrom(left), depth = m_random.Between(kind.Near, kind.Far);
        if (kind.IsAfloat && country.RiverAt(x) is { } river) return (kind, new Vector3(x, country.WaterAt(x, river), river));
        if (kind.Height > 0 && stretch == -1) x = k_homeSky;
        if (kind.Room > 0) x = MostLevel(x, left, depth, kind.Room);
        bool isThere = kind.Height > 0 || country.IsFirm(x, depth);
        return (isThere ? kind : null, new Vector3(x, country.HeightAt(x, depth) + kind.Height, depth));
    }

    private float SomewhereFrom(float left) => left + m_random.Between(k_firstShare, k_lastShare) * k_stretch;

    /// <summary>Squares and houses have a flat foot, which would stick out of a slope.</summary>
    private float MostLevel(float x, float left, float depth, float room)
    {
        float least = UnevennessAt(x, depth, room);
        for (int i = 0; i < k_tries && least > k_level; i++)
        {
            float other = SomewhereFrom(left), unevenness = UnevennessAt(other, depth, room);
            if (unevenness < least) (x, least) = (other, unevenness);
        }
        return x;
    }

    private float UnevennessAt(float x, float depth, float room)
    {
        if (!country.IsFirm(x, depth)) return float.PositiveInfinity;
        float middle = country.HeightAt(x, depth);
        return MathF.Max(MathF.Abs(country.HeightAt(x - room, depth) - middle), MathF.Abs(country.HeightAt(x + room, depth) - middle));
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
