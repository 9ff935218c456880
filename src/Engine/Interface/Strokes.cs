using System.Numerics;

namespace Engine;

/// <summary>
/// A vector icon made of straight lines with round ends, as sharp as a letter at any size. Points lie in a square from 0, 0 at
/// its upper left to 1, 1; the thickness is a share of it too. A filled one covers what its lines enclose.
/// </summary>
public sealed record Sign(float Thickness, Vector2[][] Lines, bool IsFilled = false)
{
    public static readonly Sign
        Back = new(0.2f, [[new(0.62f, 0.18f), new(0.32f, 0.5f), new(0.62f, 0.82f)]]),
        Forward = new(0.2f, [[new(0.38f, 0.18f), new(0.68f, 0.5f), new(0.38f, 0.82f)]]),
        Up = new(0.2f, [[new(0.18f, 0.64f), new(0.5f, 0.36f), new(0.82f, 0.64f)]]),
        Down = new(0.2f, [[new(0.18f, 0.36f), new(0.5f, 0.64f), new(0.82f, 0.36f)]]),
        Plus = new(0.2f, [[new(0.5f, 0.2f), new(0.5f, 0.8f)], [new(0.2f, 0.5f), new(0.8f, 0.5f)]]),
        Minus = new(0.2f, [[new(0.2f, 0.5f), new(0.8f, 0.5f)]]),
        Cross = new(0.2f, [[new(0.24f, 0.24f), new(0.76f, 0.76f)], [new(0.76f, 0.24f), new(0.24f, 0.76f)]]),
        Tick = new(0.2f, [[new(0.18f, 0.54f), new(0.42f, 0.78f), new(0.84f, 0.26f)]]),
        Pause = new(0.24f, [[new(0.3f, 0.22f), new(0.3f, 0.78f)], [new(0.7f, 0.22f), new(0.7f, 0.78f)]]),
        Play = new(0.12f, [[new(0.22f, 0.12f), new(0.86f, 0.5f), new(0.22f, 0.88f), new(0.22f, 0.12f)]], IsFilled: true),
        Again = new(0.07f, [RoundArrow()], IsFilled: true);

    /// <summary>Both lengths are measured from its middle: to its points, and to what lies between them.</summary>
    public static Sign Star(int points, float outer, float inner, float thickness = 0.001f) => new(thickness, [[.. Enumerable.Range(0, 2 * points + 1).Select(i =>
    {
        var (x, y) = MathF.SinCos(i * MathF.PI / points);
        return new Vector2(0.5f) + (i % 2 == 0 ? outer : inner) * new Vector2(x, -y);
    })]], IsFilled: true);

    /// <summary>Almost once around, clockwise.</summary>
    private static Vector2[] RoundArrow()
    {
        const int Steps = 20;
        const float Tail = 38, Neck = 296, Tip = 356;       // degrees from the right
        var outline = new List<Vector2>();
        for (int i = 0; i <= Steps; i++) outline.Add(At(0.36f, float.Lerp(Tail, Neck, i / (float)Steps)));
        outline.AddRange([At(0.49f, Neck), At(0.3f, Tip), At(0.09f, Neck)]);
        for (int i = Steps; i >= 0; i--) outline.Add(At(0.23f, float.Lerp(Tail, Neck, i / (float)Steps)));
        return [.. outline, outline[0]];

        static Vector2 At(float radius, float angle)
        {
            var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(angle));
            return new Vector2(0.5f, 0.53f) + radius * new Vector2(cosine, sine);
        }
    }
}

/// <summary>Shows a sign, the vector icon, in the colour of its tint.</summary>
public sealed class Strokes : Graphic
{
    public Strokes() => IsHitTarget = false;

    public Sign? Sign { get; set => Set(ref field, value); }

    internal override void Build(MeshBuilder mesh)
    {
        if (Sign != null) mesh.AddSign(Box.Area, Sign);
    }
}
