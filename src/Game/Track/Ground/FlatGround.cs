using Engine;

namespace BobbleRally;

/// <summary>Level ground of any length, made of the same tiles as hills. Each length is built only once.</summary>
internal sealed class FlatGround
{
    private readonly Dictionary<(string, float), Mesh> m_meshes = [];

    public static Mesh Find(World world, string tile, float length)
    {
        var meshes = world.Own<FlatGround>().m_meshes;
        if (!meshes.TryGetValue((tile, length), out var mesh))
            meshes[(tile, length)] = mesh = GroundMesh.Lay(GroundMesh.FindTiles(world, tile), 0, length, _ => 0);
        return mesh;
    }
}
