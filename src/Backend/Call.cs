using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>One request on its way through the service.</summary>
internal sealed class Call(Session session, Arguments arguments, Line line, ServiceSetup setup)
{
    public Session Session => session;
    public Arguments Arguments => arguments;
    public Catalogue Catalogue => setup.Catalogue;
    public ISocialNetworks Networks => setup.Networks;

    /// <summary>In milliseconds since 1970.</summary>
    public long Now { get; } = setup.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public Line Line => line;

    /// <summary>The player who asks. Known after a log-in, or when the line's player has been found.</summary>
    public string Player { get; set; } = "";

    /// <summary>Of the password that comes with a registration.</summary>
    public string? PasswordHash { get; init; }

    public bool IsForDevelopers => setup.IsForDevelopers;

    public Rounds Rounds => new(session, setup, Now, due => Due = Math.Min(Due, due));

    public HousePlayers HousePlayers => new(session, setup, Now, new HouseDrives(setup.Catalogue));

    /// <summary>When the service has to do something itself because of this request.</summary>
    public long Due { get; private set; } = long.MaxValue;

    /// <summary>What the service keeps for this player grows by so many characters, or shrinks.</summary>
    public void MakeRoom(int growth)
    {
        if (growth > 0 && line.Allowance?.TakeRoom(growth) == false)
            throw new Refusal("So much comes from this address that there is no room for more just now.");
    }

    /// <summary>Whether a vehicle could go so far in this time. Where the operator has made vehicles faster, no limit is known, and all is possible.</summary>
    public bool CanBeDriven(string stage, int distance, double seconds) =>
        seconds >= Catalogue.ShortestTime(stage, distance) || session.Any($"SELECT 1 FROM config WHERE name LIKE '%.TopSpeed' OR name LIKE '%.MaxTorque'");

    /// <summary>Whether a vehicle could have gone so far since that moment. A clock that was set back proves nothing.</summary>
    public bool CanBeDrivenSince(long moment, string stage, int distance) => Now < moment || CanBeDriven(stage, distance, (Now - moment) / 1000.0);

    public string AddressOf(string path) => line.Address + path;
}
