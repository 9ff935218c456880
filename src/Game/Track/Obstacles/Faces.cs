using Engine;

namespace BobbleRally;

/// <summary>The looks of something that sleeps until it is woken, and is dizzy afterwards. One of them is there at a time.</summary>
internal sealed record Faces(SceneObject Asleep, SceneObject Awake, SceneObject Dizzy)
{
    public void Show(SceneObject face)
    {
        Asleep.SetActive(face == Asleep);
        Awake.SetActive(face == Awake);
        Dizzy.SetActive(face == Dizzy);
    }
}
