using Raylib_cs;

namespace Engine;

/// <summary>
/// Sets off what must never be lost from whatever is behind it, with a fine line in a deep shade of its own colours: a band along its contour, which
/// reaches a little beyond the thing and lies behind it.
/// </summary>
internal sealed class OutlinePainter(Resources resources, GpuMeshes meshes, InstanceBuffer copies, int quality) : IDisposable
{
    // How thick a thin line is, in pixels of a picture of the usual height, and how far behind the thing it lies, as a share of the way there: then
    // none is drawn between its parts, nor where it stands on the ground.
    private const float k_line = 2, k_usualHeight = 720, k_behind = 0.16f;

    private const int k_paletteSlot = 1;

    private readonly ShaderProgram m_program = new(resources, "outline.vs", "outline.fs", quality);
    private readonly Mesh m_band = new();       // one after another

    public void Draw(DrawList list, in View view, int height, Air air, uint palette, PictureStatistics statistics)
    {
        m_program.Use();
        m_program.Set("toPicture", view.Matrix);
        m_program.Set("eye", view.Eye);
        m_program.Set("toSun", air.ToSun);
        m_program.Set("night", air.Lamps);
        m_program.Set("behind", k_behind);
        m_program.SetTexture("palette", k_paletteSlot, palette);
        Rlgl.DisableBackfaceCulling();
        foreach (var batch in list.Solid)
        {
            if (batch.Look.Outline == 0) continue;
            float pixels = MathF.Max(k_line * batch.Look.Outline * height / k_usualHeight, 1);
            m_program.Set("line", pixels * 2 * view.Slope.Y / height * Husk.Longest);
            m_program.Set("paints", batch.Look.Paints);
            for (int i = 0; i < batch.Count; i++)
            {
                batch.Mesh.Contour.Trace(batch.Copies[i].ToLocal(view.Eye), m_band);
                meshes.Find(m_band).Draw(copies, batch.First + i, 1, [(0, m_band.IndexCount)]);
                statistics.Count(Drawn.Outlines, calls: 1, m_band.VertexCount, m_band.IndexCount / 3);
            }
        }
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose() => m_program.Dispose();
}
