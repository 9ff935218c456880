using System.Numerics;

namespace BobbleRally;

// Loops, lifts and ramps that lead back: whoever drives there is seen as a whole.
public sealed partial class Track
{
    /// <summary>As in <see cref="Course.SpectacleAt"/>.</summary>
    internal Course.Spectacle? SpectacleAt(Vector2 place, bool isPlayer)
    {
        foreach (var loop in m_allLoopSections)
            if (loop.SpectacleAt(place, isPlayer) is { } seen) return seen;
        foreach (var section in m_levelSections)
        {
            var start = new Vector2(section.m_startPos.X, section.m_startPos.Y);
            if (section.Kind.SpectacleAt(place - start) is { } seen) return seen with { Calm = seen.Calm + start };
        }
        return null;
    }
}
