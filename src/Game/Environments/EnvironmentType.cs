namespace BobbleRally;

/// <summary>The worlds of the game. Templates of a world's track begin with its name.</summary>
public enum EnvironmentType { City, Canyon, Forest }

public enum LevelType { Standard, Randomised }
