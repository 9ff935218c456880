/*
 * Bends a progress t between 0 and 1 into an eased one with formulas that keep no state.
 * ApplyCurve picks the formula by its enum value, and each formula can also be called directly.
 * Nothing clamps t, so the caller keeps it in range: CubicIn(2) gives 8.
 */
namespace BobbleRally;

/// <summary>Ways from 0 to 1 in the time from 0 to 1.</summary>
public static class CurveUtils
{
    public enum CurveType
    {
        kNone,
        kCubicIn, kCubicOut, kCubicInOut,
        kSineIn, kSineOut, kSineInOut,
        kExpoIn, kExpoOut, kExpoInOut,
        kSmoothstep,
    }

    public static float CubicIn(float t) => t * t * t;
    /// <summary>
    /// The cubic shifted by one, as t - 1 runs from -1 to 0: 0.5 gives -0.125 + 1 = 0.875.
    /// </summary>
    public static float CubicOut(float t) => CubicIn(t - 1) + 1;
    public static float CubicInOut(float t) => t < 0.5f ? 4 * CubicIn(t) : 0.5f * CubicIn(2 * t - 2) + 1;

    public static float SineIn(float t) => MathF.Sin((t - 1) * MathF.PI / 2) + 1;
    public static float SineOut(float t) => MathF.Sin(t * MathF.PI / 2);
    public static float SineInOut(float t) => (1 - MathF.Cos(t * MathF.PI)) * 0.5f;

    /// <summary>
    /// The power alone would start at 2^-10, about 0.001, so 0 is answered apart.
    /// </summary>
    public static float ExpoIn(float t) => t == 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    public static float ExpoOut(float t) => t == 1 ? 1 : 1 - MathF.Pow(2, -10 * t);

    public static float ExpoInOut(float t)
    {
        if (t is 0 or 1) return t;
        return t < 0.5f ? 0.5f * MathF.Pow(2, 20 * t - 10) : 1 - 0.5f * MathF.Pow(2, 10 - 20 * t);
    }

    public static float Smoothstep(float t) => t * t * (3 - 2 * t);

    /// <summary>
    /// kNone, like a value without a case, gives t back unchanged.
    /// </summary>
    [ForPhones] public static float ApplyCurve(CurveType curveType, float t) => curveType switch
    {
        CurveType.kCubicIn => CubicIn(t),
        CurveType.kCubicOut => CubicOut(t),
        CurveType.kCubicInOut => CubicInOut(t),
        CurveType.kSineIn => SineIn(t),
        CurveType.kSineOut => SineOut(t),
        CurveType.kSineInOut => SineInOut(t),
        CurveType.kExpoIn => ExpoIn(t),
        CurveType.kExpoOut => ExpoOut(t),
        CurveType.kExpoInOut => ExpoInOut(t),
        CurveType.kSmoothstep => Smoothstep(t),
        _ => t,
    };
}
