using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Where a mascot finds itself: thrown off, or still on its antenna.</summary>
[Flags]
internal enum Stage { Ground = 1, Water = 2, Vehicle = 4, Raft = 8 }

/// <summary>Chooses the scene after a mishap. No scene comes again before all others that fit the place have been played.</summary>
internal sealed class Playbill
{
    // In the order of the faces, each mascot's own first.
    private static readonly (Stage Where, Func<Clown, IEnumerator> Play)[] s_scenes =
    [
        (Stage.Ground | Stage.Raft, Scenes.Umbrella),
        (Stage.Ground | Stage.Vehicle, Scenes.Nap),
        (Stage.Ground, Scenes.Dizzy),
        (Stage.Ground, Scenes.Trampoline),
        (Stage.Ground | Stage.Vehicle | Stage.Water, Scenes.Surrender),
        (Stage.Ground, Scenes.Wheel),
        (Stage.Ground | Stage.Vehicle, Scenes.Snail),
        (Stage.Water | Stage.Raft, Scenes.Duck),
        (Stage.Water | Stage.Raft, Scenes.Fountain),
    ];

    private readonly List<Func<Clown, IEnumerator>> m_played = [];

    /// <param name="face">The number of the mascot. It begins with its own scene, where there is room for that.</param>
    public Func<Clown, IEnumerator> Choose(Stage stage, int face, SeededRandom random)
    {
        var fitting = Array.FindAll(s_scenes, scene => scene.Where.HasFlag(stage)).Select(scene => scene.Play).ToList();
        if (fitting.TrueForAll(m_played.Contains)) m_played.RemoveAll(scene => fitting.Contains(scene) && scene != m_played[^1]);
        var fresh = fitting.FindAll(scene => !m_played.Contains(scene));
        var own = face >= 0 && face < s_scenes.Length ? s_scenes[face].Play : null;
        var chosen = own != null && m_played.Count == 0 && fresh.Contains(own) ? own : random.Pick(fresh);
        m_played.Remove(chosen);
        m_played.Add(chosen);
        return chosen;
    }
}
