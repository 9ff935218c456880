using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Lays a second set of texture coordinates over a graphic as a whole: 0, 0 at its lower left, 1, 1 at its upper right.</summary>
public sealed class UIElementUV2 : Component, IMeshEffect
{
    /// <summary>What is higher than wide keeps its shape: the coordinates then span a square around it.</summary>
    public bool ForceSquare { get; set; }

    public void ModifyMesh(List<MeshCorner> corners)
    {
        if (!IsRunning) return;
        var area = MeshCorner.AreaOf(corners);
        var size = Vector2.Max(area.Size, new Vector2(float.Epsilon));
        var center = area.Center;
        if (ForceSquare && size.X < size.Y) size.X = size.Y;
        for (int i = 0; i < corners.Count; i++)
            corners[i] = corners[i] with { SecondTexture = (corners[i].Position - center) / size + new Vector2(0.5f) };
    }
}
