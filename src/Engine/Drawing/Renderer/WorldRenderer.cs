// One picture of the world: every camera in its order, each with all that it shows. Draws on the window's thread, from the poses
// that were captured in the last two frames, and changes nothing in the world.
using Raylib_cs;

namespace Engine;

/// <summary>
/// Decides whether the world must be painted anew and, if so, leads each camera's view through
/// gathering, shadows, solid things, sky, soft things and ghosts. IsStill is asked first, then
/// Draw, which learns from m_isStill that the kept picture may do and from m_isGathered that the
/// lists are already filled. When a view comes to rest, the first IsStill sees a new scene, the
/// second has no content to compare with, the third holds, so that Draw paints and keeps the
/// picture, and from the fourth on it is shown from there.
/// </summary>
internal sealed class WorldRenderer(World world)
{
    private static readonly Comparison<Camera> s_inOrder = (a, b) => a.Order.CompareTo(b.Order);

    private readonly GpuMeshes m_meshes = new();
    private readonly List<Camera> m_cameras = [];
    private readonly DrawList m_seen = new(), m_casters = new();
    private readonly Horizon m_horizon = new(world);
    private readonly SoftMesh m_onGround = new(), m_inAir = new();
    private readonly Backdrop m_backdrop = new();
    private readonly SoftGathering m_effects = new(world);
    private readonly Stillness m_stillness = new(world);
    private readonly StillPicture m_stillPicture = new(world.Screen);
    private Easel? m_easel;
    private WorldPainter? m_painter;
    private SkyPainter? m_sky;
    private SoftPainter? m_soft;
    /// <summary>
    /// Differs from any quality of 0 or more, so the first picture builds the painters.
    /// </summary>
    private int m_quality = -1;
    private bool m_hasSmoothEdges, m_isStill, m_isGathered;     // the last two are about the next picture

    public void Draw(float blend, PictureStatistics statistics)
    {
        statistics.Begin();
        bool isStill = m_isStill;
        m_isStill = false;
        // Show refuses if nothing is kept, the window's size has changed or the picture is more
        // than a second old; then all is painted as usual and taken again below.
        if (isStill && m_stillPicture.Show())
        {
            m_isGathered = false;
            return;
        }
        FindCameras();
        // A camera with a Target paints elsewhere, so the window is cleared here if none is left
        // for it. That includes having no cameras at all, as while the world starts.
        if (!m_cameras.Exists(static camera => camera.Target == null)) m_backdrop.Clear(Color.Black, keepsPicture: false);
        if (m_cameras.Count == 0) return;
        MatchQuality();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        foreach (var camera in m_cameras) Draw(camera, blend, statistics);
        End();
        if (isStill) m_stillPicture.Take();
        else m_stillPicture.Dispose();
        Sweep();
    }

    /// <summary>Once for each picture, and when another stage stands.</summary>
    public void Sweep(bool isNewStage = false)
    {
        // The lists live on from picture to picture, so they have to let go of the meshes that
        // were swept.
        foreach (var mesh in m_meshes.Sweep(isNewStage)) { m_seen.Forget(mesh); m_casters.Forget(mesh); }
    }

    /// <summary>To be asked before each picture: whether it will show the world as the last one does.</summary>
    public bool IsStill(float blend)
    {
        m_isStill = m_isGathered = false;
        FindCameras();
        // Only a single camera that paints to the window can be still. The test of the quality
        // also ensures that MatchQuality has made the painter, which Gather needs.
        if (m_cameras is not [{ Target: null } camera] || m_quality != world.Quality) return false;
        var view = camera.ViewAt(blend);
        if (!m_stillness.Holds(camera, view)) return false;
        Gather(camera, view, blend);
        m_isGathered = true;
        return m_isStill = m_stillness.Holds(m_seen, m_casters, m_onGround, m_inAir, blend);
    }

    private void FindCameras()
    {
        m_cameras.Clear();
        if (world.IsStarting) return;
        var all = world.FindAll<Camera>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Camera { IsRunning: true, Target: null or { IsWanted: true } } camera) m_cameras.Add(camera);
        // List.Sort isn't stable: cameras of equal Order may come in either sequence.
        m_cameras.Sort(s_inOrder);
    }

    private void MatchQuality()
    {
        if (m_quality == world.Quality && m_hasSmoothEdges == world.Screen.HasSmoothEdges) return;
        m_quality = world.Quality;
        m_hasSmoothEdges = world.Screen.HasSmoothEdges;
        // All four are null the first time. m_meshes stays and serves the new painter as well.
        foreach (var part in (ReadOnlySpan<IDisposable?>)[m_painter, m_sky, m_soft, m_easel]) part?.Dispose();
        m_easel = new Easel(world, m_quality);
        m_painter = new WorldPainter(world.Resources, m_meshes, m_quality);
        m_sky = new SkyPainter(world.Resources, m_quality);
        m_soft = new SoftPainter(world.Resources, m_quality);
    }

    private void Draw(Camera camera, float blend, PictureStatistics statistics)
    {
        var view = camera.ViewAt(blend);
        var atmosphere = Atmosphere.Of(world);
        var air = atmosphere.Air;
        m_painter!.Now = world.Time.At(blend);
        if (!m_isGathered) Gather(camera, view, blend);
        // Lowered after use, so that the next camera gathers for itself.
        m_isGathered = false;
        m_painter.Send(m_seen, m_casters, view);
        m_painter.DrawShadows(m_casters, statistics);
        m_easel!.Begin(camera, air.SkyLow);
        m_painter.Draw(m_seen, view, m_easel.Size, atmosphere, m_easel.Mirror, statistics);
        m_painter.DrawStains(world, view, camera.Layers, atmosphere, statistics);
        if (camera.HasOutlines) m_painter.DrawOutlines(m_seen, view, m_easel.Size.Height, atmosphere, statistics);
        if (camera.Backdrop == null) m_sky!.Draw(view, air, m_horizon, statistics);
        m_easel.ShadeCorners(camera, view, atmosphere.CornerFade, statistics);
        m_soft!.Draw(m_onGround, view, statistics);
        // Ghosts and what is in the air follow only after this, so they aren't yet in the picture
        // that is blurred.
        m_easel.BlurBackground(camera, view, statistics);
        m_painter.DrawGhosts(m_seen, view, statistics);
        m_soft.Draw(m_inAir, view, statistics, camera.HasSoftParticles && !m_inAir.IsEmpty ? m_easel.TakeDepths(camera) : null);
        m_easel.End(camera, view, statistics);
        camera.Target?.Taken();
    }

    private void Gather(Camera camera, in View view, float blend)
    {
        var atmosphere = Atmosphere.Of(world);
        // The shadow map is aimed and the horizon settled first, as the gathering below takes
        // both. For a flipped view the horizon is cleared, or that of an earlier view would still
        // be in it.
        m_painter!.Shadows?.Aim(atmosphere.Shadows, view, atmosphere.Air.ToSun);
        if (!view.IsFlipped) m_horizon.Look(view, camera.Layers);
        else m_horizon.Clear();
        new Gathering(world, m_seen, m_casters, m_painter.Shadows, m_horizon).Gather(view, camera.Layers, blend);
        m_effects.Gather(m_onGround, m_inAir, view, camera.Layers, blend, m_painter.Shadows);
    }

    private void End()
    {
        // Takes back what Draw set before the cameras: depth test off, blending on, and no shader
        // or vertex array left in use.
        m_easel!.PutDown();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
    }
}
