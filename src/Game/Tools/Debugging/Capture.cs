using Engine;

namespace BobbleRally;

/// <summary>
/// Takes pictures and films of the game, twice as large as the window. S starts or stops a film, G takes a picture, H hides the screens, and X slows
/// time down and back up. The keys work only after this has been switched on, as S is also the brake.
/// </summary>
internal sealed class Capture : Component
{
    private const string k_folder = "Captures/ScreenshotFolder";
    private const int k_frameRate = 60, k_overSize = 2;
    private const float k_slowest = 0.01f, k_easing = 0.2f;      // seconds

    private string? m_folder;
    private bool m_hasKeys, m_films, m_wantsPicture, m_hidesScreens, m_isSlowing, m_holdsTime;
    private int m_number;

    protected override void OnStarted() => DebugPanel.RegisterSection("Capture", 90, Render);

    private void Render()
    {
        m_hasKeys = DebugGUI.Toggle("Keys: S film, G picture, H hide screens, X slow motion", m_hasKeys);
        DebugGUI.Label(m_folder == null ? "Nothing taken yet" : $"{m_number} pictures in {Path.GetFullPath(m_folder)}");
    }

    protected override void OnAfterFrame()
    {
        if (m_hasKeys) Listen(World.Input);
        if (m_films || m_wantsPicture) TakePicture();
        World.Own<Pace>().PicturesPerSecond = m_films ? k_frameRate : null;
        if (m_holdsTime) Ease();
    }

    private void Listen(Input input)
    {
        if (input.WentDown(Key.S))
        {
            m_films = !m_films;
            World.Log(LogKind.Plain, m_films ? "Capturing started" : "Capturing finished");
        }
        if (input.WentDown(Key.G))
        {
            m_wantsPicture = true;
            World.Log(LogKind.Plain, "Taking Screen Grab");
        }
        if (input.WentDown(Key.H)) HideScreens(m_hidesScreens = !m_hidesScreens);
        if (input.WentDown(Key.X)) m_isSlowing = m_holdsTime = !m_isSlowing || !m_holdsTime;
    }

    private void HideScreens(bool isHidden)
    {
        foreach (var screen in World.FindAll<ScreenBase>().OfType<ScreenBase>().ToList()) screen.EnableCanvases(!isHidden);
    }

    private void TakePicture()
    {
        m_wantsPicture = false;
        if (m_folder == null) World.Log(LogKind.Plain, "First Frame");
        World.Screen.SaveScreenshot(Path.Combine(m_folder ??= ChooseFolder(), $"{m_number++:D4} shot.png"), enlarged: k_overSize);
    }

    // Never overwrites earlier pictures.
    private static string ChooseFolder()
    {
        string folder = k_folder;
        for (int number = 1; Directory.Exists(folder); number++) folder = $"{k_folder}{number}";
        return Directory.CreateDirectory(folder).FullName;
    }

    // Time slows down almost to a halt, and then speeds up again.
    private void Ease()
    {
        float goal = m_isSlowing ? k_slowest : 1, t = Math.Clamp(Time.RealDelta / k_easing, 0, 1);
        Time.Scale = float.Lerp(Time.Scale, goal, t * t * (3 - 2 * t));
        if (m_isSlowing && Time.Scale <= k_slowest + 0.001f) m_isSlowing = false;
        if (!m_isSlowing && Time.Scale > 0.99f)
        {
            Time.Scale = 1;
            m_holdsTime = false;
        }
    }
}
