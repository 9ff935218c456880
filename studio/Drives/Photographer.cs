using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Takes pictures of a world, in a window that shows nothing else: the frames between two pictures run at once, without being drawn.</summary>
[Order(-1000)]      // before the race reads the keys, and looks whether its player is still there
internal sealed class Photographer : Component
{
    private Action? m_drive;

    /// <param name="drive">Is called before each frame from now on.</param>
    public static Photographer Invite(World world, Action? drive = null)
    {
        var photographer = world.Create("Photographer").Add<Photographer>();
        photographer.Owner.IsKept = true;
        photographer.m_drive = drive;
        return photographer;
    }

    /// <summary>The window opens for these pictures, and closes after them.</summary>
    public void Work(IEnumerator pictures, int width = 1280, int height = 720)
    {
        using var window = new Window(World, new WindowSetup { Title = "Pictures", Width = width, Height = height, IsUncapped = true });
        World.Own<Pace>().Speed = 0;
        World.Own<Pace>().Ask(1);
        Run(WorkThrough(pictures));
        window.Run();
    }

    public void Take(string file) => World.Screen.SaveScreenshot($"{file}.png");

    /// <summary>Only the last of these frames is drawn.</summary>
    public IEnumerator Pass(int frames)
    {
        World.Own<Pace>().Ask(frames);
        for (int frame = 0; frame < frames; frame++) yield return null;
    }

    /// <param name="file">The pictures are called like it, with a number.</param>
    /// <param name="frames">From one to the next.</param>
    public IEnumerator TakeSeries(string file, int count, int frames)
    {
        for (int number = 1; number <= count; number++)
        {
            Take($"{file}-{number:00}");
            yield return Pass(frames);
        }
    }

    protected override void OnFrame()
    {
        // Another window may have taken the focus, which would pause the game.
        World.Screen.HasFocus = true;
        m_drive?.Invoke();
    }

    private IEnumerator WorkThrough(IEnumerator pictures)
    {
        yield return null;
        yield return pictures;
        World.WantsToQuit = true;
    }
}
