/*
 * Records mouse presses and releases on macOS by exchanging the implementations of the view's six
 * mouse methods through the Objective-C runtime. Each Listener exchanges one method for its own
 * Read, which adds a click to the queue of WindowClicks and then calls the implementation it
 * replaced. The window must be open before the constructor runs, since the view is asked from its
 * handle. Dispose puts the old implementations back.
 */
using System.Runtime.InteropServices;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Stands before the methods with which the window's view hears of the mouse. They are called as ever.</summary>
internal sealed unsafe partial class MacClicks : WindowClicks
{
    private const int k_middle = 2;     // further buttons are thumbs'

    private readonly List<Listener> m_listeners;

    public MacClicks()
    {
        nint view = MacWindow.Ask((nint)GetWindowHandle(), "contentView");
        m_listeners =
        [
            new(this, view, "mouseDown:", Key.MouseLeft, isDown: true), new(this, view, "mouseUp:", Key.MouseLeft, isDown: false),
            new(this, view, "rightMouseDown:", Key.MouseRight, isDown: true), new(this, view, "rightMouseUp:", Key.MouseRight, isDown: false),
            new(this, view, "otherMouseDown:", Key.MouseMiddle, isDown: true), new(this, view, "otherMouseUp:", Key.MouseMiddle, isDown: false),
        ];
    }

    public override void Dispose() => m_listeners.ForEach(static listener => listener.Leave());

    private sealed class Listener
    {
        private readonly MacClicks m_clicks;
        private readonly Key m_button;
        private readonly bool m_isDown;
        private readonly nint m_method;
        /// <summary>
        /// The runtime holds only a bare pointer to this delegate, which the garbage collector
        /// doesn't see. Without this field it could be collected while the view still calls it.
        /// </summary>
        private readonly Method m_reader;
        private readonly delegate* unmanaged<nint, nint, nint, void> m_usual;

        public Listener(MacClicks clicks, nint view, string method, Key button, bool isDown)
        {
            m_clicks = clicks;
            m_button = button;
            m_isDown = isDown;
            m_method = FindMethod(ClassOf(view), MacWindow.Selector(method));
            m_reader = Read;
            // The exchange concerns the method of the class, not this one view. It returns the
            // implementation that stood there, which Read calls and Leave puts back.
            m_usual = (delegate* unmanaged<nint, nint, nint, void>)Replace(m_method, Marshal.GetFunctionPointerForDelegate(m_reader));
        }

        public void Leave() => Replace(m_method, (nint)m_usual);

        // All that the pointer did before has reached raylib by now.
        private void Read(nint view, nint method, nint happened)
        {
            // All further buttons arrive through the same two methods, so the number decides: 2 is
            // added as the middle button, while 3 only goes on to the usual method.
            if (m_button != Key.MouseMiddle || MacWindow.Ask(happened, "buttonNumber") == k_middle) m_clicks.Add(m_button, m_isDown, GetMousePosition());
            m_usual(view, method, happened);
        }
    }

    private delegate void Method(nint view, nint method, nint happened);

    private const string k_library = "/usr/lib/libobjc.A.dylib";

    [LibraryImport(k_library, EntryPoint = "object_getClass")] private static partial nint ClassOf(nint thing);
    [LibraryImport(k_library, EntryPoint = "class_getInstanceMethod")] private static partial nint FindMethod(nint kind, nint selector);
    [LibraryImport(k_library, EntryPoint = "method_setImplementation")] private static partial nint Replace(nint method, nint implementation);
}
