// Sines, tangents and their angles, in radians, of nothing but sums, products, quotients and roots: those are the same everywhere.
// They are worked out in doubles, with more digits than a float has.
namespace Engine;

public static partial class Exact
{
    private const double k_quarter = Math.PI / 2;

    // A quarter in three parts, so that many of them can be taken off an angle without a loss. The last is what a double has no room for.
    private const double k_coarse = (float)k_quarter, k_fine = k_quarter - k_coarse, k_finest = 6.123233995736766e-17;

    private const double k_manyTurns = 1e7;      // beyond, neighbouring floats are a radian apart

    private const double k_twelfth = Math.PI / 6, k_root3 = 1.7320508075688772;
    private const double k_tangentOf15 = 2 - k_root3;

    public static float Sin(float radians) => (float)Sin((double)radians);

    public static float Cos(float radians) => (float)Cos((double)radians);

    public static (float Sin, float Cos) SinCos(float radians) => (Sin(radians), Cos(radians));

    public static float Tan(float radians) => (float)(Sin((double)radians) / Cos((double)radians));

    public static float Asin(float sine) => (float)Asin((double)sine);

    public static float Atan(float slope) => (float)Atan2(slope, 1.0);

    public static float Atan2(float y, float x) => (float)Atan2((double)y, x);

    public static double Sin(double radians) => Math.CopySign(1, radians) * Wave(Math.Abs(radians), 0);

    public static double Cos(double radians) => Wave(Math.Abs(radians), 1);

    public static double Asin(double sine) => Atan2(sine, Math.Sqrt((1 - sine) * (1 + sine)));

    public static double Atan2(double y, double x)
    {
        double up = Math.Abs(y), along = Math.Abs(x);
        double angle = up > along ? k_quarter - UpTo45(along, up) : UpTo45(up, along);
        return Math.CopySign(double.IsNegative(x) ? Math.PI - angle : angle, y);
    }

    /// <summary>The sine of so many quarters more. Within 45 degrees of each quarter, a few terms of its series are enough.</summary>
    private static double Wave(double radians, int quarters)
    {
        if (radians > k_manyTurns) radians %= Math.Tau;
        double whole = Math.Round(radians * (1 / k_quarter));
        double x = radians - whole * k_coarse - whole * k_fine - whole * k_finest, s = x * x;
        quarters += (int)whole;
        double wave = (quarters & 1) == 0
            ? x * (1 - s * (1 / 6d - s * (1 / 120d - s * (1 / 5040d - s * (1 / 362880d - s * (1 / 39916800d - s * (1 / 6227020800d)))))))
            : 1 - s * (1 / 2d - s * (1 / 24d - s * (1 / 720d - s * (1 / 40320d - s * (1 / 3628800d - s * (1 / 479001600d - s * (1 / 87178291200d)))))));
        return (quarters & 2) == 0 ? wave : -wave;
    }

    /// <summary>The angle of a slope that isn't steep. Beyond 15 degrees it is measured from 30, because the series is short only near 0.</summary>
    private static double UpTo45(double up, double along)
    {
        if (along == 0) return up;
        if (up == along) return k_quarter / 2;      // both may be infinite
        double start = 0;
        if (up > k_tangentOf15 * along) (up, along, start) = (k_root3 * up - along, k_root3 * along + up, k_twelfth);
        double x = up / along, s = x * x;
        return start + x * (1 - s * (1 / 3d - s * (1 / 5d - s * (1 / 7d - s * (1 / 9d - s * (1 / 11d - s * (1 / 13d - s * (1 / 15d - s * (1 / 17d)))))))));
    }
}
