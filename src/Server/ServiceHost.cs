using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.RateLimiting;

namespace BobbleRally.Server;

/// <summary>Carries requests and ghosts between players and the service.</summary>
internal sealed class ServiceHost : IAsyncDisposable
{
    private const int k_mostConnections = 20_000;

    // For what comes from one address: a family plays behind it, or a school.
    private const int k_callsAtOnce = 200, k_callsPerSecond = 20, k_connectionsOfOne = 1000;
    private const int k_ghostsAtOnce = 20_000, k_ghostsPerSecond = 20;      // kilobytes; most have ten

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20), s_tidiesEvery = TimeSpan.FromHours(6);

    // Others play here, too. It's more fun against them, but nobody wants to wait for ever.
    private static readonly TimeSpan s_timeForStrangers = TimeSpan.FromMinutes(1);

    private readonly Database m_database;
    private readonly Service m_service;
    private readonly WebApplication m_web;
    private readonly Connections m_connections = new();

    public ServiceHost(Options options)
    {
        m_database = OpenDatabase(options);
        m_database.Pushed += m_connections.Deliver;
        var (catalogue, testAccounts) = (Catalogue.Read(Path.Combine(AppContext.BaseDirectory, "content"), options.HasTestAccounts), new TestSocialNetworks());
        m_service = new Service(m_database, new ServiceSetup(catalogue)
        {
            Networks = options.HasTestAccounts ? testAccounts : new NoSocialNetworks(),
            IsForDevelopers = options.HasTestAccounts,
            TimeForStrangers = s_timeForStrangers,
        });
        var friends = new TestFriends(m_service, catalogue);
        testAccounts.FriendsWanted += () => _ = Task.Run(friends.Come);
        m_web = Build(options);
        m_service.Failed += error => m_web.Logger.LogError(error, "A request has failed");
    }

    public string Address => m_web.Urls.First();

    /// <summary>The database is ready when this ends, or it has failed.</summary>
    public async Task Start()
    {
        await m_database.Run(session => session.Any($"SELECT 1"));
        await m_web.StartAsync();
        _ = m_service.TakeTurns();
        _ = TidyUp(m_web.Lifetime.ApplicationStopping);
    }

    public Task WaitForEnd() => m_web.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await m_web.DisposeAsync();
        await m_database.DisposeAsync();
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
        catch (Exception error) when (error is System.Data.Common.DbException or ObjectDisposedException) { m_web.Logger.LogError(error, "Tidying up has failed"); }
    }

    private static Database OpenDatabase(Options options)
    {
        if (options.Database is { Length: > 0 } connection)
        {
            // What exactly is wrong would show a part of it, and it may hold a password.
            try { return new PostgresDatabase(connection); }
            catch (ArgumentException) { throw new OptionException($"{Options.k_databaseVariable} has to look like \"Host=db;Username=rally;Password=...\"."); }
        }
        Directory.CreateDirectory(options.Folder);
        return new SqliteDatabase(Path.Combine(options.Folder, "service.db"), readers: Math.Max(Environment.ProcessorCount / 2, 1));
    }

    private WebApplication Build(Options options)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);       // Program tells why it doesn't start
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(options.Address, options.Port);
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxConcurrentConnections = kestrel.Limits.MaxConcurrentUpgradedConnections = k_mostConnections;
            kestrel.Limits.MaxRequestBodySize = 2 * Service.k_longestGhost;     // a form has some words of its own
            kestrel.Limits.RequestHeadersTimeout = s_patience;
        });
        builder.Services.AddRateLimiter(limits =>
        {
            limits.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
            limits.GlobalLimiter = PartitionedRateLimiter.CreateChained(
                LimitRate(k_callsAtOnce, k_callsPerSecond),
                Limit(address => RateLimitPartition.GetConcurrencyLimiter(address, _ => new ConcurrencyLimiterOptions { PermitLimit = k_connectionsOfOne })));
        });
        var web = builder.Build();
        // From a proxy on this machine, and nobody else: who calls, and whether the line is a secure one.
        web.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto });
        web.UseRateLimiter();
        web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = s_patience, KeepAliveTimeout = s_patience });
        var ghosts = new GhostTransfers(m_service, LimitRate(k_ghostsAtOnce, k_ghostsPerSecond));
        web.Map("/", Connect);
        web.MapGet("/ghosts/{id}", ghosts.Send);
        web.MapPost("/uploads/{token}", ghosts.Take);
        web.Map("/promotion/{**rest}", Promote);
        return web;
    }

    private static PartitionedRateLimiter<HttpContext> LimitRate(int atOnce, int perSecond) =>
        Limit(address => RateLimitPartition.GetTokenBucketLimiter(address, _ => new TokenBucketRateLimiterOptions
        {
            TokenLimit = atOnce,
            TokensPerPeriod = perSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    // Who runs or tests the service on the same machine isn't held up.
    private static PartitionedRateLimiter<HttpContext> Limit(Func<IPAddress, RateLimitPartition<IPAddress>> limit) =>
        PartitionedRateLimiter.Create<HttpContext, IPAddress>(call =>
            call.Connection.RemoteIpAddress is { } address && !IPAddress.IsLoopback(address) ? limit(NetworkOf(address)) : RateLimitPartition.GetNoLimiter(IPAddress.Loopback));

    // In version 6 every household has a network of its own, with more addresses than anybody could count.
    private static IPAddress NetworkOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) return address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]) : address;
    }

    private async Task Connect(HttpContext call)
    {
        if (!call.WebSockets.IsWebSocketRequest)
        {
            await call.Response.WriteAsync("This is the online service of Bobble Rally. Start the game with --backend and this address.");
            return;
        }
        using var socket = await call.WebSockets.AcceptWebSocketAsync();
        await using var connection = new PlayerConnection(socket, m_service, m_connections, AddressFor(call.Request));
        await connection.Serve(m_web.Lifetime.ApplicationStopping);
    }

    private async Task<IResult> Promote(HttpRequest request)
    {
        using var body = new StreamReader(request.Body);
        byte[]? answer = await m_service.Promote(request.Path.Value![1..], request.QueryString.Value ?? "", await body.ReadToEndAsync(), AddressFor(request));
        return answer == null ? Results.NotFound() : Results.Bytes(answer);
    }

    private static string AddressFor(HttpRequest request) => $"{request.Scheme}://{request.Host}/";
}
