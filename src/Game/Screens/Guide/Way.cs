namespace BobbleRally;

/// <summary>Something worth having, and the way there.</summary>
/// <param name="Screen">Where it is had.</param>
/// <param name="Stage">What to race on next, whatever is done before.</param>
/// <param name="Goal">What it is. None where the run's own story tells.</param>
public sealed record Way(string Screen, StageInfo Stage, NextGoal? Goal = null)
{
    /// <summary>To be bought in the garage.</summary>
    public Truck? Vehicle { get; init; }

    public bool IsAnotherTry => Screen == Game.k_hudScreenName;

    /// <summary>Better parts for the vehicle that was driven.</summary>
    public bool IsForParts => Screen == Game.k_vehicleSelectScreenName && Goal == null;
}
