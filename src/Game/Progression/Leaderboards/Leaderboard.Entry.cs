/*
 * Holds one row of a stage's board, for a built-in ghost, the player or a rival, and decides which
 * of two results is better. Distance matters only between two that haven't finished, and time only
 * between two that have. Since equals don't beat each other, UpdatePlayerEntry leaves an older
 * result of the player in place when a new one merely matches it.
 */
namespace BobbleRally;

public sealed partial class Leaderboard
{
    public sealed class LeaderboardEntry
    {
        /// <summary>
        /// ReadEntry builds rows this way, so loading a board counts no beaten ghosts.
        /// </summary>
        public LeaderboardEntry() { }

        public LeaderboardEntry(int rank, StageInfo.Ghost ghost, int ghostIndex, bool wasOvertaken)
        {
            Rank = rank;
            BraskGhostIndex = ghostIndex;
            WasOvertaken = wasOvertaken;
            Name = ghost.TruckType;
            Distance = ghost.Distance;
            TimeInSeconds = ghost.Time;
            IsFinished = ghost.CompletedStage;
            Item = Game.SetLibrary.GetTruck(ghost.TruckType);
            // Adds one to the saved count of beaten ghosts on every call with true, so a ghost
            // must be built that way only once per win.
            if (wasOvertaken) AchievementManager.BraskGhostBeaten();
        }

        /// <summary>From 1.</summary>
        public int Rank { get; set; }
        public string Name { get; init; } = "";
        public float TimeInSeconds { get; init; }
        public int Distance { get; init; }
        public bool IsFinished { get; init; }
        public bool IsPlayer { get; init; }

        /// <summary>Which of the stage's built-in ghosts it is; -1 for anybody else.</summary>
        public int BraskGhostIndex { get; init; } = -1;
        /// <summary>
        /// Index 0 is a ghost too, which is why the default has to be negative.
        /// </summary>
        public bool IsBraskGhost => BraskGhostIndex >= 0;

        public string AvatarInfo { get; init; } = "";
        public Truck? Item { get; init; }
        public int PrestigeLevel { get; init; }

        /// <summary>By the player, just now.</summary>
        public bool WasOvertaken { get; set; }

        /// <summary>A finish counts more than any distance. Equals don't beat each other.</summary>
        public bool BeatsEntry(LeaderboardEntry other) => IsFinished
            ? !other.IsFinished || TimeInSeconds < other.TimeInSeconds
            : !other.IsFinished && Distance > other.Distance;
    }
}
