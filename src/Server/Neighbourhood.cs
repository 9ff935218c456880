using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using BobbleRally.Backend;

namespace BobbleRally.Server;

/// <summary>What comes from one address, and how much of it there may be: a family plays behind it, or a school.</summary>
internal sealed class Neighbourhood
{
    private const int k_mostConnections = 1000, k_leastAddresses = 4;       // it takes several addresses to take all places

    // A class in its school, with stragglers. In a day, in which each of them may keep his place, that is still less than there is room for.
    private static readonly TokenBucketRateLimiterOptions s_guests = new()
    {
        TokenLimit = 40, TokensPerPeriod = 1, ReplenishmentPeriod = TimeSpan.FromHours(3),
    };

    private readonly IReadOnlyList<IPNetwork> m_proxies;
    private readonly Figures m_figures;
    private readonly PartitionedRateLimiter<IPAddress> m_connections, m_players, m_calls, m_newPlayers, m_kilobytes;
    private readonly PartitionedRateLimiter<(IPAddress From, string Host)> m_guests;

    /// <param name="proxies">Machines through which players come.</param>
    public Neighbourhood(IReadOnlyList<IPNetwork> proxies, Figures figures)
    {
        m_proxies = proxies;
        m_figures = figures;
        m_connections = LimitPlaces();
        m_players = LimitPlaces();
        m_calls = LimitRate(atOnce: 200, perSecond: 20);
        m_newPlayers = LimitRate(atOnce: 200, perSecond: 1);
        m_kilobytes = LimitRate(atOnce: 20_000, perSecond: 20);
        m_guests = PartitionedRateLimiter.Create<(IPAddress From, string Host), (IPAddress, string)>(
            visit => IsTrusted(visit.From) ? RateLimitPartition.GetNoLimiter((IPAddress.Loopback, ""))
                : RateLimitPartition.GetTokenBucketLimiter((NetworkOf(Plain(visit.From)), visit.Host), static _ => s_guests));
    }

    /// <returns>A place, if there is one, until it is disposed of. Connections from a proxy aren't limited.</returns>
    public RateLimitLease Connect(IPAddress address) => Ask(m_connections, address);

    /// <summary>For the player's own address, also behind a proxy.</summary>
    /// <returns>As above.</returns>
    public RateLimitLease Stay(IPAddress address) => Ask(m_players, address);

    public bool MayCall(IPAddress address) => Take(m_calls, address);

    /// <summary>Callers on this machine, such as the operator, and on proxies that the operator has named.</summary>
    public bool IsTrusted(IPAddress caller) =>
        Plain(caller) is var address && (IPAddress.IsLoopback(address) || m_proxies.Any(network => network.Contains(address)));

    public IAllowance AllowanceOf(IPAddress address) => new Allowance(this, address);

    private RateLimitLease Ask(PartitionedRateLimiter<IPAddress> limit, IPAddress address, int count = 1)
    {
        var lease = limit.AttemptAcquire(address, count);
        if (!lease.IsAcquired) m_figures.Refuse();
        return lease;
    }

    private bool Take(PartitionedRateLimiter<IPAddress> limit, IPAddress address, int count = 1)
    {
        using var lease = Ask(limit, address, count);
        return lease.IsAcquired;
    }

    private static IPAddress Plain(IPAddress address) => address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;

    // In version 6 every household has a network of its own, with more addresses than could be counted.
    private static IPAddress NetworkOf(IPAddress address) =>
        address.AddressFamily == AddressFamily.InterNetworkV6 ? new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]) : address;

    private PartitionedRateLimiter<IPAddress> LimitPlaces() => Limit(static network =>
        RateLimitPartition.GetConcurrencyLimiter(network,
            static _ => new ConcurrencyLimiterOptions { PermitLimit = Math.Min(k_mostConnections, Door.Places / k_leastAddresses) }));

    private PartitionedRateLimiter<IPAddress> LimitRate(int atOnce, int perSecond) => Limit(network =>
        RateLimitPartition.GetTokenBucketLimiter(network, _ => new TokenBucketRateLimiterOptions
        {
            TokenLimit = atOnce,
            TokensPerPeriod = perSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    private PartitionedRateLimiter<IPAddress> Limit(Func<IPAddress, RateLimitPartition<IPAddress>> limit) =>
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(
            address => IsTrusted(address) ? RateLimitPartition.GetNoLimiter(IPAddress.Loopback) : limit(NetworkOf(Plain(address))));

    private sealed class Allowance(Neighbourhood all, IPAddress address) : IAllowance
    {
        public bool TakePlayer() => all.Take(all.m_newPlayers, address);

        public bool TakeGuest(string host)
        {
            using var lease = all.m_guests.AttemptAcquire((address, host));
            return lease.IsAcquired;
        }

        public bool TakeRoom(int bytes) => all.Take(all.m_kilobytes, address, 1 + bytes / 1024);
    }
}
