using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend;

/// <summary>What a host tells the service of the world around it.</summary>
/// <param name="Address">Where players fetch ghosts and leave their own, with a slash at the end.</param>
public sealed record ServiceSetup(Catalogue Catalogue, string Address)
{
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public ISocialNetworks Networks { get; init; } = new NoSocialNetworks();
}
