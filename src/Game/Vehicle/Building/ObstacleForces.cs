namespace BobbleRally;

/// <summary>
/// How hard the track's machines push or hit a vehicle. A supercharged one gets more with every level of its engine, up to the
/// second number.
/// </summary>
public sealed record ObstacleForces
{
    public float Launcher { get; set; } = 1;
    public float LauncherSupercharged { get; set; } = 1.2f;
    public float Booster { get; set; } = 1;
    public float BoosterSupercharged { get; set; } = 1.2f;
    public float SuperchargedBuffRate { get; set; } = 0.0125f;

    /// <summary>With less than 4, the ladle lifts no vehicle.</summary>
    public float SeeSawSmashRotate { get; set; } = 4;
    public float DoorDropBreak { get; set; } = 1;
}
