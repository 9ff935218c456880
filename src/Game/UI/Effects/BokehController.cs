using Engine;

namespace BobbleRally;

/// <summary>
/// Turns a lamp in the distance into a disc, as a camera lens does. The further it is out of focus, the larger is the disc. Only quality 2 has it.
/// </summary>
public sealed class BokehController : Component
{
    internal Color m_color = Color.White;

    /// <summary>The disc uses its own sizes instead of those of the camera's blur.</summary>
    internal bool m_overrideGlobalValues;
    internal float m_startSize, m_endSize = 50;

    private LightDisc m_bokeh = null!;

    /// <summary>Searches the main camera first, and then all others.</summary>
    public BlurBrask? GetBlurScript() => Camera.Main?.Owner.Get<BlurBrask>() ?? World.Find<BlurBrask>();

    /// <param name="share">How far the lamp is out of focus, from 0 to 1.</param>
    internal void Show(BlurBrask blur, float share)
    {
        var (start, end) = m_overrideGlobalValues ? (m_startSize, m_endSize) : (blur.m_bokehStartSize, blur.m_bokehEndSize);
        m_bokeh.Color = m_color;
        m_bokeh.Size = float.Lerp(start, end, share);
        m_bokeh.Nearer = blur.m_bokehZOffset;
    }

    internal void Hide() => m_bokeh.Size = 0;

    protected override void OnCreated()
    {
        m_bokeh = Owner.GetOrAdd<LightDisc>();
        if (World.Quality < 2) Owner.SetActive(false);
    }

    protected override void OnStarted()
    {
        if (GetBlurScript() is { } blur) blur.AddBokehController(this);
        else
        {
            BraskCore.Log("No depth of field script found on any camera. Disabling Bokeh Controller.");
            IsEnabled = false;
        }
    }
}
