namespace Engine;

/// <summary>
/// Writes files one after the other on another thread, so that no frame waits for a disk. Each world has its own, and ends when all is written.
/// </summary>
public sealed class DiskWriter
{
    private Task m_last = Task.CompletedTask;

    public static DiskWriter Here => World.Current.Own<DiskWriter>();

    public void Write(SafeFile file, byte[] content)
    {
        var world = World.Current;
        if (world.LoadsInBackground) m_last = m_last.ContinueWith(_ => WriteNow(world, file, content), TaskScheduler.Default);
        else WriteNow(world, file, content);
    }

    /// <summary>For who reads or deletes such files.</summary>
    public void Finish() => m_last.Wait();

    private static void WriteNow(World world, SafeFile file, byte[] content)
    {
        try { file.Write(content); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { world.Log(LogKind.Error, $"{file.Name} can't be written. {error.Message}"); }
    }
}
