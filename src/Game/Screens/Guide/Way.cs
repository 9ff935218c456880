namespace BobbleRally;

/// <summary>A recommendation: something worth having, and where to get it.</summary>
/// <param name="Screen">The screen that leads there.</param>
/// <param name="Stage">The stage for the next race.</param>
/// <param name="Goal">What the player can get. Null if the story of the run already says it.</param>
public sealed record Way(string Screen, StageInfo Stage, NextGoal? Goal = null)
{
    /// <summary>The vehicle for that race, which may still have to be bought in the garage. Null if any will do.</summary>
    public Truck? Vehicle { get; init; }

    /// <summary>The player has the gems for it, and can pay on that screen.</summary>
    public bool IsForGems { get; init; }

    public bool IsAnotherTry => Screen == Game.k_hudScreenName;

    /// <summary>The player should buy parts for the vehicle that was driven.</summary>
    public bool IsForParts => Screen == Game.k_vehicleSelectScreenName && Goal == null;
}
