using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Only windows hear that the player logs off from Windows, and when all of them have answered, the program is gone. So a hidden one never answers:
/// the game saves meanwhile, and ends by itself.
/// </summary>
internal sealed partial class SessionWatch
{
    private const int k_procedure = -4;
    private const uint k_sessionEnds = 0x16;

    private readonly Func<bool> m_end;
    private readonly Procedure m_procedure;
    private nint m_usual;

    /// <param name="end">Called from another thread. False if there is nothing left to end.</param>
    public SessionWatch(Func<bool> end)
    {
        m_end = end;
        m_procedure = Read;
        new Thread(Watch) { IsBackground = true, Name = "Session" }.Start();
    }

    // Its messages come to the thread that has opened it.
    private void Watch()
    {
        nint window = Open(0, "STATIC", "", 0, 0, 0, 0, 0, 0, 0, 0, 0);
        m_usual = Replace(window, k_procedure, Marshal.GetFunctionPointerForDelegate(m_procedure));
        while (Next(out var message, 0, 0, 0) > 0) Dispatch(message);
        GC.KeepAlive(m_procedure);
    }

    private nint Read(nint window, uint message, nint isSure, nint reason)
    {
        if (message != k_sessionEnds || isSure == 0 || !m_end()) return Pass(m_usual, window, message, isSure, reason);
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }

    private delegate nint Procedure(nint window, uint message, nint isSure, nint reason);

    [StructLayout(LayoutKind.Sequential, Size = 48)]
    private struct Message;

    private const string k_library = "user32.dll";

    [LibraryImport(k_library, EntryPoint = "CreateWindowExW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint Open(uint look, string kind, string title, uint style, int x, int y, int width, int height,
        nint parent, nint menu, nint program, nint data);
    [LibraryImport(k_library, EntryPoint = "SetWindowLongPtrW")] private static partial nint Replace(nint window, int what, nint value);
    [LibraryImport(k_library, EntryPoint = "CallWindowProcW")]
    private static partial nint Pass(nint procedure, nint window, uint message, nint isSure, nint reason);
    [LibraryImport(k_library, EntryPoint = "GetMessageW")] private static partial int Next(out Message message, nint window, uint first, uint last);
    [LibraryImport(k_library, EntryPoint = "DispatchMessageW")] private static partial nint Dispatch(in Message message);
}
