using Engine;

namespace BobbleRally;

/// <summary>What belongs to the race right behind the far lane, from left to right. It is the same in every race on a stage.</summary>
public sealed class Trackside(Country country, IGroundLine line, TracksideData[] kinds)
{
    private const float k_width = 1.2f;         // behind a thing, nothing grows

    private TracksideThing[]? m_things;

    /// <summary>Lets everything be chosen anew.</summary>
    public void Forget() => m_things = null;

    public ReadOnlySpan<TracksideThing> Between(float left, float right)
    {
        m_things ??= new TracksidePlan(country, line, kinds).Choose();      // before the race, where it may make garbage
        int first = CountBefore(m_things, left);
        return m_things.AsSpan(first, CountBefore(m_things, right) - first);
    }

    /// <summary>Whether a plant at this place would grow through a thing, or before it.</summary>
    public bool IsTaken(float x, float depth)
    {
        foreach (ref readonly var thing in Between(x - TracksideThing.k_mostRoom, x + TracksideThing.k_mostRoom))
            if (MathF.Abs(x - thing.Place.Position.X) < thing.Room && depth < thing.Place.Position.Z + k_width) return true;
        return false;
    }

    private static int CountBefore(TracksideThing[] things, float x)
    {
        int from = 0, to = things.Length;
        while (from < to)
        {
            int middle = (from + to) / 2;
            if (things[middle].Place.Position.X < x) from = middle + 1;
            else to = middle;
        }
        return from;
    }
}

/// <param name="Room">How far to both sides nothing grows.</param>
/// <param name="Hop">How high it hops for joy when a vehicle comes.</param>
public readonly record struct TracksideThing(string Model, Pose Place, float Room, float Hop = 0)
{
    public const float k_mostRoom = 3;
}
