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
        Do(() => WriteNow(world, file, content));
    }

    /// <summary>For callers that want to know how it went.</summary>
    public Task<bool> Do(Func<bool> write)
    {
        var writing = World.Current.LoadsInBackground ? m_last.ContinueWith(_ => write(), TaskScheduler.Default) : Task.FromResult(write());
        m_last = writing;
        return writing;
    }

    /// <summary>For callers that read or delete such files.</summary>
    public void Finish() => m_last.Wait();

    private static bool WriteNow(World world, SafeFile file, byte[] content)
    {
        try { file.Write(content); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            world.Log(LogKind.Error, $"{file.Name} can't be written. {error.Message}");
            return false;
        }
        return true;
    }
}
