namespace BobbleRally.Backend;

/// <summary>How much somebody may still leave behind. Where many come from, their host keeps count of it.</summary>
public interface IAllowance
{
    /// <returns>Whether one more player may come from there.</returns>
    bool TakePlayer();

    /// <returns>Whether so much more may be kept.</returns>
    bool TakeRoom(int bytes);
}
