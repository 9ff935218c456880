using Engine;

namespace BobbleRally;

/// <summary>An obstacle that was built from its template. Switching it off and on resets its parts.</summary>
internal sealed class InstancePiece : ITrackPiece
{
    private readonly Track m_track;
    private readonly SceneObject m_instance;
    private readonly WarningSign? m_sign;
    private readonly Action<SceneObject, LevelSection> m_setUp;
    private readonly List<(Body Part, Pose Start)> m_parts = [];

    /// <param name="setUp">Applies the values of the section to the obstacle.</param>
    public InstancePiece(Track track, SceneObject instance, Action<SceneObject, LevelSection> setUp)
    {
        m_track = track;
        m_instance = instance;
        m_setUp = setUp;
        m_sign = instance.FindAllBelow<WarningSign>().FirstOrDefault();
        foreach (var part in instance.FindAllBelow<Body>(withInactive: true))
            if (part.Owner != instance) m_parts.Add((part, part.Owner.LocalPose));
    }

    public void Lay(LevelSection section)
    {
        m_instance.SetActive(false);
        m_instance.Position = section.m_startPos;
        foreach (var (part, start) in m_parts)
        {
            part.Owner.LocalPose = start;
            part.Stop();
        }
        m_setUp(m_instance, section);
        m_instance.SetActive(true);
        m_sign?.Stand(m_track, section);
    }
}
