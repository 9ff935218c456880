using System.Numerics;

namespace Engine;

/// <summary>What a camera shows out of focus, as a lens does. All but the plainest quality draws it.</summary>
/// <param name="Start">As far ahead as this all is sharp.</param>
/// <param name="End">And from here on it is blurred as much as it gets.</param>
/// <param name="Size">How far the blur spreads, in pixels of a picture 720 high.</param>
/// <param name="Whole">How much is blurred at any distance, as behind a popup, 0 to 1.</param>
public readonly record struct Blur(float Start, float End, float Size, float Whole = 0)
{
    /// <summary>
    /// The direction in which distances count, one unit long. None: where the camera looks. With another one, the lens is tilted: a road that
    /// leads away from the camera can be sharp from end to end, and what lies behind it is blurred.
    /// </summary>
    public Vector3 Way { get; init; }

    /// <summary>How far the blur at any distance spreads.</summary>
    public float WholeSize { get; init; }

    /// <summary>How much of the blur lies over what is out of focus. With less than all of it, edges stay visible below a soft veil.</summary>
    public float Strength { get; init; } = 1;
}
