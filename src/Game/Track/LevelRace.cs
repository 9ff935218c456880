using Engine;

namespace BobbleRally;

// What a vehicle asks of the race that it drives in.
public sealed partial class Level
{
    /// <summary>Seconds since the first press of the gas or brake; -1 until then.</summary>
    internal float m_raceTime = -1;

    /// <summary>The stage that it was loaded for.</summary>
    public StageInfo? StageInfo { get; set; }

    /// <summary>Where the player's vehicle is.</summary>
    internal float m_playerPosition;

    public bool HasRaceStarted => m_raceTime >= 0;

    /// <summary>The race's display is there.</summary>
    public bool IsInRace { get; internal set; }

    public StartlineSection? StartlineSection { get; internal set; }

    /// <summary>Switched off, it stops recording.</summary>
    public Component? PlayerRaceRecorder { get; internal set; }

    /// <summary>The run is over, however it ended.</summary>
    public void FinishRace()
    {
        if (PlayerRaceRecorder.IsAlive()) PlayerRaceRecorder.IsEnabled = false;
    }
}
