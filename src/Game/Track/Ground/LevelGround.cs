/*
 * Makes flat ground of a given length by bending a tile along a curve whose two points both lie at
 * height 0. Find is the way in: it looks in a cache owned by the world and calls Make only for a
 * tile and length not asked for before.
 */
using Engine;

namespace BobbleRally;

/// <summary>Level ground of a world in any length, bent once of the same tiles as its hills.</summary>
internal sealed class LevelGround
{
    private readonly Dictionary<(string, float), Mesh> m_meshes = [];
    private readonly GroundMesh m_builder = new();

    public static Mesh Find(World world, string tile, float length)
    {
        var own = world.Own<LevelGround>();
        // Whoever asks for the same tile and length shares one mesh, so changing it for one
        // changes it for all.
        if (!own.m_meshes.TryGetValue((tile, length), out var mesh)) own.m_meshes[(tile, length)] = mesh = own.Make(world.Resources.Find<Mesh>(tile)!, length);
        return mesh;
    }

    private Mesh Make(Mesh tile, float length)
    {
        var section = new LevelSection { m_hillCurve = new Curve(new CurveKey(0, 0), new CurveKey(length, 0)) };
        section.CalculateEqualiseCurve();
        var mesh = new Mesh();
        GroundMesh.Prepare(mesh, tile, section);
        m_builder.Bend(mesh, section, 0, _ => 0);
        return mesh;
    }
}
