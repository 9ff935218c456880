namespace BobbleRally;

/// <summary>How a run ended; not at all for who has crossed the line.</summary>
public enum CauseOfDeath { None, Mascot, NoFuel, Fell, Restart, Exploded, MPBackup }
