namespace Engine;

/// <summary>
/// A lock file keeps a second game out of a folder, where each would overwrite what the other saves. It ends with the program, however
/// that ends. A folder that can't be written needs no lock.
/// </summary>
public sealed class FolderLock : IDisposable
{
    // What the systems say of a file that another program holds.
    private const int k_linux = 11, k_mac = 35, k_windows = unchecked((int)0x80070020);

    private readonly FileStream? m_file;

    /// <param name="patience">A game that is just being closed still saves.</param>
    /// <param name="hasAnswered">Asked while another one holds the folder: it may say that it stays.</param>
    public FolderLock(string folder, TimeSpan patience, Func<bool> hasAnswered)
    {
        long start = Environment.TickCount64;
        while (!TryTake(Path.Combine(folder, "in-use"), out m_file))
        {
            IsHeldByOther = hasAnswered() || Environment.TickCount64 - start >= patience.TotalMilliseconds;
            if (IsHeldByOther) return;
            Thread.Sleep(50);
        }
    }

    public bool IsHeldByOther { get; }

    public void Dispose() => m_file?.Dispose();

    private static bool TryTake(string path, out FileStream? file)
    {
        file = null;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException error) when (error.HResult is k_linux or k_mac or k_windows) { return false; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return true; }
    }
}
