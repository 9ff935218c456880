using Engine;

namespace BobbleRally;

/// <summary>Makes a camera fade dust and smoke where they touch solid things, instead of cutting them off.</summary>
public sealed class RenderSoftParticleDepth : Component
{
    internal bool m_render = true;

    private Camera m_currentCamera = null!;

    protected override void OnCreated() => m_currentCamera = Owner.Require<Camera>();

    protected override void OnDisabled() => m_currentCamera.HasSoftParticles = false;

    protected override void OnAfterFrame()
    {
        m_currentCamera.HasSoftParticles = m_render;
        if (World.Quality > 0) return;
        BraskCore.Log("Soft particles have been disabled on this device.");
        IsEnabled = false;
    }
}
