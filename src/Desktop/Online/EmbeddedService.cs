using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Threading.Channels;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// The online service inside of the game, for players who have named no other. It works on threads of its own, and messages are the same texts
/// as over a wire. All players on this machine share its file, so they find each other on boards and as friends.
/// </summary>
internal sealed class EmbeddedService : IServiceConnection
{
    public const string k_file = "online.db";

    /// <summary>Never looked up: the game's own web client answers it.</summary>
    public const string k_address = ServiceAccess.k_inside;

    private const int k_patience = 1000;        // milliseconds

    private readonly string m_file, m_contentFolder;
    private readonly Action<LogKind, string> m_log;
    private readonly Channel<string> m_requests = Channel.CreateUnbounded<string>();
    private readonly ConcurrentQueue<IReadOnlyDictionary<string, object?>> m_messages = new();
    private readonly TaskCompletionSource<Service> m_service = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private volatile int m_line;
    private volatile Line m_visit = new(k_address);
    private int m_lines;
    private Thread? m_thread;
    private Database? m_database;

    public EmbeddedService(string folder, string contentFolder, Action<LogKind, string> log)
    {
        m_file = Path.Combine(folder, k_file);
        m_contentFolder = contentFolder;
        m_log = log;
    }

    public string Address => "embedded";

    /// <summary>They are on this machine, and play with "--profile".</summary>
    public bool HasOthers => Directory.Exists(Path.Combine(Path.GetDirectoryName(m_file)!, Options.k_profiles));

    /// <summary>Tells the service when its days begin and end.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Developers log in with accounts of the test network, meet friends from there, and hear of games that don't exist.</summary>
    public bool HasTestAccounts { get; init; }

    public int Line => m_line;

    /// <summary>Answers as soon as the service is ready.</summary>
    public Task<Service> Service => m_service.Task;

    public void Open()
    {
        if (m_thread == null)
        {
            // The game is still building its first screen, and needs the machine more.
            m_thread = new Thread(Start) { Name = "Online service", IsBackground = true, Priority = ThreadPriority.BelowNormal };
            m_thread.Start();
        }
        else if (m_service.Task.IsCompletedSuccessfully && m_line == 0)
        {
            m_visit = new Line(k_address);      // nobody is logged in on it yet
            m_line = ++m_lines;
        }
    }

    public void Close() => m_line = 0;

    public void Send(string message) => m_requests.Writer.TryWrite(message);

    public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message) => m_messages.TryDequeue(out message);

    public void Dispose()
    {
        Close();
        m_requests.Writer.TryComplete();
        // What has been answered is safe already, so the player needn't wait for a slow machine.
        if (m_thread?.Join(k_patience) == true) m_database?.DisposeAsync().AsTask().Wait(k_patience);
    }

    private void Start()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(m_file)!);
            if (SqliteDatabase.SetAsideOlder(m_file) is { } old)
                m_log(LogKind.Warning, $"The online service begins anew. What it knew before is in {Path.GetFileName(old)}.");
            m_database = SqliteDatabase.OpenOrReplace(m_file).Result;
            m_database.Pushed += Take;
            var catalogue = Catalogue.Read(m_contentFolder, HasTestAccounts);
            var testAccounts = new TestSocialNetworks();
            var service = new Service(m_database,
                new ServiceSetup(catalogue) { Clock = Clock, Networks = HasTestAccounts ? testAccounts : new NoSocialNetworks() });
            var friends = new TestFriends(service, catalogue);
            testAccounts.FriendsWanted += () => _ = Task.Run(friends.Come);
            service.Failed += error => m_log(LogKind.Error, $"The online service has failed: {error}");
            m_service.SetResult(service);
            m_line = ++m_lines;
            _ = service.Begin();
            while (m_requests.Reader.WaitToReadAsync().AsTask().Result)
                while (m_requests.Reader.TryRead(out string? request)) Answer(service, request);
        }
        catch (Exception error)
        {
            // The game goes on offline.
            m_log(LogKind.Error, $"The online service can't run: {error.Message}");
            m_service.TrySetException(error);
        }
    }

    private void Answer(Service service, string request) => Tell(service.Answer(request, m_visit).Result);

    private void Take(Push push)
    {
        if (push.Player == m_visit.Player) Tell(push.Message);
    }

    private void Tell(string message)
    {
        try { m_messages.Enqueue(ServiceJson.Read(message)); }
        catch (JsonException error) { m_log(LogKind.Error, $"The online service has sent a message that can't be read: {error.Message}"); }
    }
}
