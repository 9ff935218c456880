using System.Numerics;

namespace Engine;

/// <summary>What a camera sees in one picture. The game's z runs away from the viewer, so all of this is left-handed.</summary>
internal readonly struct View
{
    /// <summary>Of the picture. The nearest and the furthest distance don't count.</summary>
    public const int Edges = 4;

    private readonly Vector2 m_edge;

    /// <param name="isFlipped">Upside down: a texture's first row is its top, the graphics card's the bottom.</param>
    public View(in Pose eye, Vector2 size, float fieldOfView, float near, float far, bool isFlipped)
    {
        float up = MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        Eye = eye.Position;
        Rotation = eye.Rotation;
        Right = Vector3.Transform(Vector3.UnitX, Rotation);
        Up = Vector3.Transform(Vector3.UnitY, Rotation);
        Forward = Vector3.Transform(Vector3.UnitZ, Rotation);
        Size = size;
        IsFlipped = isFlipped;
        Lens = new Vector2(near, far);
        Slope = new Vector2(up * size.X / size.Y, up);
        LooksAcross = Forward.Z > MathF.Abs(Right.Z) * Slope.X + MathF.Abs(Up.Z) * Slope.Y;
        m_edge = new Vector2(MathF.Sqrt(1 + Slope.X * Slope.X), MathF.Sqrt(1 + Slope.Y * Slope.Y));
        var toCamera = Matrix4x4.CreateTranslation(-Eye) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
        Matrix = toCamera * new Matrix4x4(
            1 / Slope.X, 0, 0, 0,
            0, (isFlipped ? -1 : 1) / Slope.Y, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }

    public Vector3 Eye { get; }
    public Quaternion Rotation { get; }

    /// <summary>The way to <see cref="Camera.Subject"/>, one unit long. Zero without one.</summary>
    public Vector3 ToSubject { get; init; }

    /// <summary>See <see cref="Camera.Gentleness"/>.</summary>
    public float Gentleness { get; init; }

    public Vector2 Size { get; }
    public bool IsFlipped { get; }

    /// <summary>The nearest and the furthest distance that shows.</summary>
    public Vector2 Lens { get; }

    /// <summary>From the world to the picture.</summary>
    public Matrix4x4 Matrix { get; }

    public Vector3 Right { get; }
    public Vector3 Up { get; }
    public Vector3 Forward { get; }

    /// <summary>Everywhere in the picture, z grows with the distance: what has a smaller one may hide what has a larger one, never the reverse.</summary>
    public bool LooksAcross { get; }

    /// <summary>From the middle of the picture to its right and upper edge, one unit ahead.</summary>
    public Vector2 Slope { get; }

    /// <summary>Whether a ball shows, and how far ahead it is.</summary>
    public bool Shows(Vector3 center, float radius, out float distance)
    {
        var way = center - Eye;
        distance = Vector3.Dot(way, Forward);
        return distance > -radius && distance < Lens.Y + radius
            && MathF.Abs(Vector3.Dot(way, Right)) < distance * Slope.X + radius * m_edge.X
            && MathF.Abs(Vector3.Dot(way, Up)) < distance * Slope.Y + radius * m_edge.Y;
    }

    /// <summary>Whether a box may show: the ball around a long one reaches far beyond it.</summary>
    /// <param name="x">From its middle to a side, as the next two are.</param>
    public bool Shows(Vector3 center, Vector3 x, Vector3 y, Vector3 z)
    {
        var place = Vector4.Transform(new Vector4(center, 1), Matrix);
        if (MathF.Abs(place.X) <= place.W && MathF.Abs(place.Y) <= place.W) return true;
        Vector4 a = Vector4.Transform(new Vector4(x, 0), Matrix), b = Vector4.Transform(new Vector4(y, 0), Matrix),
            c = Vector4.Transform(new Vector4(z, 0), Matrix);
        return Reaches(-1) && Reaches(1);

        // Over the left and the lower edge, or over the right and the upper one.
        bool Reaches(float side)
        {
            var gap = place * side - new Vector4(place.W)
                - Vector4.Abs(a * side - new Vector4(a.W)) - Vector4.Abs(b * side - new Vector4(b.W)) - Vector4.Abs(c * side - new Vector4(c.W));
            return gap.X <= 0 && gap.Y <= 0;
        }
    }

    /// <summary>Finds the edges of the picture that a model may cross: in its own space the way inwards, and how far inside its origin lies.</summary>
    /// <returns>How many there are.</returns>
    public int FindEdges(in Instance copy, in Bounds bounds, Span<Vector4> edges)
    {
        int count = 0;
        float reach = bounds.Size.Length() / 2 * copy.Scale;
        for (int edge = 0; edge < Edges; edge++)
        {
            int side = edge % 2 * 2 - 1;
            var inwards = edge < 2 ? (Forward * Slope.X + Right * side) / m_edge.X : (Forward * Slope.Y + Up * side) / m_edge.Y;
            if (Vector3.Dot(copy.ToWorld(bounds.Center) - Eye, inwards) > reach) continue;
            var way = new Vector3(Vector3.Dot(copy.Right, inwards), Vector3.Dot(copy.Up, inwards), Vector3.Dot(copy.Ahead, inwards));
            edges[count++] = new Vector4(way, Vector3.Dot(copy.Position - Eye, inwards));
        }
        return count;
    }

    public Vector3 ToScreen(Vector3 point)
    {
        var place = Vector4.Transform(new Vector4(point, 1), Matrix);
        return new Vector3((1 + place.X / place.W) / 2 * Size.X, (1 - place.Y / place.W) / 2 * Size.Y, place.W);
    }
}
