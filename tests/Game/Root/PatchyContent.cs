namespace BobbleRally.Tests;

/// <summary>The content folder with one file that isn't there, or that another program holds. The rest are links.</summary>
internal sealed class PatchyContent : IDisposable
{
    private readonly string m_source = System.IO.Path.Combine(AppContext.BaseDirectory, "content"), m_file;
    private readonly FileStream? m_holder;

    public PatchyContent(string file, bool isHeld)
    {
        m_file = file;
        string top = System.IO.Path.GetDirectoryName(file)!;
        Link("", except: top == "" ? file : top);
        if (top != "") Link(top, except: file);
        if (!isHeld) return;
        Mend();
        m_holder = File.Open(FileOf(file), FileMode.Open, FileAccess.Read, FileShare.None);
    }

    public string Path { get; } = Directory.CreateTempSubdirectory("content-").FullName;

    /// <summary>From now on, it can be read.</summary>
    public void Mend()
    {
        if (m_holder != null) m_holder.Dispose();
        else File.Copy(System.IO.Path.Combine(m_source, m_file), FileOf(m_file));       // a link would hold the file of other tests, too
    }

    public void Dispose()
    {
        m_holder?.Dispose();
        Directory.Delete(Path, recursive: true);
    }

    private string FileOf(string name) => System.IO.Path.Combine(Path, name);

    private void Link(string folder, string except)
    {
        Directory.CreateDirectory(FileOf(folder));
        foreach (string entry in Directory.GetFileSystemEntries(System.IO.Path.Combine(m_source, folder)))
        {
            string name = System.IO.Path.GetRelativePath(m_source, entry);
            if (name != except) File.CreateSymbolicLink(FileOf(name), entry);
        }
    }
}
