using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where sights stand beside a track, one at most in each stretch of land.</summary>
public abstract class Landmarks
{
    /// <summary>From the middle of a sight to its sides: nobody notices less.</summary>
    protected const float k_level = 0.3f;

    // From the camera of a race, this line ends well below the instruments at the upper edge of the picture.
    private const float k_eye = 5.3f, k_eyeDistance = 21, k_rise = 0.11f;

    private readonly Dictionary<int, (LandmarkData? Kind, Vector3 Place)> m_found = new(capacity: 64);

    /// <param name="clearFrom">Distance behind the middle of the track: from there on nothing may hide them.</param>
    protected Landmarks(Country country, IReadOnlyCollection<LandmarkData> kinds, float clearFrom, float stretch)
    {
        Country = country;
        ClearFrom = clearFrom;
        Stretch = stretch;
        Far = kinds.Count == 0 ? 0 : kinds.Max(kind => kind.Far);
        Widest = kinds.Count == 0 ? 0 : kinds.Max(kind => kind.Room);
    }

    public float Far { get; }

    /// <summary>How far a sight may reach into the next stretch.</summary>
    public float Widest { get; }

    public float Stretch { get; }

    protected Country Country { get; }
    protected float ClearFrom { get; }

    /// <summary>None where none stands.</summary>
    public LandmarkData? Find(int stretch, out Vector3 place)
    {
        if (!m_found.TryGetValue(stretch, out var found)) m_found[stretch] = found = Choose(stretch);
        place = found.Place;
        return found.Kind;
    }

    /// <summary>What flies higher than this is hidden in a race.</summary>
    public float CeilingAt(float x, float depth) => Country.PlainAt(x, depth) + k_eye + (depth + k_eyeDistance) * k_rise;

    /// <summary>No tree grows through a house, nor between it and the track, where it would hide the sight.</summary>
    public bool Cover(float x, float depth) => depth >= ClearFrom && IsHiddenBy(x, depth, width: 0);

    /// <summary>Whether something this wide would stand in a sight, or before it.</summary>
    public bool IsHiddenBy(float x, float depth, float width)
    {
        if (depth > Far) return false;
        float reach = Widest + width / 2;
        int last = (int)MathF.Floor((x + reach) / Stretch);
        for (int stretch = (int)MathF.Floor((x - reach) / Stretch); stretch <= last; stretch++)
            if (Find(stretch, out var place) is { Room: > 0 } kind && MathF.Abs(x - place.X) < kind.Room + width / 2 && depth < place.Z + kind.Room)
                return true;
        return false;
    }

    protected abstract (LandmarkData? Kind, Vector3 Place) Choose(int stretch);

    /// <summary>Squares and houses have a flat foot, which would stick out of a slope.</summary>
    protected float UnevennessAt(float x, float depth, float room)
    {
        if (!Country.IsFirm(x, depth)) return float.PositiveInfinity;
        float middle = Country.HeightAt(x, depth);
        return MathF.Max(MathF.Abs(Country.HeightAt(x - room, depth) - middle), MathF.Abs(Country.HeightAt(x + room, depth) - middle));
    }
}
