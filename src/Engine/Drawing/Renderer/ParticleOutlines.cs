using System.Numerics;

namespace Engine;

/// <summary>The corners of particles around their middle. They fly to the right, and have a radius of 1.</summary>
internal static class ParticleOutlines
{
    private static readonly Vector2[] s_cloud = Lumps((0.2f, 1), (0.15f, 0.88f), (0.19f, 0.97f), (0.13f, 0.85f), (0.18f, 0.94f), (0.15f, 0.87f));
    private static readonly Vector2[] s_star = Points(5, 0.46f), s_glint = Points(4, 0.13f);
    private static readonly Vector2[] s_flame = Mirrored((1, 0), (0.5f, 0.15f), (0.1f, 0.3f), (-0.2f, 0.32f), (-0.42f, 0.2f), (-0.5f, 0));
    private static readonly Vector2[] s_drop = Mirrored((0.5f, 0), (0.42f, 0.2f), (0.2f, 0.32f), (-0.1f, 0.28f), (-1, 0));
    private static readonly Vector2[] s_spark = Mirrored((1, 0), (0.55f, 0.075f), (-1, 0));

    public static Vector2[] Of(ParticleShape shape) => shape switch
    {
        ParticleShape.Star => s_star,
        ParticleShape.Glint => s_glint,
        ParticleShape.Flame => s_flame,
        ParticleShape.Drop => s_drop,
        ParticleShape.Spark => s_spark,
        _ => s_cloud,
    };

    /// <param name="lumps">Share of the way around, and height. No two are alike, or small clouds look like flowers.</param>
    private static Vector2[] Lumps(params (float Share, float Height)[] lumps)
    {
        const float Fold = 0.77f, Shoulder = 0.8f;
        var corners = new List<Vector2>();
        float turns = 0;
        foreach (var (share, height) in lumps)
        {
            float shoulder = float.Lerp(Fold, height, Shoulder);
            corners.AddRange(At(turns, Fold), At(turns + share / 4, shoulder), At(turns + share / 2, height), At(turns + share * 3 / 4, shoulder));
            turns += share;
        }
        return [.. corners];
    }

    private static Vector2[] Points(int count, float waist)
    {
        var corners = new Vector2[count * 2];
        for (int i = 0; i < corners.Length; i++) corners[i] = At((float)i / corners.Length + 0.25f, i % 2 == 0 ? 1 : waist);
        return corners;
    }

    private static Vector2 At(float turns, float radius)
    {
        var (sin, cos) = MathF.SinCos(turns * MathF.Tau);
        return new Vector2(cos, sin) * radius;
    }

    /// <param name="upper">From the front to the back, both of which are in the middle.</param>
    private static Vector2[] Mirrored(params (float X, float Y)[] upper) =>
    [
        .. upper.Select(static corner => new Vector2(corner.X, corner.Y)),
        .. upper[1..^1].Reverse().Select(static corner => new Vector2(corner.X, -corner.Y)),
    ];
}
