namespace Engine;

/// <summary>
/// Writes files one after the other on another thread, so that no frame waits for a disk. What can't be written, because the disk is full or another
/// program holds the file, stays here and is tried again until it is there: the newest content of each file.
/// </summary>
public sealed class DiskWriter
{
    private const int k_lastPatience = 1000, k_lastPause = 50;      // milliseconds

    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(1);

    private readonly World m_world;
    private readonly Lock m_lock = new();
    private readonly List<Draft> m_drafts = [];     // what isn't on the disk yet; the first one is tried next
    private Task m_last = Task.CompletedTask;
    private DateTimeOffset m_lastTry;
    private bool m_hasEnded;

    internal DiskWriter(World world) => m_world = world;

    /// <param name="content">Mustn't change until this file is written again.</param>
    /// <param name="isDamaged">What stands there is of no use: it is set aside, and the copy before it stays.</param>
    /// <returns>Whether it is there at once. Otherwise, it will be as soon as that is possible.</returns>
    public Task<bool> Write(SafeFile file, ReadOnlyMemory<byte> content, bool isDamaged = false)
    {
        if (file.IsUnread)
        {
            m_world.Log(LogKind.Error, $"{file.Name} couldn't be read, and stays as it is.");
            return Task.FromResult(false);
        }
        Draft? draft;
        lock (m_lock)
        {
            draft = Find(file);
            if (draft == null) m_drafts.Add(draft = new Draft(file));
            draft.Content = content;
            draft.IsDamaged |= isDamaged;
            draft.HasChanged = true;
        }
        return Do(() => Write(draft));
    }

    /// <summary>On the disk, or still to be written.</summary>
    public bool Exists(SafeFile file)
    {
        lock (m_lock) return Find(file) != null || file.Exists;
    }

    /// <summary>What has been written last, if it isn't on the disk yet. <see cref="DiskReader"/> asks for it first, as the file is older.</summary>
    public byte[]? FindDraft(SafeFile file)
    {
        lock (m_lock) return Find(file)?.Content.ToArray();
    }

    /// <summary>The files in this folder that aren't on the disk yet.</summary>
    public List<SafeFile> FindDrafts(string folder) => [.. Drafts().Select(static draft => draft.File).Where(file => IsIn(folder, file.FullName))];

    /// <summary>Why the file can't be written at the moment; null when all is well.</summary>
    public Exception? FindProblem(SafeFile file)
    {
        lock (m_lock) return Find(file)?.Problem;
    }

    /// <summary>With the copy before it, and with what was still to be written there.</summary>
    public void Delete(SafeFile file)
    {
        Forget(draft => draft.File.FullName == file.FullName);
        file.Delete();
    }

    /// <summary>With everything that was still to be written there.</summary>
    public void DeleteFolder(string folder)
    {
        Forget(draft => IsIn(folder, draft.File.FullName));
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// For the end of the game: writes everything that isn't on the disk yet. Nobody tries later, so a program that holds a file for a moment is waited for.
    /// </summary>
    /// <returns>Why some of it still isn't there; null when all is well.</returns>
    public Exception? WriteRest()
    {
        long start = Environment.TickCount64;
        while (!Do(WriteAll).Result && Environment.TickCount64 - start < k_lastPatience) Thread.Sleep(k_lastPause);
        return Drafts() is [var first, ..] ? first.Problem : null;
    }

    /// <summary>Between frames, and also while the window is minimised. One file is enough to see whether there is room again.</summary>
    internal void TryAgain()
    {
        if (m_drafts.Count == 0 || !m_last.IsCompleted) return;
        var now = m_world.Time.UtcNow;
        if ((now - m_lastTry).Duration() < s_pause) return;
        m_lastTry = now;
        Do(() => Drafts().TrueForAll(Write));
    }

    /// <summary>What comes later is written at once.</summary>
    internal void End()
    {
        if (m_hasEnded) return;
        if (WriteRest() != null) m_world.Log(LogKind.Error, $"Never written: {string.Join(", ", Drafts().Select(static draft => draft.File.Name))}.");
        m_hasEnded = true;
    }

    private Task<bool> Do(Func<bool> write)
    {
        if (!m_world.LoadsInBackground || m_hasEnded) return Task.FromResult(write());
        lock (m_lock)
        {
            var writing = m_last.ContinueWith(_ => write(), TaskScheduler.Default);
            m_last = writing;
            return writing;
        }
    }

    private bool WriteAll() => Drafts().FindAll(draft => !Write(draft)).Count == 0;

    private bool Write(Draft draft)
    {
        ReadOnlyMemory<byte> content;
        lock (m_lock)
        {
            if (!m_drafts.Contains(draft)) return true;        // it is there already, or nobody wants it any more
            content = draft.Content;
            draft.HasChanged = false;
        }
        try { draft.File.Write(content.Span, draft.IsDamaged); }
        catch (Exception error)
        {
            Postpone(draft, error);
            return false;
        }
        if (draft.Problem != null) m_world.Log(LogKind.Plain, $"{draft.File.Name} has been written after all.");
        lock (m_lock)
        {
            draft.IsDamaged = false;
            draft.Problem = null;
            if (!draft.HasChanged) m_drafts.Remove(draft);
        }
        return true;
    }

    // To the end of the line, so that a file which can never be written doesn't hold up the others. The log hears of it once.
    private void Postpone(Draft draft, Exception problem)
    {
        if (draft.Problem == null) m_world.Log(LogKind.Error, $"{draft.File.Name} can't be written. {problem.Message}");
        lock (m_lock)
        {
            draft.Problem = problem;
            if (m_drafts.Remove(draft)) m_drafts.Add(draft);
        }
    }

    private void Forget(Predicate<Draft> isUnwanted)
    {
        int forgotten;
        lock (m_lock) forgotten = m_drafts.RemoveAll(isUnwanted);
        if (forgotten > 0) m_last.Wait();       // one of them may just be on its way
    }

    private Draft? Find(SafeFile file) => m_drafts.Find(draft => draft.File.FullName == file.FullName);

    private List<Draft> Drafts()
    {
        lock (m_lock) return [.. m_drafts];
    }

    private static bool IsIn(string folder, string file) => file.StartsWith(Path.GetFullPath(folder) + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    private sealed class Draft(SafeFile file)
    {
        public SafeFile File => file;
        public ReadOnlyMemory<byte> Content { get; set; }
        public bool IsDamaged { get; set; }
        public bool HasChanged { get; set; }
        public Exception? Problem { get; set; }
    }
}
