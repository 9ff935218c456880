namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void FtueHomeScreen() => Log("Flow.Home");
    public void FtueLevelSelect() => Log("Flow.LevelSelect");
    public void FtueVehicleScreen() => Log("Flow.VehicleSelect");
    public void AgeGateShown(string year) => Log("Flow.AgeGate", ("AgeGate", year));
    public void AvatarSelected(int avatarID) => Log("Flow.HelmetSelect", ("Helmet", Game.Data.Avatars.ElementAtOrDefault(avatarID) ?? ""));
    public void ControlsInverted(bool isInverted) => Log("ControlsInverted", ("Inverted", isInverted));
    public void AddedFriend() => Log("AddedFriend", ("NumberOfFriends", Game.Player.NumFriends + 1));
    public void FirstAction(string action) => Log("FirstAction", ("Type", action));

    public void FtueGasUsed(string pedal) => Log("Flow.LevelGasUsed", ("PedalUsed", pedal));
    public void FtueGasUsed2(string pedal) => Log("Flow.LevelGasUsed2", ("PedalUsed", pedal));
    public void FtueLevelEnd() => Log("Flow.LevelEnd");
    public void FtueLevelEnd2() => Log("Flow.LevelEnd2");

    public void FtueGasTip() => Log("Flow.GasTip");
    public void FtueBrakeTip() => Log("Flow.BrakeTip");
    public void FtueMascotTip() => Log("Flow.MascotTip");
    public void FtueUnlockCarTip() => Log("Flow.UnlockCarTip");
    public void FtueStuntMessage() => Log("Flow.StuntChestMessage");

    /// <param name="forced">False: the player had found the way to upgrades alone.</param>
    public void FtueUpgrade(bool forced) => Log("Flow.Upgrade", ("UpgradeForced", forced), ("RaceNumber", RunsComplete));

    /// <param name="unlock">The better vehicle isn't the player's yet.</param>
    public void FtueLevel4Tip(bool unlock)
    {
        Game.Level?.m_afterFtue4Tip = true;
        Log("Flow.Level4Tip", ("SwitchOrUnlock", unlock));
    }

    /// <inheritdoc cref="FtueLevel4Tip"/>
    public void FtueLevel7Tip(bool unlock)
    {
        Game.Level?.m_afterFtue7Tip = true;
        Log("Flow.Level7Tip", ("SwitchOrUnlock", unlock));
    }

    public void AfterFtue4Tip() => Log("Flow.RaceAfterTip4");
    public void AfterFtue7Tip() => Log("Flow.RaceAfterTip7");
}
