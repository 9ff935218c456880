// Draws the models that a view shows: first the sun's map of what stands in its light, then near things, then far ones.
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Turns lists of batches into draw calls, with a shader chosen for each batch by its look, the
/// weather and the quality. For each view Send comes first, as it fills the buffers that the later
/// passes draw from, then DrawShadows, whose map the solid things look up. Draw gives the shaders
/// their view and hangs the blind, and DrawGhosts relies on both. What the quality leaves out stays
/// null and its pass does nothing: at 0 there are no shadows, stains or weather shaders, but a
/// FaceBuffer instead.
/// </summary>
internal sealed class WorldPainter : IDisposable
{
    private const int k_front = 0, k_back = 1;

    private readonly SurfaceShader m_toys, m_land, m_water;
    private readonly SurfaceShader? m_sunlit, m_houses, m_towers, m_heroes;
    private readonly List<SurfaceShader> m_shaders;
    private readonly Dictionary<SurfaceShader, SurfaceShader> m_gentle = [];      // what takes their place where the light is gentle
    private readonly Func<SurfaceShader> m_loadClouds;
    private readonly SurfaceShader m_skyClouds;
    private readonly WeatherShaders? m_weather;
    private readonly StainPainter? m_stains;
    private readonly OutlinePainter m_outlines;
    private readonly ShaderProgram? m_depth;
    private readonly ShadowMap? m_shadows;
    private readonly PaintedPalette m_palette;
    private readonly GpuMeshes m_meshes;
    private readonly InstanceBuffer m_copies = new();
    private readonly FaceBuffer? m_faces;
    private readonly Blind m_blind = new();
    private SurfaceShader? m_clouds;        // few stages lie above a sea of them

    public WorldPainter(Resources resources, GpuMeshes meshes, int quality)
    {
        m_meshes = meshes;
        meshes.KnowFaces = quality == 0;
        m_palette = new PaintedPalette(resources);
        m_outlines = new OutlinePainter(resources, meshes, m_copies, quality);
        var columns = resources.Require<Palette>("models/palette").Columns;
        var lamps = new Vector3(columns["lamp"], columns["windowLit"], columns["window"]);
        SurfaceShader Load(string vertices, string pixels) => new(new ShaderProgram(resources, $"{vertices}.vs", $"{pixels}.fs", quality), lamps);
        m_skyClouds = Load("skyclouds", "plain");
        m_loadClouds = () => quality == 0 ? Load("plainclouds", "plain") : Load("toy", "clouds");
        // The plainest quality returns early, so the nullable shaders stay null and ShaderOf
        // passes over their cases.
        if (quality == 0)
        {
            m_faces = new FaceBuffer(meshes);
            m_toys = Load("plain", "plain");
            m_land = Load("land", "land");
            m_water = Load("plainwater", "plainwater");
            m_shaders = [m_land, m_water, m_toys];
            return;
        }
        m_toys = m_land = Load("toy", "toy");
        m_sunlit = Load("toy", "sunlit");
        m_houses = Load("toy", "houses");
        m_towers = Load("toy", "towers");
        m_heroes = Load("toy", "heroic");
        m_water = Load("toy", "water");
        m_weather = new WeatherShaders(pixels => Load("toy", pixels));
        m_stains = new StainPainter(() => Load("stain", "stain"));
        // m_toys and m_land are one shader at these qualities, so it stands here once: Dispose
        // walks this list.
        m_shaders = [m_water, m_houses, m_towers, m_heroes, m_sunlit, m_toys];
        if (quality == 2) m_gentle = new() { [m_toys] = Load("toy", "gentle"), [m_sunlit] = Load("toy", "gentlesunlit"), [m_heroes] = Load("toy", "gentleheroic") };
        m_depth = new ShaderProgram(resources, "depth.vs", "depth.fs", quality);
        m_shadows = new ShadowMap(quality == 2 ? 2048 : 1024);
    }

    public ShadowMap? Shadows => m_shadows;

    /// <summary>In seconds: water moves with it.</summary>
    public double Now { get; set; }

    /// <summary>Sends all that a view draws, and what throws shadows into it. To be called before either is drawn.</summary>
    public void Send(DrawList seen, DrawList casters, in View view)
    {
        // One buffer holds the copies of all three lists, and the outlines were given the same
        // one, so a batch drawn later must come from these lists. Faces are filled only for what
        // is seen: where there is a FaceBuffer, there is no shadow map.
        m_copies.Fill(casters.Solid, seen.Solid, seen.Ghosts);
        m_faces?.Fill(view, seen.Solid, seen.Ghosts);
    }

    public void DrawShadows(DrawList list, PictureStatistics statistics)
    {
        if (m_shadows == null) return;
        m_shadows.Begin();
        m_depth!.Use();
        m_depth.Set("toPicture", m_shadows.Matrix);
        foreach (var batch in list.Solid)
        {
            Rlgl.SetCullFace(batch.IsMirrored ? k_front : k_back);
            Draw(batch, batch.First, batch.Count, statistics, Drawn.Shadows);
        }
    }

    /// <param name="size">Of the picture, in pixels.</param>
    public void Draw(DrawList list, in View view, (int Width, int Height) size, Atmosphere atmosphere, Mirror? mirror, PictureStatistics statistics)
    {
        uint palette = m_palette.Find(atmosphere.Colours);
        // Loaded at the first sight of such a batch, and before the loop below, which thus gives
        // it its view in the same picture. Once in m_shaders, it is also disposed with the rest.
        if (m_clouds == null && list.Solid.Exists(static batch => batch.Look.Liquid == Liquid.Clouds)) m_shaders.Add(m_clouds = m_loadClouds());
        m_skyClouds.SetView(view, atmosphere, palette, shadows: null, Now);
        foreach (var shader in m_shaders) shader.SetView(view, atmosphere, palette, m_shadows, Now);
        if (view.Gentleness > 0)
            foreach (var shader in m_gentle.Values) shader.SetView(view, atmosphere, palette, m_shadows, Now);
        m_water.SetMirror(mirror);
        m_weather?.SetView(view, atmosphere, palette, m_shadows, Now);
        m_blind.Hang(size.Width, size.Height);
        Draw(list.Solid, view, statistics);
    }

    /// <summary>To be drawn when all that is solid is there.</summary>
    public void DrawStains(World world, in View view, LayerMask layers, Atmosphere atmosphere, PictureStatistics statistics)
    {
        if (m_stains?.Gather(world, view, layers) != true || atmosphere.Weather == Weather.Snow) return;     // they lie below the snow
        // This shader is not in m_shaders, so it gets its view here, and only once Gather has
        // returned true.
        m_stains.Shader.SetView(view, atmosphere, m_palette.Find(atmosphere.Colours), m_shadows, Now);
        m_stains.Draw(statistics);
    }

    /// <summary>To be drawn after all that is solid.</summary>
    /// <param name="height">Of the picture, in pixels.</param>
    public void DrawOutlines(DrawList list, in View view, int height, Atmosphere atmosphere, PictureStatistics statistics) =>
        m_outlines.Draw(list, view, height, atmosphere.Air, m_palette.Find(atmosphere.Colours), statistics);

    /// <summary>See-through without their inner faces: first the depth of all that may come after what it covers, then colour.</summary>
    public void DrawGhosts(DrawList list, in View view, PictureStatistics statistics)
    {
        if (list.Ghosts.Count == 0) return;
        // With colour masked off, this pass leaves only depth, so that in the next one inner faces
        // fail the depth test instead of blending through. The mask has to be back before colour
        // is drawn. Both passes count in the statistics.
        Rlgl.ColorMask(false, false, false, false);
        Draw(list.Ghosts, view, statistics, isDepthOnly: true);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.EnableColorBlend();
        Draw(list.Ghosts, view, statistics);
        Rlgl.DisableColorBlend();
    }

    public void Dispose()
    {
        // m_meshes is left alone: it was handed in, and the next painter uses it again.
        foreach (var shader in m_shaders.Concat(m_gentle.Values)) shader.Dispose();
        foreach (var part in (ReadOnlySpan<IDisposable?>)[m_skyClouds, m_weather, m_stains, m_palette, m_outlines, m_depth, m_shadows, m_copies, m_faces])
            part?.Dispose();
    }

    private void Draw(List<DrawBatch> batches, in View view, PictureStatistics statistics, bool isDepthOnly = false)
    {
        foreach (var batch in batches)
        {
            if (batch.IsHidden) continue;
            var shader = ShaderOf(batch);
            // Shaders without a gentle twin stay as they are; below quality 2 that is all of them,
            // as m_gentle is empty.
            if (view.Gentleness > 0) shader = m_gentle.GetValueOrDefault(shader, shader);
            shader.Use();
            shader.SetLook(batch.Look);
            // Two reversals cancel: a mirrored batch in a flipped view leaves out its backs, just
            // as with neither. Only one of the two means that fronts are left out.
            Rlgl.SetCullFace(batch.IsMirrored == view.IsFlipped ? k_back : k_front);
            int first = batch.First;
            // Portions divide the copies in their order: with First 10 and portions of 3 and 5,
            // the calls draw copies 10 to 12 and 13 to 17, each with the blind pulled to its own
            // foot.
            foreach (var (count, foot) in batch.Portions)
            {
                m_blind.Pull(foot);
                Draw(batch, first, count, statistics, batch.Look.Kind, isDepthOnly ? batch.Mesh.SortedCount : 0, batch.Mesh.UnseenCount);
                first += count;
            }
        }
        m_blind.Open();
        Rlgl.SetCullFace(k_back);
    }

    /// <summary>
    /// The order of the cases decides. Towers and heroes come before the weather, so rain and snow
    /// don't change their shader, while snowy houses win over plain ones. Where Find gives null,
    /// the choice goes on. Draw has loaded m_clouds by now if a solid batch needs it.
    /// </summary>
    private SurfaceShader ShaderOf(DrawBatch batch) => batch.Look.IsSkyCloud ? m_skyClouds : batch.Look.Liquid switch
    {
        Liquid.Water => m_water,
        Liquid.Clouds => m_clouds!,
        _ when m_towers != null && batch.Look.Rooms == Rooms.Tower => m_towers,
        _ when m_heroes != null && (batch.Look.Outline > 0 || batch.Look.HasOwnLamps) => m_heroes,
        _ when m_weather?.Find(batch) is { } weathered => weathered,
        _ when m_houses != null && batch.Look.Rooms == Rooms.House => m_houses,
        _ when m_sunlit != null && !batch.MayBeInShade => m_sunlit,
        _ => batch.Look.HasLayers && m_meshes.Find(batch).IsLayered ? m_land : m_toys,
    };

    private void Draw(DrawBatch batch, int first, int count, PictureStatistics statistics, Drawn kind, int skipped = 0, int unseen = 0)
    {
        var mesh = m_meshes.Find(batch);
        var faces = m_faces == null ? null : batch.Faces;
        // The range of indices to draw. With 300 of them, 60 unseen and 90 sorted, the depth pass
        // takes 90 to 239 and the colour pass 0 to 239; a SortedCount of 0 gives both the whole
        // range. Picked faces bring their own bounds instead.
        int start = skipped > 0 ? faces?.Unsorted ?? skipped : faces?.First ?? 0, end = faces?.End ?? mesh.IndexCount - unseen;
        if (start == end) return;
        // Meshes with cells use the batch's own runs when no faces were picked; start and end then
        // decide only whether anything is drawn.
        ReadOnlySpan<(int First, int Count)> runs = faces != null || batch.Mesh.Cells == null ? [(start, end - start)] : CollectionsMarshal.AsSpan(batch.Runs);
        mesh.Draw(m_copies, first, count, runs, faces == null ? null : m_faces);
        int indices = 0;
        foreach (var run in runs) indices += run.Count * count;
        // Vertices are estimated by the share of indices drawn: 2 copies of 150 out of 300
        // indices, in a mesh of 120 vertices, count as 300 * 120 / 300 = 120 vertices and 100
        // triangles. The product is a long because it can exceed an int, and Max prevents a
        // division by zero.
        statistics.Count(kind, runs.Length, (int)((long)indices * batch.Mesh.VertexCount / Math.Max(mesh.IndexCount, 1)), indices / 3);
    }
}
