using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>White rays from the middle of a panel to its edges, behind a picture that deserves them.</summary>
public sealed class Rays : Component
{
    private const int k_rays = 12, k_steps = 6;
    private const float k_margin = 5, k_roundness = 10;

    private sealed class Signs : Dictionary<Vector2, Sign>;

    private Strokes m_strokes = null!;
    private Vector2 m_room;

    public static Rays Build(float strength)
    {
        var strokes = Kit.Sign(Sign.Plus, Color.White with { A = strength });
        strokes.Owner.Name = "Rays";
        var rays = strokes.Owner.Add<Rays>();
        rays.m_strokes = strokes;
        return rays;
    }

    /// <summary>The panel may have changed its size.</summary>
    protected override void OnAfterFrame()
    {
        var room = Owner.Parent!.Require<Box>().Size;
        if (room == m_room || room.X <= 0 || room.Y <= 0) return;
        m_room = room;
        float side = MathF.Max(room.X, room.Y);
        m_strokes.At(Corner.Middle, 0, 0, side, side);
        var signs = World.Own<Signs>();
        if (!signs.TryGetValue(room, out var sign)) signs[room] = sign = Draw((room / 2 - new Vector2(k_margin)) / side);
        m_strokes.Sign = sign;
    }

    /// <param name="reach">Half the width and height, as a share of the sign's.</param>
    private static Sign Draw(Vector2 reach)
    {
        var middle = new Vector2(0.5f);
        return new Sign(0.001f, [.. Enumerable.Range(0, k_rays).Select(ray =>
            (Vector2[])[middle, .. Enumerable.Range(0, k_steps + 1).Select(step => middle + Edge(ray + (float)step / k_steps / 2)), middle])], IsFilled: true);

        // Of a rectangle with round corners.
        Vector2 Edge(float at)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * (at - 0.25f) / k_rays);
            var way = Vector2.Abs(new Vector2(sine, cosine) / reach);
            return new Vector2(sine, cosine) / MathF.Pow(MathF.Pow(way.X, k_roundness) + MathF.Pow(way.Y, k_roundness), 1 / k_roundness);
        }
    }
}
