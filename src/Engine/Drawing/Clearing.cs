using System.Numerics;

namespace Engine;

/// <summary>
/// Around what must be found at once, all that lies behind it is out of focus and paler, as if there were more air between: so nothing seems to grow
/// out of it. Only the full quality draws it.
/// </summary>
/// <param name="Middle">Of what must be found, in the world.</param>
/// <param name="Reach">From there to where the land is as clear as everywhere. 0: nothing is changed.</param>
/// <param name="Start">How far behind the middle it begins, along the world's z.</param>
/// <param name="End">And from where on it is as much as it gets.</param>
public readonly record struct Clearing(Vector3 Middle, float Reach, float Start, float End)
{
    /// <summary>From 0 to 1.</summary>
    public float Strength { get; init; } = 1;
}
