namespace Engine;

/// <summary>
/// Reads what the game keeps for the player. Whatever has happened to a file, it costs the player that file at most, and never the start. One that
/// another program holds is waited for, and stays as it is. A damaged one is set aside, and the copy before it takes its place.
/// </summary>
public sealed class DiskReader(Action<LogKind, string> log, DiskWriter? writer = null)
{
    // Eight times the longest replay.
    private const long k_most = 1 << 20;

    // Who holds one file for good may hold a hundred, and the player would wait for each of them.
    private volatile bool m_hasWaitedInVain;

    /// <param name="understand">Makes something of the content. If that fails, the file is damaged. It may also answer that it has no use for it.</param>
    /// <returns>None if there is nothing to read. <see cref="SafeFile.IsUnread"/> tells whether something sound may still be in the file.</returns>
    public T? Read<T>(SafeFile file, Func<byte[], T?> understand, long mostBytes = k_most) where T : class
    {
        if (writer?.FindDraft(file) is { } draft) return understand(draft);
        bool isKnown = file.IsUnread;
        while (file.Exists)
        {
            try { return understand(Load(file, mostBytes)); }
            catch (Exception error) when (file.IsUnread)
            {
                m_hasWaitedInVain = true;
                if (!isKnown) log(LogKind.Error, $"{file.Name} can't be read now, and stays as it is: {error.Message}");
                return null;
            }
            catch (Exception error) { log(LogKind.Error, $"{file.Name} is damaged, and is set aside. {error.GetType().Name}: {error.Message}"); }
            if (!GoBack(file)) return null;
        }
        return null;
    }

    // It looks at the length first: a gigabyte would hold up the start.
    private byte[] Load(SafeFile file, long mostBytes) =>
        file.Length <= mostBytes ? file.Read(isPatient: !m_hasWaitedInVain) : throw new InvalidDataException($"It is far too long: {file.Length} bytes.");

    private bool GoBack(SafeFile file)
    {
        try { return file.GoBack(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log(LogKind.Error, $"{file.Name} can't be set aside: {error.Message}");
            return false;
        }
    }
}
