using System.Data.Common;
using System.Net;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.HttpOverrides;
using IPNetwork = System.Net.IPNetwork;

namespace BobbleRally.Server;

/// <summary>Carries requests and ghosts between players and the service.</summary>
internal sealed class ServiceHost : IAsyncDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20), s_tidiesEvery = TimeSpan.FromHours(1);

    // There are other players here. It's more fun against them, but nobody wants to wait for ever.
    private static readonly TimeSpan s_timeForStrangers = TimeSpan.FromMinutes(1);

    private readonly IDisposable? m_folder;
    private readonly Database m_database;
    private readonly Service m_service;
    private readonly WebApplication m_web;
    private readonly Connections m_connections = new();
    private readonly Figures m_figures = new();
    private readonly Neighbourhood m_neighbourhood;
    private readonly DatabaseWatch m_watch;

    public ServiceHost(Options options)
    {
        m_neighbourhood = new Neighbourhood(options.Proxies, m_figures);
        m_folder = options.TakeFolder();
        string? old = options.Database is { Length: > 0 } ? null : SqliteDatabase.SetAsideOlder(options.DatabaseFile);
        m_database = options.OpenDatabase();
        m_database.Pushed += m_connections.Deliver;
        var catalogue = Catalogue.Read(ContentFolder, options.HasTestAccounts);
        var testAccounts = new TestSocialNetworks();
        m_service = new Service(m_database, new ServiceSetup(catalogue)
        {
            Networks = options.HasTestAccounts ? testAccounts : new NoSocialNetworks(),
            IsForDevelopers = options.HasTestAccounts,
            TimeForStrangers = s_timeForStrangers,
        });
        var friends = new TestFriends(m_service, catalogue);
        testAccounts.FriendsWanted += () => _ = Task.Run(friends.Come);
        m_web = Build(options);
        if (old != null) m_web.Logger.LogWarning("The database was made before version 1. It is now {Old}, and a new one begins", old);
        m_watch = new DatabaseWatch(m_database, m_web.Logger);
        m_service.Failed += m_watch.Hear;
        new Routes(m_service, m_database, m_connections, m_neighbourhood, m_figures, m_watch,
            new InvitationPage(Path.Combine(ContentFolder, "texts")), new Whereabouts(m_web.Logger)).AddTo(m_web);
    }

    /// <summary>What the service knows of the game.</summary>
    public static string ContentFolder => Path.Combine(AppContext.BaseDirectory, "content");

    public string Address => m_web.Urls.First();

    /// <summary>The line with which players in the same network come here. Null: only this machine can connect, or what passes players on there.</summary>
    public Invitation? Invitation
    {
        get
        {
            var address = new Uri(Address);
            if (address.IsLoopback) return null;
            bool isAny = address.Host is "0.0.0.0" or "[::]";
            return new(!isAny ? address : new UriBuilder(address) { Host = $"{HomeNetwork.FindOwnAddress() ?? IPAddress.Loopback}" }.Uri);
        }
    }

    /// <summary>The database is ready when this ends, or it has failed.</summary>
    public async Task Start()
    {
        await m_database.Run(session => session.Any($"SELECT 1"));
        await m_web.StartAsync();
        _ = m_service.Begin();
        _ = TidyUp(m_web.Lifetime.ApplicationStopping);
    }

    public Task WaitForEnd() => m_web.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await m_web.DisposeAsync();
        await m_database.DisposeAsync();
        m_folder?.Dispose();
    }

    private async Task TidyUp(CancellationToken stopping)
    {
        using var pause = new PeriodicTimer(s_tidiesEvery);
        try
        {
            while (await pause.WaitForNextTickAsync(stopping)) await TryToTidyUp();
        }
        catch (OperationCanceledException) { }
    }

    // The database may be away just now. The next time it is there.
    private async Task TryToTidyUp()
    {
        try { await m_service.TidyUp(); }
        catch (DbException error) { m_watch.Hear(error); }
        catch (ObjectDisposedException) { }
    }

    private WebApplication Build(Options options)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.Logging.AddSimpleConsole(static console =>
        {
            console.SingleLine = true;
            console.TimestampFormat = "yyyy-MM-dd HH:mm:ss ";
        });
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);       // Program tells why it doesn't start
        builder.Services.AddSingleton<IConnectionListenerFactory>(
            services => new Door(m_neighbourhood, m_figures, services.GetRequiredService<ILoggerFactory>()));
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(options.Address, options.Port);
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 2 * Service.k_longestGhost;     // a form has some words of its own
            kestrel.Limits.KeepAliveTimeout = kestrel.Limits.RequestHeadersTimeout = s_patience;
        });
        var web = builder.Build();
        web.Use(Whereabouts.NoteNeighbour);
        web.UseForwardedHeaders(Trust(options.Proxies));
        web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = s_patience, KeepAliveTimeout = s_patience });
        return web;
    }

    /// <summary>Proxies say who calls, and whether the line is a secure one. Only those that the operator has named are believed, and those here.</summary>
    private static ForwardedHeadersOptions Trust(IReadOnlyList<IPNetwork> proxies)
    {
        // There may be several in a row.
        var trust = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto, ForwardLimit = null };
        foreach (var network in proxies) trust.KnownIPNetworks.Add(network);
        return trust;
    }
}
