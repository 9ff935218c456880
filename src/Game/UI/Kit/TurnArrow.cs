using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A round arrow that says in which way something turns. Its rim makes it visible before clouds and walls.</summary>
internal static class TurnArrow
{
    private const int k_steps = 48;
    private const float k_radius = 0.4f, k_thick = 0.04f, k_rim = 0.072f, k_head = 0.085f;

    /// <param name="from">In degrees up from the right.</param>
    public static Box Build(float from, float to)
    {
        float ahead = MathF.Sign(to - from) * float.RadiansToDegrees(k_head / k_radius);
        var way = new Sign(k_thick,
        [
            [.. Enumerable.Range(0, k_steps + 1).Select(i => At(k_radius, float.Lerp(from, to, i / (float)k_steps)))],
            [At(k_radius - k_head, to - ahead), At(k_radius, to), At(k_radius + k_head, to - ahead)],
        ]);
        var arrow = Interface.New<Box>("Turn");
        Kit.Sign(way with { Thickness = k_rim }).In(arrow).Fill().Tint = Color.Rgb(Styles.Yellow.Edge);
        Kit.Sign(way).In(arrow).Fill().Tint = Color.Rgb(Styles.Yellow.Top);
        return arrow;
    }

    private static Vector2 At(float away, float angle)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector2(0.5f + away * cosine, 0.5f - away * sine);
    }
}
