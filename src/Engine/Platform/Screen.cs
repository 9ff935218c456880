// What the game may know of its window. Without one it has the usual size, so that layouts and cameras work the same.
using System.Numerics;

namespace Engine;

public sealed class Screen
{
    private readonly Queue<Screenshot> m_wanted = new();
    private string m_copied = "";

    /// <summary>In the points that <see cref="Input.Pointer"/> counts. Layouts go by it.</summary>
    public Vector2 Size { get; internal set; } = new(1280, 720);

    /// <summary>Across and down. The fine display of a Mac has two, which may change when the window is moved; all other systems count in pixels.</summary>
    public float PixelsPerPoint { get; internal set; } = 1;

    /// <summary>What there is to paint. Whatever is shown as sharp as the window goes by it.</summary>
    public Vector2 Pixels => Vector2.Round(Size * PixelsPerPoint);

    public float Aspect => Size.X / Size.Y;

    /// <summary>The system may still be opening it.</summary>
    public bool HasWindow { get; internal set; }

    /// <summary>
    /// What draws the window, as it calls itself; empty without one. While the window is being opened, it is most likely the same as last time;
    /// the first time, this waits for it.
    /// </summary>
    public string GraphicsCard => Card == null ? "" : Card.Task.IsCompleted || LastCard == "" ? Card.Task.Result : LastCard;

    /// <summary>False while the player works in another window. The window says so.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>The world is painted no higher than this many pixels and then spread over the window; the interface always has the window's own.</summary>
    public int MostLines { get; set; } = int.MaxValue;

    /// <summary>And at this share of the window's height.</summary>
    public float ShareOfHeight { get; set; } = 1;

    /// <summary>At the full quality, which takes a third less without them.</summary>
    public bool HasSmoothEdges { get; set; } = true;

    /// <summary>The graphics card is so fast that even on a very large display every pixel can be painted.</summary>
    public bool HasAllLines { get; set; }

    /// <summary>How many pictures a second it shows.</summary>
    public int Rhythm { get; internal set; } = 60;

    /// <summary>The window fills its display. Keys and the desktop switch it, too.</summary>
    public bool IsFullscreen { get; set; }

    /// <summary>The mouse's own arrow, while it is over the window.</summary>
    public bool ShowsArrow { get; set; } = true;

    /// <summary>The player wants to see the game: it is opened if it was minimised.</summary>
    public void ComeBack() => IsWanted = true;

    public PictureStatistics Statistics { get; } = new();

    /// <summary>False for those that the graphics card has refused.</summary>
    public bool CanUse(string shader) => !RefusedShaders.Contains(shader);

    internal HashSet<string> RefusedShaders { get; } = [];

    /// <summary>The next picture as a PNG file. A routine can wait for it.</summary>
    /// <param name="enlarged">It is so many times as wide and as high as the window, as far as every graphics card has room, and as sharp.</param>
    public Screenshot SaveScreenshot(string file, int enlarged = 1)
    {
        var screenshot = new Screenshot(file, enlarged);
        if (HasWindow) m_wanted.Enqueue(screenshot);
        else screenshot.Finish(isSaved: false);
        return screenshot;
    }

    /// <summary>The player can paste it anywhere.</summary>
    public void Copy(string text)
    {
        if (HasWindow) Raylib_cs.Raylib.SetClipboardText(text);
        else m_copied = text;
    }

    /// <summary>The system's clipboard. Without a window, only what was copied in this game.</summary>
    public string Paste() => HasWindow ? Raylib_cs.Raylib.GetClipboardText_() ?? "" : m_copied;

    /// <summary>The graphics card's name, as soon as the window is there.</summary>
    internal TaskCompletionSource<string>? Card { get; set; }

    internal string LastCard { get; set; } = "";

    internal bool IsWanted { get; set; }

    /// <summary>What is painted now goes there; 0 is the window itself.</summary>
    internal uint Framebuffer { get; set; }

    /// <summary>It has more pixels than the window.</summary>
    internal bool IsEnlarged { get; set; }

    internal bool WantsScreenshot => m_wanted.Count > 0;

    internal bool TakeWanted(out Screenshot screenshot) => m_wanted.TryDequeue(out screenshot!);
}

public sealed class Screenshot : Wait
{
    private bool m_isOver;

    internal Screenshot(string file, int enlarged)
    {
        File = file;
        Enlarged = enlarged;
    }

    public string File { get; }

    internal int Enlarged { get; }

    /// <summary>False when there is no window or the file can't be written.</summary>
    public bool IsSaved { get; private set; }

    public override bool IsOver => m_isOver;

    internal void Finish(bool isSaved)
    {
        IsSaved = isSaved;
        m_isOver = true;
    }
}
