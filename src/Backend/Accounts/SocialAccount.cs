namespace BobbleRally.Backend.Accounts;

public sealed record SocialAccount(string Id, string Name);

/// <summary>Asks social networks whether somebody is who he says.</summary>
public interface ISocialNetworks
{
    /// <param name="provider">By its two letters.</param>
    /// <returns>Nothing when the token is none of theirs.</returns>
    SocialAccount? Verify(string provider, string proof);
}

/// <summary>No network is connected, so nobody gets in through one.</summary>
public sealed class NoSocialNetworks : ISocialNetworks
{
    public SocialAccount? Verify(string provider, string proof) => null;
}

/// <summary>For developers: whoever says "test:7:Anna" is the account 7, called Anna.</summary>
public sealed class TestSocialNetworks : ISocialNetworks
{
    public SocialAccount? Verify(string provider, string proof) =>
        proof.Split(':') is ["test", { Length: > 0 } id, var name] ? new SocialAccount(id, name) : null;
}
