using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend;

/// <summary>What a host tells the service of the world around it.</summary>
public sealed record ServiceSetup(Catalogue Catalogue)
{
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public ISocialNetworks Networks { get; init; } = new NoSocialNetworks();

    /// <summary>So long, a duel that anybody can take waits for a real player.</summary>
    public TimeSpan TimeForStrangers { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Whoever tests the game may give himself what he likes.</summary>
    public bool IsForDevelopers { get; init; }
}
