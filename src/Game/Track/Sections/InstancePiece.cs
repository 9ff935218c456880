using Engine;

namespace BobbleRally;

/// <summary>An obstacle that its template has built. Switched off and on, its parts start afresh.</summary>
/// <param name="setUp">Gives it the values of the section.</param>
internal sealed class InstancePiece(SceneObject instance, Action<SceneObject, LevelSection> setUp) : ITrackPiece
{
    public void Lay(LevelSection section)
    {
        instance.SetActive(false);
        instance.Position = section.m_startPos;
        setUp(instance, section);
        instance.SetActive(true);
    }
}
