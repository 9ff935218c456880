using Engine;

namespace BobbleRally;

/// <summary>
/// What a camera sees at this moment, below all screens and in place of the world, which isn't drawn as long as this is there: the machine
/// may have something better to do.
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

    // The player may make the window larger.
    protected override void OnFrame()
    {
        if (m_camera.IsAlive() && m_camera.Target?.Size != World.Screen.Size) Take();
    }

    protected override void OnDestroyed()
    {
        if (m_camera.IsAlive()) m_camera.Target = null;
    }

    private void Take()
    {
        m_camera.Target = new PictureTarget((int)World.Screen.Size.X, (int)World.Screen.Size.Y) { IsStill = true };
        m_picture.Texture = m_camera.Target.Texture;
    }
}
