using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The three faces of an obstacle: it sleeps until it is woken, and is dizzy afterwards. One of them is shown at a time.</summary>
internal sealed record Faces(SceneObject Asleep, SceneObject Awake, SceneObject Dizzy)
{
    public void Show(SceneObject face)
    {
        Asleep.SetActive(face == Asleep);
        Awake.SetActive(face == Awake);
        Dizzy.SetActive(face == Dizzy);
    }

    public void Turn(Quaternion turn) => Asleep.LocalRotation = Awake.LocalRotation = Dizzy.LocalRotation = turn;
}
