using Engine;

namespace BobbleRally;

/// <summary>
/// Replaces the world by a still picture of what a camera sees now, below all screens. The world isn't drawn meanwhile, which
/// leaves the machine's time to something else.
/// </summary>
public sealed class StillPicture : Component
{
    private const int k_belowScreens = -2;

    private Camera m_camera = null!;
    private RawPicture m_picture = null!;

    public static StillPicture Take(Camera camera)
    {
        var still = Kit.Canvas("Still", k_belowScreens).Owner.Add<StillPicture>();
        still.m_camera = camera;
        still.m_picture = Interface.New<RawPicture>("Picture").In(still).Fill();
        still.Take();
        return still;
    }

    // If the player has resized the window, a new picture is needed.
    protected override void OnFrame()
    {
        if (m_camera.IsAlive() && m_camera.Target?.Size != World.Screen.Pixels) Take();
    }

    protected override void OnDestroyed()
    {
        if (m_camera.IsAlive()) m_camera.Target = null;
    }

    private void Take()
    {
        m_camera.Target = new PictureTarget((int)World.Screen.Pixels.X, (int)World.Screen.Pixels.Y) { IsStill = true };
        m_picture.Texture = m_camera.Target.Texture;
    }
}
