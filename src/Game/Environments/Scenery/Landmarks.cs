using System.Numerics;

namespace BobbleRally;

/// <summary>Chooses where sights stand beside a track. There is at most one in each stretch of land.</summary>
public abstract class Landmarks
{
    /// <summary>Differences in height below this, across the width of a sight, aren't noticeable.</summary>
    protected const float k_level = 0.3f;

    // Where the camera of a race is, and the line from it to just below the instruments at the top of the screen.
    private const float k_eye = 5.3f, k_eyeDistance = 21, k_rise = 0.11f;

    // Only a large tree hides a whole sight. The camera looks ahead, so such a tree does so from far to the left.
    private const float k_wide = 5.5f, k_ahead = 0.85f;

    private const float k_deep = 0.5f;      // the depth of most sights, as a share of their width

    private readonly Dictionary<int, (LandmarkData? Kind, Vector3 Place)> m_found = new(capacity: 64);

    /// <param name="clearFrom">Beyond this distance behind the middle of the track, nothing may hide a sight.</param>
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

    /// <summary>Null when there is no sight in this stretch.</summary>
    public LandmarkData? Find(int stretch, out Vector3 place)
    {
        if (!m_found.TryGetValue(stretch, out var found)) m_found[stretch] = found = Choose(stretch);
        place = found.Place;
        return found.Kind;
    }

    /// <summary>The height above which a flying sight would be hidden by the instruments during a race.</summary>
    public float CeilingAt(float x, float depth) => Country.PlainAt(x, depth) + k_eye + (depth + k_eyeDistance) * k_rise;

    /// <summary>Whether a tree at this place would grow through a sight, or hide it from the track.</summary>
    public bool Cover(float x, float depth, float width = 0) => depth >= ClearFrom && IsHiddenBy(x, depth, width, width > k_wide ? k_ahead : 0);

    /// <summary>Whether something of this width would stand in a sight, or hide it.</summary>
    /// <param name="ahead">How far ahead players look, as a share of the depth: then it doesn't hide the sight from those who come either.</param>
    public bool IsHiddenBy(float x, float depth, float width, float ahead = 0)
    {
        if (depth > Far) return false;
        float reach = Widest + width / 2;
        int last = (int)MathF.Floor((x + reach + ahead * (Far - depth)) / Stretch);
        for (int stretch = (int)MathF.Floor((x - reach) / Stretch); stretch <= last; stretch++)
        {
            if (Find(stretch, out var place) is not { Room: > 0 } kind || depth > place.Z + kind.Room) continue;
            float right = x - place.X, room = kind.Room + width / 2;
            if (right < room && right > -room - ahead * MathF.Max(place.Z - depth, 0)) return true;
        }
        return false;
    }

    /// <summary>Whether a distant sight at this place would be right beside one of these in the picture, or behind it, while players drive by.</summary>
    /// <param name="apart">How far it should be from them.</param>
    public bool AreBeside(float x, float depth, float apart)
    {
        const float Ahead = 1.2f;           // the way to the right edge of the picture, for each unit of depth
        float reach = apart + Widest + Ahead * depth;
        int last = (int)MathF.Floor((x + reach) / Stretch);
        for (int stretch = (int)MathF.Floor((x - reach) / Stretch); stretch <= last; stretch++)
        {
            if (Find(stretch, out var place) is not { Room: > 0, IsFarOff: true } kind) continue;
            float right = x - place.X, room = apart + kind.Room, ahead = Ahead * (depth - place.Z);
            if (right > MathF.Min(ahead, 0) - room && right < MathF.Max(ahead, 0) + room) return true;
        }
        return false;
    }

    /// <summary>Whether a sight stands on this part of the land, which reaches so far to each side of its middle.</summary>
    public bool Meets(Vector2 middle, Vector2 reach)
    {
        if (middle.Y - reach.Y > Far + Widest) return false;
        int last = (int)MathF.Floor((middle.X + reach.X + Widest) / Stretch);
        for (int stretch = (int)MathF.Floor((middle.X - reach.X - Widest) / Stretch); stretch <= last; stretch++)
        {
            if (Find(stretch, out var place) is not { Room: > 0 } kind) continue;
            if (MathF.Abs(place.X - middle.X) < reach.X + kind.Room && MathF.Abs(place.Z - middle.Y) < reach.Y + k_deep * kind.Room) return true;
        }
        return false;
    }

    protected abstract (LandmarkData? Kind, Vector3 Place) Choose(int stretch);

    /// <summary>How much of a sight, from its foot up, the land before it hides from the road. It would look sunk.</summary>
    protected float SunkAt(float x, float depth)
    {
        const float Step = 2;
        float eye = Country.HeightOfTrack(x) + k_eye, foot = Country.WildHeightAt(x, depth), sunk = 0;
        for (float before = Country.k_edge; before < depth - Step; before += Step)
        {
            float behind = (depth + k_eyeDistance) / (before + k_eyeDistance);
            sunk = MathF.Max(sunk, eye + (Country.WildHeightAt(x, before) - eye) * behind - foot);
        }
        return sunk;
    }

    /// <summary>The difference in height across the foot of a sight. Houses and squares have a flat foot, which would stick out of a slope.</summary>
    protected float UnevennessAt(float x, float depth, float room)
    {
        if (!Country.IsFirm(x, depth)) return float.PositiveInfinity;
        float middle = Country.WildHeightAt(x, depth);
        return MathF.Max(MathF.Abs(Country.WildHeightAt(x - room, depth) - middle), MathF.Abs(Country.WildHeightAt(x + room, depth) - middle));
    }
}
