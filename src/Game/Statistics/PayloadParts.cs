// Values that many events share. Each method adds some to the payload and returns it, so an event reads as a list of its parts.
//   PayloadParts.Player   everything known about the player
//   PayloadParts.Race     a race that has ended
//   PayloadParts.Online   races of the day, and duels
using System.Globalization;

namespace BobbleRally;

internal static partial class PayloadParts
{
    // One letter for each level from 1 to 20.
    private const string k_upgradeLevelCodes = "0123456789ABCDEFGHIJ";

    private static UsageCounters Usage => UsageCounters.Get;

    extension(Payload payload)
    {
        /// <summary>Adds how long the player has been playing.</summary>
        public Payload AddBasicPayload() => payload
            .With(UsageCounters.k_numSessions, Usage.NumSessions)
            .With(UsageCounters.k_gameTime, MakeTimeString(Usage.TotalGameTime, "{0}:{1:00}:{2:00}"));

        public Payload AddTruckTypePayload() => Game.Player.Truck is { Name: { Length: > 0 } name } ? payload.With("CarType", name) : payload;

        public Payload AddUpgradesPayload() => payload.With("CarUpgrades", UpgradeCodes(Game.Player.Truck));

        public Payload AddVehicleUpgradeNumberPayload() => payload
            .With("VehicleNumber", Game.Player.Truck?.Index ?? 0)
            .With("UpgradeNumber", UpgradeCodes(Game.Player.Truck));

        public Payload AddEachUpgrade(Truck? truck)
        {
            foreach (var part in truck?.UpgradeComponents ?? []) payload.With($"CarUpgrade.{part.UpgradePart}", LevelCode(part.Level));
            return payload;
        }

        public Payload AddTrackStartedPayload() => payload
            .With("TrackName", Game.Level?.StageInfo?.Name ?? "")
            .AddUpgradesPayload()
            .AddEachUpgrade(Game.Player.Truck)
            .With("RunNumber", Game.Level?.StageInfo?.Runs ?? 0);

        public Payload AddStuntChestClaimedPayload(StuntTracker.StuntReward reward, string prizeVehicle) => payload
            .With("StuntChestNumber", Game.Player.StuntChestNumber)
            .With("TotalRaces", Usage.RunsComplete)
            .With("VehicleUsed", Game.Player.SelectedTruck?.Name ?? "")
            .With("PrizeAwarded", reward)
            .With("VehiclePrize", prizeVehicle)
            .With("StuntChestRaces", Game.Player.StuntTracker.CurrentChestRaceNum)
            .With("Forced", Game.Player.StuntTracker.LastChestForced);

        public Payload AddGiftPayload(int normalCurrencyQuantity, string currencyVehicle, int premiumCurrencyQuanity) => payload
            .With("TotalGiftsCollected", Usage.GiftsCollected)
            .With("CurrencyGift", normalCurrencyQuantity)
            .With("CurrencyVehicle", currencyVehicle)
            .With("PremiumGift", premiumCurrencyQuanity);
    }

    /// <summary>The levels of all parts in their order, such as "031A".</summary>
    public static string UpgradeCodes(Truck? truck) => string.Concat((truck?.UpgradeComponents ?? []).Select(static part => LevelCode(part.Level)));

    /// <summary>The number of a vehicle within its five.</summary>
    public static int GetTruckNumber(string name) => Game.Fleet.Find(name) is { } truck ? (truck.Id + 4) % 5 + 1 : 0;

    /// <param name="sFormat">Made of days, hours, minutes, seconds and hundredths.</param>
    public static string MakeTimeString(double fSeconds, string sFormat)
    {
        var time = TimeSpan.FromSeconds(fSeconds);
        return string.Format(CultureInfo.InvariantCulture, sFormat, time.Days, time.Hours, time.Minutes, time.Seconds, time.Milliseconds / 10);
    }

    private static char LevelCode(int level) => k_upgradeLevelCodes[Math.Clamp(level, 1, k_upgradeLevelCodes.Length) - 1];
}
