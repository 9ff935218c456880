/*
 * Opens every file of a folder without sharing and learns through inotify who else tries to open
 * one. A thread polls for events, turns each into a path and lets LetGo start the countdown for
 * that file. The constructor takes the files before it sets the watches, so its own opening isn't
 * counted. On Linux, .NET opens a file before it asks for the lock, so a refused attempt is
 * reported too.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace BobbleRally.Tests;

/// <summary>
/// Another program that holds every file of a folder, as one that makes copies or looks for viruses. It lets go of each file some time after somebody
/// has first tried to open it.
/// </summary>
internal sealed partial class HeldFiles : IDisposable
{
    private const int k_opened = 0x20, k_doesNotBlock = 0x800, k_head = 16;       // of inotify

    private readonly Dictionary<string, FileStream> m_held = [];
    /// <summary>
    /// An event carries only the number of its watch and a bare name. A watch doesn't reach into
    /// subfolders, so each folder has its own number here.
    /// </summary>
    private readonly Dictionary<int, string> m_folders = [];
    private readonly TimeSpan m_after;
    private readonly int m_watch = Begin(k_doesNotBlock);
    private readonly Thread m_watcher;
    private volatile bool m_isOver;

    public HeldFiles(string folder, TimeSpan after)
    {
        m_after = after;
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            m_held[file] = File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None);
        foreach (string place in (string[])[folder, .. Directory.GetDirectories(folder, "*", SearchOption.AllDirectories)])
            m_folders[Watch(m_watch, place, k_opened)] = place;
        m_watcher = new Thread(Work);
        m_watcher.Start();
    }

    /// <summary>The names of the files that somebody has tried to open.</summary>
    public HashSet<string> Wanted { get; } = [];

    public void Dispose()
    {
        // The thread has to end before its descriptor is closed. Files that were already let go
        // are disposed again, which does no harm.
        m_isOver = true;
        m_watcher.Join();
        End(m_watch);
        foreach (var file in m_held.Values) file.Dispose();
    }

    private void Work()
    {
        byte[] events = new byte[4096];
        for (; !m_isOver; Thread.Sleep(1))
        {
            // With nothing to report, the read doesn't wait but returns -1, and the inner loop is
            // skipped.
            int length = (int)Read(m_watch, events, events.Length);
            // The length of the name stands at byte 12 of the head. With 16 bytes of name, padded
            // with zeros, the next event begins 32 bytes further on.
            for (int at = 0; at < length; at += k_head + BitConverter.ToInt32(events, at + 12))
            {
                string name = Encoding.UTF8.GetString(events, at + k_head, BitConverter.ToInt32(events, at + 12)).TrimEnd('\0');
                LetGo(Path.Combine(m_folders[BitConverter.ToInt32(events, at)], name));
            }
        }
    }

    private void LetGo(string path)
    {
        // Add is false for a name already wanted, so only the first attempt starts the delay.
        if (m_held.TryGetValue(path, out var file) && Wanted.Add(Path.GetFileName(path)))
            Task.Delay(m_after).ContinueWith(_ => file.Dispose(), TaskScheduler.Default);
    }

    [LibraryImport("libc", EntryPoint = "inotify_init1")] private static partial int Begin(int flags);
    [LibraryImport("libc", EntryPoint = "inotify_add_watch", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Watch(int watch, string folder, int events);
    [LibraryImport("libc", EntryPoint = "read")] private static partial nint Read(int watch, byte[] events, nint length);
    [LibraryImport("libc", EntryPoint = "close")] private static partial void End(int watch);
}
