using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Sights that no track names. They take turns, and the same track always gets the same ones.</summary>
/// <param name="stretch">The average distance from one to the next.</param>
/// <param name="named">The sights that the track names. No other stands in them, or hides them.</param>
public sealed class LandmarksByTurns(Country country, LandmarkData[] kinds, float clearFrom, float stretch, params Landmarks[] named)
    : Landmarks(country, kinds, clearFrom, stretch)
{
    private const float k_firstShare = 0.25f, k_lastShare = 0.75f;          // the part of its stretch for a sight, so that two are never side by side
    private const int k_tries = 10;
    private const float k_sunk = 1;         // this much of a distant sight may lie behind a rise of the land, as grass would hide it

    /// <summary>How far a distant sight stays away from those that the track names: a picture shows one of them at a time.</summary>
    private const float k_apart = 40;

    /// <summary>The x at which a flying sight is in the open sky of the home screen, right of the mascot and the buttons.</summary>
    private const float k_homeSky = -19;

    /// <summary>On the horizon of the home screen, a sight is so much smaller, and below the counters.</summary>
    private const float k_homeSize = 0.48f;

    private readonly SeededRandom m_random = new();

    protected override (LandmarkData? Kind, Vector3 Place) Choose(int stretch)
    {
        if (kinds.Length == 0) return (null, default);
        float left = stretch * Stretch;
        int turn = stretch + (int)(Country.Landscape / Stretch);
        var kind = kinds[(turn % kinds.Length + kinds.Length) % kinds.Length];
        if (stretch == -1 && kind.IsFarOff) kind = kind with { Scale = k_homeSize * kind.Scale };
        m_random.Begin((ulong)(long)(left + Country.Landscape + ClearFrom));
        float x = SomewhereFrom(left), depth = m_random.Between(kind.Near, kind.Far);
        if (kind.IsAfloat && Country.RiverAt(x) is { } river) return (kind, new Vector3(x, Country.WaterAt(x, river), river));
        if (kind.Height > 0 && stretch == -1) x = k_homeSky;
        if (kind.Room > 0) x = BestFooting(kind, x, left, depth);
        float land = Country.WildHeightAt(x, depth);
        bool isThere = (kind.Height > 0 || Country.IsFirm(x, depth) && land > Country.WaterAt(x, depth) && (!kind.IsFarOff || SunkAt(x, depth) < k_sunk))
            && !IsNearNamed(kind, x, depth);
        return (isThere ? kind : null, new Vector3(x, land + kind.Height, depth));
    }

    private float SomewhereFrom(float left) => left + m_random.Between(k_firstShare, k_lastShare) * Stretch;

    /// <summary>Where the land is level, and doesn't hide the foot of a distant sight.</summary>
    private float BestFooting(LandmarkData kind, float x, float left, float depth)
    {
        float least = FaultsAt(x);
        for (int i = 0; i < k_tries && least > k_level; i++)
        {
            float other = SomewhereFrom(left), faults = FaultsAt(other);
            if (faults < least)
            {
                x = other;
                least = faults;
            }
        }
        return x;

        float FaultsAt(float x) => IsNearNamed(kind, x, depth)
            ? float.PositiveInfinity
            : MathF.Max(UnevennessAt(x, depth, kind.Room), kind.IsFarOff ? SunkAt(x, depth) : 0);
    }

    private bool IsNearNamed(LandmarkData kind, float x, float depth)
    {
        foreach (var sights in named)
            if (kind.IsFarOff ? sights.AreBeside(x, depth, k_apart) : sights.IsHiddenBy(x, depth, 2 * kind.Room)) return true;
        return false;
    }
}
