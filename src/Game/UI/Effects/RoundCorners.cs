using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Rounds the corners of a picture that is drawn in one piece, with a soft edge.</summary>
public sealed class RoundCorners : Component, IMeshEffect
{
    private const int k_steps = 6;
    private const float k_soft = 0.8f;

    public float Radius { get; set; }

    public void ModifyMesh(List<MeshCorner> corners)
    {
        if (!IsRunning || corners.Count != 4) return;
        var (left, right) = (corners[1], corners[3]);       // the lower left and the upper right corner
        var area = MeshCorner.AreaOf(corners);
        corners.Clear();
        var inner = Outline(area, k_soft);
        var outer = Outline(area, 0);
        // The right half of the outline goes up, and the left half is its mirror: between them lie strips.
        for (int i = 1; i < inner.Length; i++) Add(Mirrored(inner[i]), Mirrored(inner[i - 1]), inner[i - 1], inner[i]);
        for (int i = 1; i < inner.Length; i++)
        {
            AddEdge(inner[i - 1], outer[i - 1], outer[i], inner[i]);
            AddEdge(Mirrored(inner[i - 1]), Mirrored(outer[i - 1]), Mirrored(outer[i]), Mirrored(inner[i]));
        }
        AddEdge(Mirrored(inner[0]), Mirrored(outer[0]), outer[0], inner[0]);
        AddEdge(Mirrored(inner[^1]), Mirrored(outer[^1]), outer[^1], inner[^1]);

        Vector2 Mirrored(Vector2 place) => place with { X = area.Min.X + area.Max.X - place.X };

        void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d) => corners.AddRange([At(a), At(b), At(c), At(d)]);

        void AddEdge(Vector2 a, Vector2 b, Vector2 c, Vector2 d) => corners.AddRange([At(a), Faded(b), Faded(c), At(d)]);

        MeshCorner Faded(Vector2 place) => At(place) with { Color = Color.White with { A = 0 } };

        MeshCorner At(Vector2 place)
        {
            var share = (place - area.Min) / area.Size;
            return new MeshCorner(place, left.Texture + share * (right.Texture - left.Texture), Color.White);
        }
    }

    /// <summary>The right half, from its foot to its top.</summary>
    private Vector2[] Outline(Rect area, float inset)
    {
        var outline = new Vector2[2 * (k_steps + 1)];
        for (int i = 0; i <= k_steps; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI / 2 * i / k_steps);
            float x = area.Max.X - Radius + (Radius - inset) * sine, y = Radius - (Radius - inset) * cosine;
            outline[i] = new Vector2(x, area.Min.Y + y);
            outline[^(i + 1)] = new Vector2(x, area.Max.Y - y);
        }
        return outline;
    }
}
