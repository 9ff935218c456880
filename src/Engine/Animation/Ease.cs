namespace Engine;

/// <summary>How a movement spends its time: each takes the share of the time and gives the share of the way.</summary>
public static class Ease
{
    private const float k_overshoot = 1.70158f;

    public static float Linear(float x) => x;
    public static float QuadIn(float x) => x * x;
    public static float QuadOut(float x) => 1 - (1 - x) * (1 - x);
    public static float CubicOut(float x) => 1 - (1 - x) * (1 - x) * (1 - x);
    public static float SineInOut(float x) => (1 - MathF.Cos(MathF.PI * x)) / 2;

    /// <summary>A little too far, then back.</summary>
    public static float BackOut(float x) => 1 + (x - 1) * (x - 1) * ((k_overshoot + 1) * (x - 1) + k_overshoot);

    /// <summary>There and back again, for what breathes.</summary>
    public static float Wave(float x) => (1 - MathF.Cos(2 * MathF.PI * x)) / 2;
}
