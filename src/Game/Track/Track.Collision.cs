using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class Track
{
    private const float k_collisionSampleOffset = 0.5f;

    /// <summary>Adds the line that wheels roll on, or the one in a ravine below which vehicles are lost.</summary>
    internal void GenerateCollision(EdgeCollider collider, LevelSection section) => section.Kind.GenerateCollision(this, collider, section);

    internal void LayGroundLine(EdgeCollider collider, LevelSection section)
    {
        var points = new List<Vector2>();
        for (float x = section.m_startPos.X; x < section.m_endPos.X - 0.01f; x += k_collisionSampleOffset)
            points.Add(new Vector2(x, HeightOn(section, x)));
        points.Add(new Vector2(section.m_endPos.X, section.m_endPos.Y));
        int place = m_levelSections.IndexOf(section);
        collider.SetLine(PointBefore(place), points.ToArray(), PointAfter(place));
    }

    // Each line also needs the neighbouring point of the next section. Otherwise, wheels would hop where two sections meet.
    private Vector2 PointBefore(int place)
    {
        var start = m_levelSections[place].m_startPos;
        if (place > 0) return PointOn(m_levelSections[place - 1], start.X - k_collisionSampleOffset);
        return new Vector2(start.X - 1, start.Y - StartlineSection.SlopeOf(m_startAngle));
    }

    private Vector2 PointAfter(int place)
    {
        var end = m_levelSections[place].m_endPos;
        return place + 1 < m_levelSections.Count
            ? PointOn(m_levelSections[place + 1], end.X + k_collisionSampleOffset)
            : new Vector2(end.X + 1, end.Y);
    }

    private Vector2 PointOn(LevelSection section, float x)
    {
        if (!section.Kind.IsOpen) return new Vector2(x, HeightOn(section, x));
        bool isNearEdge = x < (section.m_startPos.X + section.m_endPos.X) / 2;
        var edge = isNearEdge ? section.m_startPos : section.m_endPos;
        return new Vector2(edge.X, edge.Y - 1);
    }
}
