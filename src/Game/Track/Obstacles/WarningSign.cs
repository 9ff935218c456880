using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Tells of an obstacle two seconds before it matters. It stands between the lanes, on whatever ground comes before.</summary>
internal sealed class WarningSign : Component
{
    private float m_ahead;

    /// <param name="model">"signwaits" for what moves or gives way, "signbreaks" for what breaks, "signstand" for what wants patience.</param>
    /// <param name="ahead">More for what is met at high speed.</param>
    public static WarningSign AddTo(SceneObject obstacle, TrackTheme theme, string model, float ahead = 16)
    {
        var view = theme.AddModel(obstacle, model);
        view.Look = Look.Reflecting;
        var sign = view.Owner.Add<WarningSign>();
        sign.m_ahead = ahead;
        return sign;
    }

    /// <summary>Where there is too little ground before the obstacle, it would come too late, and isn't there.</summary>
    public void Stand(Track track, LevelSection section)
    {
        float start = section.m_startPos.X, road = start;
        for (int i = track.m_levelSections.IndexOf(section) - 1; i >= 0 && track.m_levelSections[i].m_type == LevelSection.LevelSectionType.Hill; i--)
            road = track.m_levelSections[i].m_startPos.X;
        float x = MathF.Max(start - m_ahead, road + 1);
        Owner.SetActive(start - x > m_ahead / 2);
        if (Owner.IsSwitchedOn) Owner.Position = new Vector3(x, track.Line.HeightAt(x), 0);
    }
}
