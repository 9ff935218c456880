using Engine;

namespace BobbleRally;

/// <summary>Where the ground ends at a ravine.</summary>
public sealed class RavineEdge : Component
{
    /// <summary>The last piece of grass, which is tilted like the ground that meets it.</summary>
    internal SceneObject m_brink = null!;

    /// <summary>Warns of a ravine without a bridge.</summary>
    internal WarningSign m_sign = null!;

    internal void Lay(Track track, LevelSection section, bool isFar)
    {
        int place = track.m_levelSections.IndexOf(section) + (isFar ? 1 : -1);
        var neighbour = track.m_levelSections.ElementAtOrDefault(place);
        Owner.Position = isFar ? section.m_endPos : section.m_startPos;
        m_brink.LocalRotation = Pose.Turn(float.RadiansToDegrees(Exact.Atan(SlopeOf(neighbour, isFar))));
        if (!isFar && section.m_bridgeType == LevelSection.BridgeType.Off) m_sign.Stand(track, section);
        else m_sign.PutAway();
    }

    /// <summary>The slope of the neighbour's ground, seen in the direction of the ravine.</summary>
    private static float SlopeOf(LevelSection? neighbour, bool isFar)
    {
        if (neighbour == null) return 0;
        var keys = neighbour.HillCurve.Keys;
        return isFar ? -keys[0].Out : keys[^1].In;
    }
}
