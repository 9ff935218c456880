namespace BobbleRally;

/// <summary>How hard a wheel comes down after a jump.</summary>
/// <param name="Speed">Into the ground, in m/s. Most landings of a race have 5 to 11.</param>
internal readonly record struct Blow(float Speed)
{
    public const float k_least = 3;

    private const float k_loud = 11, k_calm = 5, k_hardest = 16;

    /// <summary>For the ear, from softly at 0 to hard at 1. It tells small ones apart.</summary>
    public float Loudness => ShareOf(k_least, k_loud);

    /// <summary>For the eye, from 0 to 1: soft ones stay calm, so that hard ones stand out.</summary>
    public float Force => ShareOf(k_calm, k_hardest) * ShareOf(k_calm, k_hardest);

    private float ShareOf(float from, float to) => Math.Clamp((Speed - from) / (to - from), 0, 1);
}
