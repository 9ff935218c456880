namespace BobbleRally.Backend.Accounts;

public sealed record SocialAccount(string Id, string Name)
{
    /// <summary>Their ids in the same network.</summary>
    public IReadOnlyList<string> Friends { get; init; } = [];
}

/// <summary>Asks a social network whose account it is.</summary>
public interface ISocialNetworks
{
    /// <param name="provider">A <see cref="SystemId"/>.</param>
    /// <param name="proof">What the network has given the player to show elsewhere.</param>
    /// <returns>Null when the proof isn't the network's.</returns>
    SocialAccount? Verify(string provider, string proof);
}

/// <summary>For a service without social networks: no player can log in with one.</summary>
public sealed class NoSocialNetworks : ISocialNetworks
{
    public SocialAccount? Verify(string provider, string proof) => null;
}

/// <summary>For developers: the proof "test:7:Anna" is that of account 7, called Anna; with "test:7:Anna:8,9" she has two friends.</summary>
public sealed class TestSocialNetworks : ISocialNetworks
{
    /// <summary>A player has logged in whose account has friends.</summary>
    public event Action? FriendsWanted;

    public SocialAccount? Verify(string provider, string proof)
    {
        if (proof.Split(':') is not ["test", { Length: > 0 } id, var name, .. var friends]) return null;
        if (friends.Length > 0) FriendsWanted?.Invoke();
        return new SocialAccount(id, name) { Friends = [.. friends.SelectMany(static ids => ids.Split(','))] };
    }
}
