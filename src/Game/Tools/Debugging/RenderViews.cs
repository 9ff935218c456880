using Engine;

namespace BobbleRally;

/// <summary>Shows a developer the buffers that effects use.</summary>
internal sealed class RenderViews : Component
{
    protected override void OnStarted() => DebugPanel.RegisterSection("Render", 90, Render);

    private static void Render()
    {
        if (Camera.Main is not { } camera)
        {
            DebugGUI.Label("Nothing is drawn.");
            return;
        }
        var buffer = camera.Owner.GetOrAdd<DebugMainRenderBuffer>();
        var depth = camera.Owner.GetOrAdd<DebugSoftParticleDepth>();
        buffer.m_bDebugDepth = DebugGUI.Toggle("Main render buffer: how far away everything is", buffer.m_bDebugDepth);
        depth.m_bDebugDepth = DebugGUI.Toggle("Soft particle depth: what dust fades at, in stripes of one unit", depth.m_bDebugDepth);
        if (camera.World.Quality == 0) DebugGUI.Label("At quality 0 there is neither.");
    }
}

/// <summary>Shows the depth of everything that this camera has drawn.</summary>
internal sealed class DebugMainRenderBuffer : PostEffectsBaseBrask
{
    internal bool m_bDebugDepth;

    protected override void OnAfterFrame() => ThisCam.DepthView = m_bDebugDepth ? DepthView.Shades : DepthView.None;
}

/// <summary>Shows the depth at which dust and smoke fade. It runs before <see cref="DebugMainRenderBuffer"/>.</summary>
[Order(1)]
internal sealed class DebugSoftParticleDepth : PostEffectsBaseBrask
{
    internal bool m_bDebugDepth;

    protected override void OnAfterFrame()
    {
        if (m_bDebugDepth) ThisCam.DepthView = DepthView.Stripes;
    }
}
