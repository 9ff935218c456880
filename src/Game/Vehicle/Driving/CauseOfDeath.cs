namespace BobbleRally;

/// <summary>How a run ended. None: the vehicle has crossed the finish line. Stuck: it couldn't get away from where it was, and the mascot has left.</summary>
public enum CauseOfDeath { None, Mascot, NoFuel, Fell, Restart, Exploded, MPBackup, Stuck }
