namespace BobbleRally.Backend;

/// <summary>How much players at one address may still leave at the service. Their host keeps count of it.</summary>
public interface IAllowance
{
    /// <returns>Whether one more player may be new there.</returns>
    bool TakePlayer();

    /// <returns>Whether one more duel of a guest may wait for this player.</returns>
    bool TakeGuest(string host);

    /// <returns>Whether so much more may be kept.</returns>
    bool TakeRoom(int bytes);
}
