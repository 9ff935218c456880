// Draws the models that a view shows: first the sun's map of what stands in its light, then near things, then far ones.
using System.Numerics;
using Raylib_cs;

namespace Engine;

internal sealed class WorldPainter : IDisposable
{
    private const int k_paletteSlot = 1, k_shadowSlot = 2, k_front = 0, k_back = 1;

    private readonly ShaderProgram m_toys;
    private readonly ShaderProgram? m_depth;
    private readonly ShadowMap? m_shadows;
    private readonly uint m_palette;
    private readonly GpuMeshes m_meshes;
    private readonly InstanceBuffer m_copies = new();

    public WorldPainter(Resources resources, GpuMeshes meshes, int quality)
    {
        m_meshes = meshes;
        m_palette = resources.Find<Texture>("models/palette")!.ForDrawing().Id;
        m_toys = quality == 0 ? new(resources, "plain.vs", "plain.fs", 0) : new(resources, "toy.vs", "toy.fs", quality);
        if (quality == 0) return;
        m_depth = new ShaderProgram(resources, "depth.vs", "depth.fs", quality);
        m_shadows = new ShadowMap(quality == 2 ? 2048 : 1024);
    }

    public ShadowMap? Shadows => m_shadows;

    public void DrawShadows(DrawList list, PictureStatistics statistics)
    {
        if (m_shadows == null) return;
        m_shadows.Begin();
        m_depth!.Use();
        m_depth.Set("toPicture", m_shadows.Matrix);
        Draw(list.Solid, null, statistics);
    }

    public void Draw(DrawList list, in View view, Air air, PictureStatistics statistics)
    {
        m_toys.Use();
        m_toys.Set("toPicture", view.Matrix);
        m_toys.Set("eye", view.Eye);
        SetLight(air);
        m_toys.SetTexture("palette", k_paletteSlot, m_palette);
        if (m_shadows != null)
        {
            m_toys.Set("toSunMap", m_shadows.Matrix);
            m_toys.SetTexture("sunMap", k_shadowSlot, m_shadows.Depth);
        }
        Draw(list.Solid, view, statistics);
    }

    /// <summary>See-through without their inner faces: depth first, colour second.</summary>
    public void DrawGhosts(DrawList list, in View view, PictureStatistics statistics)
    {
        if (list.Ghosts.Count == 0) return;
        m_toys.Use();
        Rlgl.ColorMask(false, false, false, false);
        Draw(list.Ghosts, view, statistics);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.EnableColorBlend();
        Draw(list.Ghosts, view, statistics);
        Rlgl.DisableColorBlend();
    }

    public void Dispose()
    {
        m_toys.Dispose();
        m_depth?.Dispose();
        m_shadows?.Dispose();
        m_copies.Dispose();
    }

    private void SetLight(Air air)
    {
        m_toys.Set("toSun", Vector3.Normalize(air.ToSun));
        m_toys.Set("sunColor", Linear(air.Sun, air.SunPower));
        m_toys.Set("skyColor", Linear(air.Sky, air.SkyPower));
        m_toys.Set("horizonColor", Linear(air.Horizon, 1));
        m_toys.Set("groundColor", Linear(air.Ground, air.GroundPower));
        m_toys.Set("fogColor", air.Fog);
        m_toys.Set("fog", new Vector2(air.FogStart, air.FogReach));
    }

    private static Vector3 Linear(Color color, float power) => new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * power;

    private void Draw(List<DrawBatch> batches, View? view, PictureStatistics statistics)
    {
        m_copies.Fill(batches);
        int first = 0;
        foreach (var batch in batches)
        {
            if (view != null) SetLook(batch.Look);
            Rlgl.SetCullFace(batch.IsMirrored == (view?.IsFlipped ?? false) ? k_back : k_front);
            var mesh = m_meshes.Find(batch.Mesh);
            var part = view != null && batch.Count == 1 ? mesh.Seen(batch.Copies[0], view.Value) : (0, mesh.IndexCount);
            mesh.Draw(part, m_copies.Id, first, batch.Count);
            first += batch.Count;
            statistics.DrawCalls++;
            statistics.Triangles += part.Item2 / 3 * batch.Count;
        }
        Rlgl.SetCullFace(k_back);
    }

    private void SetLook(Look look)
    {
        m_toys.Set("grain", look.Grain);
        m_toys.Set("lift", look.Lift);
        Span<Vector4> paints = stackalloc Vector4[Paints.Most];
        look.Paints.CopyTo(paints);
        m_toys.Set("paints", paints);
    }
}
