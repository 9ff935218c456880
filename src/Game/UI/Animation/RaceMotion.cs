using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What moves over a race.</summary>
internal static class RaceMotion
{
    private const float k_pop = 0.18f, k_appear = 0.08f, k_leave = 0.7f, k_fade = 0.35f, k_shrink = 0.3f;

    /// <summary>One that makes way for the next rises out of its place, so that both can be read.</summary>
    public static readonly AnimationController Shout = new(
        new AnimationState("Hidden"),
        new AnimationState("Intro", new AnimationClip()
            .Move("", Vector2.Zero, 0).Scale("", 1, k_pop, Ease.BackOut, from: 1.3f).Fade("", 1, k_appear, from: 0)).On("PlayIntro"),
        new AnimationState("Outro", new AnimationClip()
            .Move("", new(0, 80), k_leave, Ease.CubicOut, from: Vector2.Zero).Fade("", 0, k_fade, at: k_leave - k_fade, from: 1)).On("PlayOutro"));

    /// <summary>Large and with its result as long as it is held at its start, then only the name.</summary>
    public static readonly AnimationController GhostLabel = new(new AnimationState("Shrinks", new AnimationClip()
        .Scale("", 1, k_shrink, Ease.CubicOut, from: 1.2f).Fade("Result", 0, k_shrink, from: 1)));
}
