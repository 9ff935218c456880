using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Tells of an obstacle two seconds before it matters. It stands between the lanes, on whatever ground comes before.</summary>
internal sealed class WarningSign : Component
{
    private const float k_ahead = 16;

    /// <param name="model">"signwaits" for what moves or gives way, "signbreaks" for what breaks.</param>
    public static void AddTo(SceneObject obstacle, TrackTheme theme, string model)
    {
        var view = theme.AddModel(obstacle, model);
        view.Look = Look.Reflecting;
        view.Owner.Add<WarningSign>();
    }

    public void Stand(Track track, LevelSection section)
    {
        var before = track.m_levelSections.ElementAtOrDefault(track.m_levelSections.IndexOf(section) - 1);
        Owner.SetActive(before?.m_type == LevelSection.LevelSectionType.Hill);
        if (!Owner.IsSwitchedOn) return;
        float x = MathF.Max(section.m_startPos.X - k_ahead, before!.m_startPos.X + 1);
        Owner.Position = new Vector3(x, track.Line.HeightAt(x), 0);
    }
}
