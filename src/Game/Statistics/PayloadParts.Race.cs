/*
 * Describes a race that has ended, in two forms: one also covers restarts and failures, the other
 * is for a completed track. Both read the current level, player and truck, so they have to run
 * while that race is still loaded; without a level or truck they send 0 or an empty text. They
 * share the names Time and CarUpgrades, which can't be added twice, so each form needs a payload
 * of its own.
 */
using Engine;

namespace BobbleRally;

internal static partial class PayloadParts
{
    /// <summary>
    /// Looked up again at each read; null if no provider offers a counter.
    /// </summary>
    public static IFrameCounter? FrameCounter => World.Current.Own<Providers>().Find<IFrameCounter>();

    extension(Payload payload)
    {
        /// <param name="pictures">Pictures per second, in the first seconds and in the whole race.</param>
        /// <param name="earned">What the race has brought.</param>
        public Payload AddRaceFinishedPayload(
            CauseOfDeath causeOfDeath, BoardStanding? board, (double First, double All) pictures, (int Coins, int Gems) earned)
        {
            var level = Game.Level;
            var stage = Game.Level?.StageInfo;
            var truck = Game.Player.Truck;
            // A restart comes first, even if there is a standing. Null therefore means that board
            // has a value, on which board!.Value below relies. With 4 friends and first place, the
            // two leaderboard values are 4 and True; without friends, 0 and None; after a restart,
            // both are Restart.
            string? failure = causeOfDeath == CauseOfDeath.Restart ? "Restart" : board == null ? "FAIL" : null;
            return payload
                .With("TrackName", stage?.Name ?? "")
                .With("VehicleNumber", truck?.Index ?? 0)
                .With("SetNumber", Game.LoadedSet?.Index ?? 0)
                .With("LevelNumber", stage?.SetLevelIndex ?? 0)
                .With("StuntPoints", Game.Player.StuntTracker.LevelXP)
                .With("StarsEarned", stage?.NumStars ?? 0)
                .With("TotalStars", Game.SetLibrary.PlayerStarCount)
                .AddUpgradesPayload()
                .With("CurrencyCollected", earned.Coins)
                .With("PremiumCollected", earned.Gems)
                .With("RunNumber", stage?.Runs ?? 0)
                .With("FurthestDistance", level?.Result.Distance ?? 0)
                .With("Time", MathF.Round(level?.Result.Time ?? 0))
                .With("Completed", level is { PlayerHasFinished: true })
                .With("CauseOfDeath", causeOfDeath)
                .With("FrameRate", pictures.First, "F0")
                .With("FrameRateAverage", pictures.All, "F0")
                .With("UsedBrake", truck?.TruckController is { UsedBrake: true })
                .With("InverseControls", Game.Settings.InvertedControls)
                .AddFrameCount()
                .With("LeaderboardFriends", failure ?? $"{board!.Value.Friends}")
                .With("LeaderboardWinner", failure ?? (board!.Value.Friends == 0 ? "None" : $"{board.Value.IsFirst}"))
                .With("BeatGhost", level?.OpponentReplayDesc is { GhostData.Length: > 0 } ghost ? ghost.WasBeaten : "NA")
                .With("RunsSinceLastGhost", Usage.RunsSinceBeatGhost);
        }

        // Without a counter both names are left out, so no false 0 is reported.
        private Payload AddFrameCount() =>
            FrameCounter is { } counter ? payload.With("FrameRateMin", counter.MinFps).With("FrameRateMax", counter.MaxFps) : payload;

        // The name only selects the stored count of completed runs, while the times come from the
        // current level, so it must name that level's track. With 4 stored runs, 5 is sent.
        public Payload AddTrackCompletePayload(string trackName) => payload
            .With("Time", MathF.Round(Game.Level?.Result.Time ?? 0))
            .AddUpgradesPayload()
            .With("CompletedRuns", Usage.GetIntStat(trackName + UsageCounters.k_complete, 0) + 1)        // this run isn't counted before its race is reported
            .With("BestTime", Game.Level?.StageInfo?.BestTime ?? 0, "n2")
            .With("PrestigeLevel", Game.Player.Truck is { } truck ? Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) : 0);
    }

    /// <summary>The player's standing among friends on a stage's leaderboard.</summary>
    public readonly record struct BoardStanding(int Friends, bool IsFirst);
}
