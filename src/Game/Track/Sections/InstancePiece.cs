using Engine;

namespace BobbleRally;

/// <summary>An obstacle that its template has built. Switched off and on, its parts start afresh.</summary>
/// <param name="set">Gives it the values of the section.</param>
internal sealed class InstancePiece(SceneObject instance, Action<SceneObject, LevelSection>? set) : ITrackPiece
{
    public void Lay(LevelSection section)
    {
        instance.SetActive(false);
        instance.Position = section.m_startPos;
        set?.Invoke(instance, section);
        instance.SetActive(true);
    }
}
