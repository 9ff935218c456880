using Engine;

namespace BobbleRally;

/// <summary>
/// Makes a camera draw the world at a lower resolution in large windows, and enlarge it. This saves time and memory; texts and buttons stay sharp.
/// </summary>
public sealed class FinalBlitToScreen : PostEffectsBaseBrask
{
    /// <summary>The greatest height in pixels at each quality, unless the machine has proved that it can do more.</summary>
    private static readonly int[] s_mostLines = [900, 1080, 1440];

    public static int UsualLines(int quality) => s_mostLines[quality];

    protected override void OnDisabled() => World.Screen.MostLines = int.MaxValue;

    protected override void OnFrame() => World.Screen.MostLines =
        Math.Min(World.Screen.HasAllLines ? int.MaxValue : s_mostLines[World.Quality], BraskHardwareProfiles.MostLines);
}
