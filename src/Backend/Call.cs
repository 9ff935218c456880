using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>One request on its way through the service.</summary>
internal sealed class Call(Session session, Arguments arguments, string address, ServiceSetup setup)
{
    public Session Session => session;
    public Arguments Arguments => arguments;
    public Catalogue Catalogue => setup.Catalogue;
    public ISocialNetworks Networks => setup.Networks;

    /// <summary>In milliseconds since 1970.</summary>
    public long Now { get; } = setup.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Who asks. Known as soon as he has logged in, or his secret has been checked.</summary>
    public string Player { get; set; } = "";

    /// <summary>Of the password that comes with a registration.</summary>
    public string? PasswordHash { get; init; }

    public bool IsForDevelopers => setup.IsForDevelopers;

    /// <summary>Of duels.</summary>
    public Rounds Rounds => new(session, setup, Now, due => Due = Math.Min(Due, due));

    public HousePlayers HousePlayers => new(session, setup, Now);

    /// <summary>When the service has to do something itself because of this request.</summary>
    public long Due { get; private set; } = long.MaxValue;

    public string AddressOf(string path) => address + path;
}
