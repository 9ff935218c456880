using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Adds a second set of texture coordinates to a graphic, from 0, 0 at its lower left to 1, 1 at its upper right.</summary>
public sealed class UIElementUV2 : Component, IMeshEffect
{
    /// <summary>For graphics that are higher than wide: the coordinates span a square around them, so that the texture isn't stretched.</summary>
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
