using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where the ground ends at a ravine.</summary>
public sealed class RavineEdge : Component
{
    private const float k_warning = 22, k_roadside = 6.4f;

    /// <summary>The last piece of grass, which goes on as the ground comes.</summary>
    internal SceneObject m_brink = null!;

    /// <summary>Stands in time before a ravine without a bridge.</summary>
    internal SceneObject m_sign = null!;

    internal void Lay(Track track, LevelSection section, bool isFar)
    {
        int place = track.m_levelSections.IndexOf(section) + (isFar ? 1 : -1);
        var neighbour = track.m_levelSections.ElementAtOrDefault(place);
        Owner.Position = isFar ? section.m_endPos : section.m_startPos;
        m_brink.LocalRotation = Pose.Turn(float.RadiansToDegrees(MathF.Atan(SlopeOf(neighbour, isFar))));
        m_sign.SetActive(!isFar && neighbour != null && section.m_bridgeType == LevelSection.BridgeType.Off);
        if (m_sign.IsSwitchedOn) PlaceSign(MathF.Max(section.m_startPos.X - k_warning, neighbour!.m_startPos.X + 1), track.Line!);
    }

    private void PlaceSign(float x, IGroundLine ground) => m_sign.Position = new Vector3(x, ground.HeightAt(x), k_roadside);

    /// <summary>Towards the ravine.</summary>
    private static float SlopeOf(LevelSection? neighbour, bool isFar)
    {
        if (neighbour == null) return 0;
        var keys = neighbour.HillCurve.Keys;
        return isFar ? -keys[0].Out : keys[^1].In;
    }
}
