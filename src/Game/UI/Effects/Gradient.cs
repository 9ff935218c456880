using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Beside a graphic: colours it evenly from one side to the other, whatever pieces it is drawn in.</summary>
public class Gradient : Component, IMeshEffect
{
    public enum Direction { Vertical, Horizontal }

    internal Direction m_direction;

    internal Color topColor = Color.White, bottomColor = Color.Black;

    public virtual void ChangeMesh(List<MeshCorner> corners)
    {
        if (!IsRunning || corners.Count == 0) return;
        var (min, max) = (corners[0].Position, corners[0].Position);
        foreach (var corner in corners) (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        var size = Vector2.Max(max - min, new Vector2(float.Epsilon));
        for (int i = 0; i < corners.Count; i++)
        {
            var share = (corners[i].Position - min) / size;
            corners[i] = corners[i] with { Color = Color.Blend(bottomColor, topColor, m_direction == Direction.Vertical ? share.Y : share.X) };
        }
    }
}
