/*
 * Reports the player's first steps: screens, tips, choices and the first two races. Hear calls
 * most of this directly, but the ends of levels, the chest's message and the races after a tip
 * come through the methods for races. The two vehicle tips leave a flag on the level, which
 * ReportStart reads later.
 */
namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void FtueHomeScreen() => Log("Flow.Home", Basic);
    public void FtueLevelSelect() => Log("Flow.LevelSelect", Basic);
    public void FtueVehicleScreen() => Log("Flow.VehicleSelect", Basic);
    public void AgeGateShown(string year) => Log("Flow.AgeGate", Basic.With("AgeGate", year));
    /// <summary>
    /// An unknown number gives an empty name instead of an exception.
    /// </summary>
    public void AvatarSelected(int avatarID) => Log("Flow.HelmetSelect", Basic.With("Helmet", Game.Data.Avatars.ElementAtOrDefault(avatarID) ?? ""));
    public void ControlsInverted(bool isInverted) => Log("ControlsInverted", new Payload().With("Inverted", isInverted));
    /// <summary>
    /// Adds 1 for the new friend, so NumFriends must not include them yet when the news arrives.
    /// </summary>
    public void AddedFriend() => Log("AddedFriend", Basic.With("NumberOfFriends", Game.Player.NumFriends + 1));
    public void FirstAction(string action) => Log("FirstAction", new Payload().With("Type", action));

    public void FtueGasUsed(string pedal) => Log("Flow.LevelGasUsed", Basic.With("PedalUsed", pedal));
    public void FtueGasUsed2(string pedal) => Log("Flow.LevelGasUsed2", Basic.With("PedalUsed", pedal));
    public void FtueLevelEnd() => Log("Flow.LevelEnd", Basic);
    public void FtueLevelEnd2() => Log("Flow.LevelEnd2", Basic);

    public void FtueGasTip() => Log("Flow.GasTip", Basic);
    public void FtueBrakeTip() => Log("Flow.BrakeTip", Basic);
    public void FtueMascotTip() => Log("Flow.MascotTip", Basic);
    public void FtueUnlockCarTip() => Log("Flow.UnlockCarTip", Basic);
    public void FtueStuntMessage() => Log("Flow.StuntChestMessage", Basic);

    /// <param name="forced">False if the player had found the upgrades without help.</param>
    public void FtueUpgrade(bool forced) => Log("Flow.Upgrade", Basic.With("UpgradeForced", forced).With("RaceNumber", RunsComplete));

    /// <param name="unlock">The player hasn't unlocked the better vehicle yet.</param>
    public void FtueLevel4Tip(bool unlock)
    {
        // When a race starts with this flag on its level, ReportStart sends AfterFtue4Tip. Without
        // a level no flag is set, but the event below is still sent.
        Game.Level?.m_afterFtue4Tip = true;
        Log("Flow.Level4Tip", Basic.With("SwitchOrUnlock", unlock));
    }

    /// <inheritdoc cref="FtueLevel4Tip"/>
    public void FtueLevel7Tip(bool unlock)
    {
        // ReportStart checks the other tip's flag first, so with both set this one has no effect.
        Game.Level?.m_afterFtue7Tip = true;
        Log("Flow.Level7Tip", Basic.With("SwitchOrUnlock", unlock));
    }

    /// <summary>
    /// Called after TrackStarted, so the race is already counted when the payload is built.
    /// </summary>
    public void AfterFtue4Tip() => Log("Flow.RaceAfterTip4", Basic.AddTrackStartedPayload());
    public void AfterFtue7Tip() => Log("Flow.RaceAfterTip7", Basic.AddTrackStartedPayload());
}
