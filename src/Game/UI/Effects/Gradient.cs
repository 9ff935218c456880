using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Colours the graphic on its object with a gradient from one side to the other, however many pieces it is drawn in.</summary>
public class Gradient : Component, IMeshEffect
{
    public enum Direction { Vertical, Horizontal }

    internal Direction m_direction;

    internal Color topColor = Color.White, bottomColor = Color.Black;

    public virtual void ModifyMesh(List<MeshCorner> corners)
    {
        if (!IsRunning) return;
        var area = MeshCorner.AreaOf(corners);
        var size = Vector2.Max(area.Size, new Vector2(float.Epsilon));
        for (int i = 0; i < corners.Count; i++)
        {
            var share = (corners[i].Position - area.Min) / size;
            corners[i] = corners[i] with { Color = Color.Blend(bottomColor, topColor, m_direction == Direction.Vertical ? share.Y : share.X) };
        }
    }
}
