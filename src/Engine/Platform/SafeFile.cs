using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// A file with atomic writes, which outlives a crash, a full disk and a power cut: it is written beside and renamed over, and
/// the copy before it is kept.
/// </summary>
public sealed partial class SafeFile(string path)
{
    private const int k_patience = 3000, k_pause = 20;      // milliseconds
    private const int k_badCheckSum = 23, k_noSuchSector = 27, k_deviceFailure = 1117, k_corrupt = 1392, k_corruptDisk = 1393;      // of Windows
    private const int k_inputOutputError = 5, k_badMessage = 74, k_needsCleaning = 117;      // of all others

    private readonly string m_new = path + ".new", m_previous = path + ".previous", m_damaged = path + ".damaged";
    private bool m_isUnread;

    public string Name => Path.GetFileName(path);
    public string FullName { get; } = Path.GetFullPath(path);
    public bool Exists => File.Exists(path);
    public long Length => new FileInfo(path).Length;
    public DateTime WrittenUtc => File.GetLastWriteTimeUtc(path);

    /// <summary>It may be there, but nobody sees it: its folder can't be entered.</summary>
    public bool IsHidden
    {
        get
        {
            try { File.GetAttributes(path); }
            catch (UnauthorizedAccessException) { return true; }
            catch (IOException) { }
            return false;
        }
    }

    /// <summary>It was there, and couldn't be read. Something sound may be in it, so nothing is written over it.</summary>
    public bool IsUnread => m_isUnread && Exists;

    /// <exception cref="IOException">It can't be read now, which says nothing about what stands in it.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    /// <exception cref="InvalidDataException">The disk has lost it.</exception>
    public byte[] Read(bool isPatient = true)
    {
        try
        {
            byte[] content = isPatient ? ReadPatiently(path, File.ReadAllBytes) : File.ReadAllBytes(path);
            m_isUnread = false;
            return content;
        }
        catch (IOException error) when (IsLost(error)) { throw new InvalidDataException(error.Message, error); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            m_isUnread = true;
            throw;
        }
    }

    /// <summary>Another program may hold a file for a moment, such as one that makes copies or looks for viruses: that is worth some seconds.</summary>
    internal static T ReadPatiently<T>(string path, Func<string, T> read)
    {
        for (long start = Environment.TickCount64; ; Thread.Sleep(k_pause))
        {
            try { return read(path); }
            catch (Exception error) when (IsHeld(path, error) && Environment.TickCount64 - start < k_patience) { }
        }
    }

    /// <param name="isDamaged">What stands there is of no use: it is set aside, and the copy before it stays.</param>
    public void Write(ReadOnlySpan<byte> content, bool isDamaged = false)
    {
        if (IsUnread) throw new IOException($"{Name} couldn't be read, and stays as it is.");
        string folder = Path.GetDirectoryName(FullName)!;
        Directory.CreateDirectory(folder);
        WriteBeside(content);
        if (isDamaged) SetAside();      // not before: a full disk would leave nothing in its place
        if (Exists) File.Replace(m_new, path, m_previous);
        else File.Move(m_new, path);
        KeepNames(folder);
    }

    /// <summary>Deletes the copy before it, too.</summary>
    public void Delete()
    {
        if (!Directory.Exists(Path.GetDirectoryName(FullName))) return;
        File.Delete(path);
        File.Delete(m_previous);
    }

    /// <summary>The copy before this one; there may be none.</summary>
    public SafeFile Previous => new(m_previous);

    /// <summary>Sets this file aside and puts the copy before it in its place. False when there is none.</summary>
    public bool GoBack()
    {
        SetAside();
        if (!File.Exists(m_previous)) return false;
        File.Move(m_previous, path);
        return true;
    }

    private void WriteBeside(ReadOnlySpan<byte> content)
    {
        try
        {
            using var file = new FileStream(m_new, FileMode.Create, FileAccess.Write);
            file.Write(content);
            file.Flush(flushToDisk: true);      // else a power cut may leave the new name with nothing in it
        }
        catch (IOException)
        {
            File.Delete(m_new);     // on a full disk, half a file would take the last room from a smaller one
            throw;
        }
    }

    // A file that ends too early would do so again.
    private static bool IsHeld(string path, Exception error) =>
        error is IOException io and not EndOfStreamException && !IsLost(io) && File.Exists(path);

    // A bad sector stays bad, while a program that holds a file lets go of it one day.
    private static bool IsLost(IOException error) =>
        OperatingSystem.IsWindows() ? (error.HResult & 0xffff) is k_badCheckSum or k_noSuchSector or k_deviceFailure or k_corrupt or k_corruptDisk
            : error.HResult is k_inputOutputError or k_badMessage or k_needsCleaning;

    private void SetAside()
    {
        if (Exists) File.Move(path, FreeNameForDamaged());
    }

    // After a power cut the old file would have the name again. Windows writes names down by itself, and some drives elsewhere refuse to.
    private static void KeepNames(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        using var names = new SafeFileHandle(Open(folder, flags: 0), ownsHandle: true);
        if (names.IsInvalid) return;
        try { RandomAccess.FlushToDisk(names); }
        catch (IOException) { }
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    private string FreeNameForDamaged()
    {
        string name = m_damaged;
        for (int number = 2; File.Exists(name); number++) name = m_damaged + number;
        return name;
    }
}
