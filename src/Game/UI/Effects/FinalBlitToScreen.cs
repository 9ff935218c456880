using Engine;

namespace BobbleRally;

/// <summary>
/// On a camera: in a large window the world is painted smaller and spread over it, so that it stays fluent and takes little memory. Texts
/// and buttons stay sharp.
/// </summary>
public sealed class FinalBlitToScreen : PostEffectsBaseBrask
{
    /// <summary>How high it is painted at most, at each quality.</summary>
    private static readonly int[] s_mostLines = [900, 1080, 1440];

    protected override void OnDisabled() => World.Screen.MostLines = int.MaxValue;

    protected override void OnFrame() => World.Screen.MostLines = Math.Min(s_mostLines[World.Quality], BraskHardwareProfiles.MostLines);
}
