using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Rounds the corners of a picture that is drawn in one piece, with a soft edge.</summary>
public sealed class RoundCorners : Component, IMeshEffect
{
    private const int k_steps = 8;          // in each corner
    private const float k_soft = 1;         // it lies around the picture: a border there has soft edges, too, and nothing must show between them

    public float Radius { get; set; }

    public void ModifyMesh(List<MeshCorner> corners)
    {
        if (!IsRunning || corners.Count != 4) return;
        var (left, right) = (corners[1], corners[3]);       // the lower left and the upper right corner
        var area = MeshCorner.AreaOf(corners);
        corners.Clear();
        var inner = Outline(area, 0);
        var outer = Outline(area, k_soft);
        // One half of the outline goes up, and the other one comes down: between them lie strips.
        for (int i = 1; i < inner.Length / 2; i++) corners.AddRange([At(inner[^(i + 1)]), At(inner[^i]), At(inner[i - 1]), At(inner[i])]);
        for (int i = 0, next = 1; i < inner.Length; i++, next = (i + 1) % inner.Length)
            corners.AddRange([At(inner[i]), Faded(outer[i]), Faded(outer[next]), At(inner[next])]);

        MeshCorner Faded(Vector2 place) => At(place) with { Color = Color.White with { A = 0 } };

        MeshCorner At(Vector2 place)
        {
            var share = Vector2.Clamp((place - area.Min) / area.Size, Vector2.Zero, Vector2.One);
            return new MeshCorner(place, left.Texture + share * (right.Texture - left.Texture), Color.White);
        }
    }

    /// <summary>From its foot up the right side, and back down the left one.</summary>
    private Vector2[] Outline(Rect area, float outset)
    {
        var outline = new Vector2[4 * (k_steps + 1)];
        var middles = area.Size / 2 - new Vector2(Radius);      // of the corners, seen from that of the picture
        for (int i = 0; i < outline.Length; i++)
        {
            int corner = i / (k_steps + 1);
            var (sine, cosine) = MathF.SinCos(MathF.PI / 2 * (i - corner) / k_steps);
            var side = new Vector2(corner < 2 ? 1 : -1, corner is 1 or 2 ? 1 : -1);
            outline[i] = area.Center + side * middles + (Radius + outset) * new Vector2(sine, -cosine);
        }
        return outline;
    }
}
