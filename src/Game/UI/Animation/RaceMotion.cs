using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Animations for messages and boards during a race.</summary>
internal static class RaceMotion
{
    private const float k_pop = 0.18f, k_appear = 0.08f, k_leave = 0.12f, k_vanish = 0.04f, k_shrink = 0.3f, k_lifted = 1.05f;

    /// <summary>Comes with a bang and leaves in a blink: it shrinks first, and fades only at the end, so that it can be read until then.</summary>
    public static readonly AnimationController Shout = new(
        new AnimationState("Hidden"),
        new AnimationState("Intro", new AnimationClip()
            .Scale("", 1, k_pop, Ease.BackOut, from: 1.5f).Fade("", 1, k_appear, from: 0)).On("PlayIntro"),
        new AnimationState("Outro", new AnimationClip()
            .Scale("", 0.7f, k_leave, Ease.QuadIn).Fade("", 0, k_vanish, at: k_leave - k_vanish)).On("PlayOutro"));

    /// <summary>The label begins large, with the ghost's result, and shrinks until only the name is left.</summary>
    public static readonly AnimationController GhostLabel = new(new AnimationState("Shrinks", new AnimationClip()
        .Scale("", 1, k_shrink, Ease.CubicOut, from: 1.2f).Fade("Result", 0, k_shrink, from: 1)));

    /// <summary>
    /// A row of the leaderboard that rises by its own height, while the row above makes way. Each state works without the
    /// others, as rows change their texts in between.
    /// </summary>
    public static AnimationController BoardRow(float height) => new(
        Row("Place", 0, 1, 0.18f), Row("Lift", 0, k_lifted, 0.14f), Row("Increase", height, k_lifted, 0.3f), Row("Decrease", -height, 1, 0.3f));

    private static AnimationState Row(string name, float way, float scale, float seconds) => new AnimationState(name, new AnimationClip()
        .Move("", new(0, way), seconds, Ease.SineInOut, from: Vector2.Zero).Scale("", scale, seconds, Ease.QuadOut)).On(name);
}
