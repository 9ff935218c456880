using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Knows when a new picture of the world would only repeat the last one, as in a pause. As long as the view moves, to ask costs next to nothing.
/// </summary>
internal sealed class Stillness(World world)
{
    private Scene m_scene;
    private int? m_content;

    /// <summary>Whether it is the same view in the same light.</summary>
    public bool Holds(Camera camera, in View view)
    {
        var atmosphere = Atmosphere.Of(world);
        var scene = new Scene(view.Matrix, view.Size, camera.Blur, atmosphere, atmosphere.Air);
        if (scene == m_scene) return true;
        m_scene = scene;
        m_content = null;
        return false;
    }

    /// <summary>And whether all that it shows is the same, too.</summary>
    public bool Holds(DrawList seen, DrawList casters, SoftMesh onGround, SoftMesh inAir, float blend)
    {
        bool flows = m_scene.Atmosphere.Weather == Weather.Rain;
        var content = new HashCode();
        foreach (var batches in (ReadOnlySpan<List<DrawBatch>>)[seen.Solid, seen.Ghosts, casters.Solid])
            foreach (var batch in batches)
            {
                flows |= batch.Look.Liquid != Liquid.None;
                content.Add(batch.Mesh);
                content.Add(batch.Mesh.Version);
                content.Add(batch.Look);
                content.AddBytes(MemoryMarshal.AsBytes(batch.Copies));
            }
        content.AddBytes(MemoryMarshal.AsBytes(onGround.Corners));
        content.AddBytes(MemoryMarshal.AsBytes(inAir.Corners));
        if (flows) content.Add(world.Time.At(blend));
        int? before = m_content;
        m_content = content.ToHashCode();
        return m_content == before;
    }

    private readonly record struct Scene(Matrix4x4 View, Vector2 Size, Blur Blur, Atmosphere Atmosphere, Air Air);
}
