// Everything read from the content folder, by kind and path: "models/truck", "texts/en". A kind without a reader of its own is
// a record in a JSON file. The store keeps what it has read, and remembers what isn't there, so callers ask each time instead
// of caching.
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine;

public sealed class Resources
{
    private const int k_pause = 1000;       // milliseconds

    private readonly World m_world;
    private readonly string m_folder;
    private readonly bool m_loadsInBackground;
    private readonly Dictionary<Type, Reader> m_readers = [];
    private readonly Dictionary<(Type, string), object?> m_held = [];
    private readonly Dictionary<(Type, string), Task> m_coming = [];
    private readonly HashSet<(Type, string)> m_made = [];
    private readonly ConcurrentDictionary<string, Reader> m_unread = [];
    private int m_patience = 15_000;

    internal Resources(World world, WorldSetup setup)
    {
        m_world = world;
        m_loadsInBackground = setup.LoadsInBackground;
        m_folder = Path.GetFullPath(setup.ContentFolder) + Path.DirectorySeparatorChar;
        Handle(".txt", File.ReadAllText);
        Handle("", file => new ShaderText(File.ReadAllLines(file)));
        Handle(".ttf", Font.Read);
        Handle(".png", Texture.Read);
        Handle(".glb", ModelFile.Read);
        Handle(".png", file => new Sprite(Texture.Read(file)));
    }

    /// <summary>How to read assets of one kind. The reader runs on any thread: it decodes and touches neither world nor window.</summary>
    public void Handle<T>(string ending, Func<string, T> read) where T : class => Handle([ending], read);

    /// <summary>The same for a kind that comes in several formats: the first ending for which there is a file is read.</summary>
    public void Handle<T>(string[] endings, Func<string, T> read) where T : class => m_readers[typeof(T)] = new Reader(endings, read);

    /// <summary>An asset made in code stands in the store as if it had been read.</summary>
    public void Add<T>(string path, T asset) where T : class
    {
        m_held[(typeof(T), path)] = asset;
        m_made.Add((typeof(T), path));
    }

    /// <summary>Every file that was asked for could be read.</summary>
    public bool IsWhole => m_unread.IsEmpty;

    /// <summary>Everything that is in the store now.</summary>
    public IEnumerable<(string Path, object Asset)> Held =>
        from held in m_held where held.Value != null select (held.Key.Item2, held.Value);

    /// <summary>None, and a line in the log, when there is no such file or it can't be read. What is on its way already is waited for.</summary>
    /// <param name="keeps">Off for what is needed once: if it hasn't been read before, it goes when the caller lets go of it.</param>
    public T? Find<T>(string path, bool keeps = true) where T : class
    {
        if (typeof(T) == typeof(Template)) return m_world.Templates.Find(path) as T;
        if (m_held.TryGetValue((typeof(T), path), out var held)) return (T?)held;
        var asset = m_coming.Remove((typeof(T), path), out var coming) ? ((Task<T?>)coming).Result : Read(path, ReaderOf<T>()) as T;
        return keeps ? Keep(path, asset) : asset;
    }

    /// <summary>For what nobody can play without. A folder that is just being copied or searched is worth some seconds, but not more in all.</summary>
    public T Require<T>(string path) where T : class
    {
        while (true)
        {
            if (Find<T>(path) is { } asset) return asset;
            if (m_patience <= 0) throw new MissingFileException(NameOf(FileOf(path, ReaderOf<T>())));
            m_patience -= k_pause;
            Thread.Sleep(k_pause);
            m_held.Remove((typeof(T), path));
        }
    }

    public bool Has<T>(string path) where T : class =>
        m_held.TryGetValue((typeof(T), path), out var held) ? held != null : IsInside(path) && File.Exists(FileOf(path, ReaderOf<T>()));

    /// <summary>
    /// Read and decoded elsewhere, handed over at the end of a frame; what has been read before is there at once. A routine can
    /// wait for it.
    /// </summary>
    public Loading<T> Load<T>(string path, bool keeps = true) where T : class
    {
        var loading = new Loading<T>();
        if (typeof(T) == typeof(Template) || m_held.ContainsKey((typeof(T), path))) loading.Finish(Find<T>(path));
        else if (!m_loadsInBackground) m_world.Post(() => loading.Finish(Find<T>(path, keeps)));
        else ReadElsewhere<T>(path).ContinueWith(_ => m_world.Post(() => loading.Finish(Find<T>(path, keeps))), TaskScheduler.Default);
        return loading;
    }

    /// <summary>The first file that was asked for and can't be read now either, by its path in the content folder; none if all can.</summary>
    public string? FindUnreadable() => m_unread.Where(file => !CanRead(file.Key, file.Value)).Select(file => NameOf(file.Key)).Min(StringComparer.Ordinal);

    /// <summary>What wasn't there, or couldn't be read, is looked for again.</summary>
    public void ForgetFailures()
    {
        foreach (var (key, asset) in m_held)
            if (asset == null) m_held.Remove(key);
    }

    /// <summary>Lets go of what has been read and isn't used any more. It takes a moment in which the game stands still.</summary>
    public void ForgetUnused()
    {
        var read = LetGo();
        GC.Collect();
        foreach (var (key, asset) in read)
            if (asset.Target is { } used) m_held[key] = used;
    }

    /// <summary>Of pictures and models that were decoded and aren't on the graphics card. Their files are read again when they are needed.</summary>
    /// <param name="keepsNew">Pictures that nobody has shown yet stay: soon somebody will.</param>
    /// <param name="isNewStage">Only then models go, which were read for an older one.</param>
    internal void ForgetDecoded(bool keepsNew, bool isNewStage)
    {
        foreach (object? asset in m_held.Values)
            if (((asset as Sprite)?.Texture ?? asset as Texture) is { } picture && (picture.HasBeenUsed || !keepsNew)) picture.ForgetPixels();
            else if (isNewStage) (asset as Mesh)?.Age();
    }

    /// <summary>The paths of all records in a folder, in the order of the alphabet.</summary>
    public IEnumerable<string> RecordsIn(string folder)
    {
        string[] files = Directory.Exists(FileOf(folder)) ? Directory.GetFiles(FileOf(folder), "*.json") : [];
        var madeInCode = m_held.Where(held => held.Value != null && !m_readers.ContainsKey(held.Key.Item1)).Select(held => held.Key.Item2);
        return files.Select(file => $"{folder}/{Path.GetFileNameWithoutExtension(file)}")
            .Union(madeInCode.Where(path => path.StartsWith($"{folder}/", StringComparison.Ordinal))).Order(StringComparer.Ordinal);
    }

    /// <summary>The whole path of a file in the content folder. Paths that lead out of it are refused.</summary>
    public string FileOf(string path) => IsInside(path)
        ? Path.GetFullPath(path, m_folder)
        : throw new ArgumentException($"\"{path}\" lies outside the content folder.", nameof(path));

    // A method of its own, whose variables hold nothing once it is over.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<((Type, string) Key, WeakReference Asset)> LetGo()
    {
        var read = new List<((Type, string), WeakReference)>();
        foreach (var (key, asset) in m_held)
            if (asset != null && !m_made.Contains(key) && m_held.Remove(key)) read.Add((key, new WeakReference(asset)));
        return read;
    }

    private bool IsInside(string path) => Path.GetFullPath(path, m_folder).StartsWith(m_folder, StringComparison.Ordinal);

    private string FileOf(string path, Reader reader)
    {
        foreach (string ending in reader.Endings)
            if (File.Exists(FileOf(path + ending))) return FileOf(path + ending);
        return FileOf(path + reader.Endings[0]);
    }

    private Reader ReaderOf<T>() where T : class => m_readers.GetValueOrDefault(typeof(T)) ?? new Reader([".json"], Records.Read<T>);

    private T? Keep<T>(string path, T? asset) where T : class =>
        m_held.TryAdd((typeof(T), path), asset) ? asset : (T?)m_held[(typeof(T), path)];

    private Task ReadElsewhere<T>(string path) where T : class
    {
        if (m_coming.TryGetValue((typeof(T), path), out var coming)) return coming;
        var reader = ReaderOf<T>();         // the game may add others meanwhile
        return m_coming[(typeof(T), path)] = Task.Run(() => Read(path, reader) as T);
    }

    private object? Read(string path, Reader reader)
    {
        if (!IsInside(path))
        {
            m_world.Log(LogKind.Error, $"{path} can't be read: it lies outside the content folder.");
            return null;
        }
        string file = FileOf(path, reader);
        try { return SafeFile.ReadPatiently(file, reader.Read); }
        catch (Exception error)
        {
            m_unread[file] = reader;
            string reason = error is FileNotFoundException or DirectoryNotFoundException ? "there is no such file." : error.Message;
            m_world.Log(LogKind.Error, $"{NameOf(file)} can't be read: {reason}");
            return null;
        }
    }

    private static bool CanRead(string file, Reader reader)
    {
        try { return reader.Read(file) != null; }
        catch (Exception) { return false; }
    }

    private string NameOf(string file) => Path.GetRelativePath(m_folder, file).Replace('\\', '/');

    private sealed record Reader(string[] Endings, Func<string, object> Read);
}

/// <summary>The game can't go on without this file of its own, by its path in the content folder.</summary>
public sealed class MissingFileException(string file) : Exception($"{file} is missing or can't be read.")
{
    public string File => file;
}

/// <summary>An asset on its way.</summary>
public sealed class Loading<T> : Wait where T : class
{
    private bool m_isDone;

    /// <summary>None until it is there, and for good when it can't be read.</summary>
    public T? Asset { get; private set; }

    public override bool IsOver => m_isDone;

    internal void Finish(T? asset)
    {
        Asset = asset;
        m_isDone = true;
    }
}
