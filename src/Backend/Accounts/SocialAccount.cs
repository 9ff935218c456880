namespace BobbleRally.Backend.Accounts;

public sealed record SocialAccount(string Id, string Name)
{
    /// <summary>By their ids in the same network.</summary>
    public IReadOnlyList<string> Friends { get; init; } = [];
}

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

/// <summary>For developers: whoever says "test:7:Anna" is the account 7, called Anna, and "test:7:Anna:8,9" has two friends.</summary>
public sealed class TestSocialNetworks : ISocialNetworks
{
    /// <summary>Somebody who has friends comes from there.</summary>
    public event Action? FriendsWanted;

    public SocialAccount? Verify(string provider, string proof)
    {
        if (proof.Split(':') is not ["test", { Length: > 0 } id, var name, .. var friends]) return null;
        if (friends.Length > 0) FriendsWanted?.Invoke();
        return new SocialAccount(id, name) { Friends = [.. friends.SelectMany(static ids => ids.Split(','))] };
    }
}
