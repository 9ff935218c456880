/*
 * Puts a frame counter on a canvas of its own and hands on its lowest and highest values as an
 * IFrameCounter. OnCreated makes the FPSCounter that the properties, ResetFPS and the panel's
 * button use, so it has to run before them.
 */
using Engine;

namespace BobbleRally;

/// <summary>Counts frames per second: shows the present value, and remembers the lowest and highest since a race began.</summary>
public sealed class Diagnostics : BraskSingleton<Diagnostics>, IFrameCounter
{
    private FPSCounter m_fpsCounter = null!;

    public int MinFps => m_fpsCounter.MinSinceLastReset;
    public int MaxFps => m_fpsCounter.MaxSinceLastReset;

    public void ResetFPS() => m_fpsCounter.Reset();

    protected override void OnCreated()
    {
        Create();
        var canvas = Interface.New<Canvas>("Diagnostics").In(this);
        canvas.Order = 9_000;
        m_fpsCounter = Interface.New<FPSCounter>("FPS").In(canvas).At(Corner.Bottom, 0, 4, 160, 30);
    }

    protected override void OnEnabled() => DebugPanel.RegisterSection("Diagnostics", 90, Render);

    /// <summary>
    /// Uses the same name as the registration, as that is what the section is found by.
    /// </summary>
    protected override void OnDisabled() => DebugPanel.UnregisterSection("Diagnostics");

    private void Render()
    {
        if (DebugGUI.Button("Toggle FPS", 100)) m_fpsCounter.IsShowing = !m_fpsCounter.IsShowing;
    }
}
