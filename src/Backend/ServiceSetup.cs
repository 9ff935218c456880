using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend;

/// <summary>What a host tells the service of the world around it.</summary>
public sealed record ServiceSetup(Catalogue Catalogue)
{
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public ISocialNetworks Networks { get; init; } = new NoSocialNetworks();

    /// <summary>So long a duel that is open to everybody waits for a real player; then a house player takes it.</summary>
    public TimeSpan TimeForStrangers { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Players may give themselves lives, to test the game.</summary>
    public bool IsForDevelopers { get; init; }
}
