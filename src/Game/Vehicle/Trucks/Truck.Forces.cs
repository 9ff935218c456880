namespace BobbleRally;

// How hard the track's machines push or hit it.
public sealed partial class Truck
{
    public float LauncherForceScale => Data.Obstacles.Launcher;
    public float LauncherForceScaleSupercharged => Data.Obstacles.LauncherSupercharged;
    public float BoosterForceScale => Data.Obstacles.Booster;
    public float BoosterForceScaleSupercharged => Data.Obstacles.BoosterSupercharged;
    public float SeeSawSmashRotateForceScale => Data.Obstacles.SeeSawSmashRotate;
    public float DoorDropBreakForceScale => Data.Obstacles.DoorDropBreak;

    /// <summary>What a supercharged engine adds to the forces of launchers and boosters.</summary>
    public float SuperchargedBuff => Math.Max(0, Data.Obstacles.SuperchargedBuffRate * (EngineUpgrade.Level - NumOfUpgradesBeforeSC));
}
