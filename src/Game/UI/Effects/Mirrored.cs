using Engine;

namespace BobbleRally;

/// <summary>Shows the graphic on its object as in a mirror.</summary>
public sealed class Mirrored : Component, IMeshEffect
{
    public void ModifyMesh(List<MeshCorner> corners)
    {
        float across = 2 * Owner.Require<Box>().Area.Center.X;
        for (int i = 0; i < corners.Count; i++) corners[i] = corners[i] with { Position = corners[i].Position with { X = across - corners[i].Position.X } };
        // Pieces have four corners, and turn their backs if these change their direction.
        for (int i = 0; i < corners.Count; i += 4) corners.Reverse(i, 4);
    }
}
