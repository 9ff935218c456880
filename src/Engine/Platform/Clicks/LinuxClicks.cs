using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>X11 lets a program look at each event when it arrives, before anybody has taken it out of the queue.</summary>
internal sealed unsafe partial class LinuxClicks : WindowClicks
{
    private const int k_press = 4, k_release = 5;

    private readonly nint m_display = FindDisplay();
    private readonly Translate m_translate;
    private readonly delegate* unmanaged<nint, ButtonEvent*, nint, int> m_usual;

    public LinuxClicks()
    {
        m_translate = Read;
        nint reader = Marshal.GetFunctionPointerForDelegate(m_translate);
        m_usual = (delegate* unmanaged<nint, ButtonEvent*, nint, int>)SetTranslation(m_display, k_press, reader);
        SetTranslation(m_display, k_release, reader);
    }

    public override void Dispose()
    {
        SetTranslation(m_display, k_press, (nint)m_usual);
        SetTranslation(m_display, k_release, (nint)m_usual);
    }

    // The window's connection to the X server; each has events of its own.
    private static nint FindDisplay() => ((delegate* unmanaged<nint>)GraphicsCard.Find("glXGetCurrentDisplay"))();

    private int Read(nint display, ButtonEvent* happened, nint sent)
    {
        int isWanted = m_usual(display, happened, sent);
        // The wheel counts as further buttons.
        if (happened->Button switch { 1 => Key.MouseLeft, 2 => Key.MouseMiddle, 3 => Key.MouseRight, _ => Key.None } is not Key.None and var button)
            Add(button, happened->Type == k_press, new Vector2(happened->X, happened->Y));
        return isWanted;
    }

    private delegate int Translate(nint display, ButtonEvent* happened, nint sent);

    [StructLayout(LayoutKind.Explicit)]
    private struct ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")] private static partial nint SetTranslation(nint display, int kind, nint translation);
}
