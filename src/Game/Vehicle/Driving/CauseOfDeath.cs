namespace BobbleRally;

/// <summary>How a run ended. None: the vehicle has crossed the finish line.</summary>
public enum CauseOfDeath { None, Mascot, NoFuel, Fell, Restart, Exploded, MPBackup }
