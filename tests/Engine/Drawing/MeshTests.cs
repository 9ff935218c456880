/*
 * Checks when a mesh runs its Maker: not when counts and bounds are announced, but when Positions
 * are read, and again after Forget. Without a Maker, Forget leaves the positions as they are.
 */
using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class MeshTests
{
    [Fact]
    public void A_mesh_that_can_be_made_again_is_made_only_for_who_reads_it()
    {
        int made = 0;
        var mesh = new Mesh
        {
            Maker = mesh =>
            {
                made++;
                for (int i = 0; i < mesh.VertexCount; i++) mesh.Positions[i] = new Vector3(i, 0, 0);
            },
        };
        mesh.Announce(3, 3, new Bounds(Vector3.Zero, 2 * Vector3.UnitX));
        int version = mesh.Version;
        Assert.Equal((0, 3, 2), (made, mesh.VertexCount, mesh.Bounds.Max.X));

        // The renderer also passes arrays that have held a larger mesh.
        var lent = new MeshArrays();
        lent.Grow(10, 10);
        mesh.Borrow(lent);
        mesh.Forget();
        // Wipes what the maker wrote into the lent array, so the 2 read below can only come from
        // another run of the maker.
        lent.Positions[2] = default;

        Assert.Equal(new Vector3(2, 0, 0), mesh.Positions[2]);
        Assert.Equal((2, version), (made, mesh.Version));       // a new version would be sent to the graphics card again
    }

    [Fact]
    public void A_mesh_that_nobody_can_make_again_is_kept()
    {
        var mesh = new Mesh(1, 0);
        mesh.Positions[0] = Vector3.One;
        mesh.Forget();
        Assert.Equal(Vector3.One, mesh.Positions[0]);
    }
}
