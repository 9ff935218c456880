namespace Engine;

/// <summary>
/// A file with atomic writes, which outlives a crash, a full disk and a power cut: it is written beside and renamed over, and
/// the copy before it is kept.
/// </summary>
public sealed class SafeFile(string path)
{
    private const int k_patience = 1000, k_pause = 20;      // milliseconds

    private readonly string m_new = path + ".new", m_previous = path + ".previous", m_damaged = path + ".damaged";

    public string Name => Path.GetFileName(path);
    public bool Exists => File.Exists(path);
    public long Length => new FileInfo(path).Length;
    public DateTime WrittenUtc => File.GetLastWriteTimeUtc(path);

    /// <summary>Another program may hold the file for a moment, such as one that makes copies: that is worth a second.</summary>
    /// <exception cref="IOException">It can't be read now, which says nothing about what stands in it.</exception>
    public byte[] Read()
    {
        for (long start = Environment.TickCount64; ; Thread.Sleep(k_pause))
        {
            try { return File.ReadAllBytes(path); }
            catch (IOException) when (Exists && Environment.TickCount64 - start < k_patience) { }
        }
    }

    public void Write(ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using (var file = new FileStream(m_new, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);      // else a power cut may leave the new name with nothing in it
        }
        if (Exists) File.Replace(m_new, path, m_previous);
        else File.Move(m_new, path);
    }

    /// <summary>Sets this file aside as damaged and puts the copy before it in its place. False when there is none.</summary>
    public bool GoBack()
    {
        if (Exists) File.Move(path, FreeNameForDamaged());
        if (!File.Exists(m_previous)) return false;
        File.Move(m_previous, path);
        return true;
    }

    private string FreeNameForDamaged()
    {
        string name = m_damaged;
        for (int number = 2; File.Exists(name); number++) name = m_damaged + number;
        return name;
    }
}
