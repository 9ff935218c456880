namespace Engine;

/// <summary>
/// A file that outlives a crash, a full disk and a power cut: it is written beside and renamed over, and the copy before it
/// is kept.
/// </summary>
public sealed class SafeFile(string path)
{
    private readonly string m_new = path + ".new", m_previous = path + ".previous", m_damaged = path + ".damaged";

    public string Name => Path.GetFileName(path);
    public bool Exists => File.Exists(path);
    public long Length => new FileInfo(path).Length;
    public DateTime WrittenUtc => File.GetLastWriteTimeUtc(path);

    public byte[] Read() => File.ReadAllBytes(path);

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
