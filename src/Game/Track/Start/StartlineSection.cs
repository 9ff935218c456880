using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The ground before the start line, where vehicles wait.</summary>
public sealed class StartlineSection : Component
{
    /// <summary>The length of this ground.</summary>
    internal const float k_length = 48;

    private const string k_stop = "Stop", k_ready = "Ready", k_go = "Go";

    /// <summary>The platform on which vehicles stand. Points before the start line are given in its space.</summary>
    internal SceneObject? m_startPlatform;

    /// <summary>The part that stays upright even if the platform is tilted.</summary>
    internal SceneObject? m_startStructure;

    internal ModelView? m_ground;
    internal string m_tile = "";

    private bool m_isGreen;

    /// <summary>Shows green lights although no race is running, to tell the player to go on.</summary>
    public bool IsWavedOn { get; set; }

    /// <summary>The lights are red until the race starts.</summary>
    internal ModelView? Lights
    {
        get;
        set
        {
            field = value;
            value?.NameColor(k_stop, "red");
            value?.NameColor(k_ready, "yellow");
            value?.NameColor(k_go, "leaf2");
            value?.SetColor(k_ready, Color.Rgb(0x5c4a1c));
            ShowLight(false);
        }
    }

    /// <summary>The tilt of the platform, in degrees.</summary>
    public float StartAngle
    {
        set
        {
            if (m_startPlatform != null) m_startPlatform.LocalRotation = Pose.Turn(value);
            if (m_startStructure != null) m_startStructure.Pose = m_startStructure.Pose with { Rotation = Quaternion.Identity };
            if (m_ground == null || value == 0) return;
            m_ground.Mesh = GroundMesh.Lay(GroundMesh.FindTiles(World, m_tile), 0, k_length, x => (x - k_length) * SlopeOf(value));
        }
    }

    protected override void OnFrame()
    {
        bool hasStarted = IsWavedOn || Game.Course is { HasRaceStarted: true };
        if (hasStarted != m_isGreen) ShowLight(hasStarted);
    }

    private void ShowLight(bool isGreen)
    {
        m_isGreen = isGreen;
        Lights?.SetColor(k_stop, Color.Rgb(isGreen ? 0x5a1f22u : 0xff3a30u));
        Lights?.SetColor(k_go, Color.Rgb(isGreen ? 0x6dff4cu : 0x24482au));
    }

    internal static float SlopeOf(float degrees) => Exact.Tan(float.DegreesToRadians(degrees));
}
