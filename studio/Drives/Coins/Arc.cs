/*
 * Keeps the steps of one flight or ring, which must not be empty and must be in order of time, as
 * Begins and Seconds read only the first and the last.
 */
using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>A flight, or the upper part of a ring.</summary>
internal sealed class Arc(Step[] steps, bool isRing)
{
    private const float k_great = 1.4f;

    public Vector2[] Way { get; } = Array.ConvertAll(steps, step => step.Place);
    public bool IsRing => isRing;
    public float From { get; } = steps.Min(step => step.Place.X);
    public float To { get; } = steps.Max(step => step.Place.X);
    public float Begins => steps[0].Second;
    public float Seconds => steps[^1].Second - steps[0].Second;

    public bool IsGreat => !isRing && Seconds >= k_great;

    /// <summary>
    /// Both ends are excluded.
    /// </summary>
    public bool IsOver(Vector2 place) => place.X > From && place.X < To;
}
