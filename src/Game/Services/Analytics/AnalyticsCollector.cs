/*
 * Gives the game one place to report a player's steps, through methods with empty bodies: a call
 * returns at once and changes nothing. RunsComplete and RunsThisSession are read from Game at each
 * access, while the other figures are constant zeros. The class declares no state of its own, so
 * the reports need no order among themselves and may be repeated.
 */
namespace BobbleRally;

/// <summary>What the game has to tell about the player's ways, and counts of them. Nothing is sent and nothing counted yet.</summary>
public sealed class AnalyticsCollector : BraskSingleton<AnalyticsCollector>
{
    /// <summary>
    /// Zero at each read, like the other constant figures here. A condition such as NumSessions
    /// &gt;= 3 therefore never holds, and an integer division by one of the int figures throws,
    /// while dividing by a float one gives infinity or NaN.
    /// </summary>
    public int NumSessions => 0;
    public int NumStoreViews => 0;
    public int NumPurchasesStarted => 0;
    public float DaysSinceFirstBoot => 0;

    /// <summary>In seconds.</summary>
    public float TotalGameTime => 0;

    /// <summary>Races that have been driven to their end, in the player's life.</summary>
    public int RunsComplete => Game.SetLibrary.TotalNumRuns;

    /// <summary>Since the game was started.</summary>
    public int RunsThisSession => Game.NumRacesThisSession;

    public void Status() { }
    public void FtueGasUsed(string pedal) { }
    public void FtueGasUsed2(string pedal) { }
    public void FirstAction(string action) { }
    public void FtueHomeScreen() { }
    public void FtueGasTip() { }
    public void FtueBrakeTip() { }
    public void FtueMascotTip() { }
    public void FtueVehicleScreen() { }
    public void FtueUpgrade(bool shown) { }
    public void FtueUnlockCarTip() { }

    /// <summary>
    /// Arguments are still evaluated before the empty body is entered, so a caller that builds an
    /// amount or a text for a report pays for that work.
    /// </summary>
    public void CurrencySpent(string itemType, string item, int totalPremiumCost, int premiumSpent, Currency.Amount amount) { }
    public void TruckUnlock(string name, int premiumSpent, Truck.TruckPurchaseLocation purchaseLocation) { }
    public void VehiclePreviewed(string name) { }
    public void VehicleHowToUnlock(string name) { }
    public void UpgradePurchased(string upgrade, string vehicle, bool fromAd) { }
    public void PrestigeLevelUp(string vehicle, int level) { }
    public void SetUnlock(int setIndex) { }
    public void StageUnlock(int number, bool purchase) { }
    public void RaceFinished(CauseOfDeath causeOfDeath, bool gotLeaderboard, int numFriends, bool isPlayerBeatingAllFriends) { }
    public void NewTimeRecord(float time) { }
    public void NewDistanceRecord(float distance) { }
    public void TrackComplete(string stage) { }
    public void TrackFirstCompletion(string stage) { }
    public void StuntChestFilled() { }
    public void FtueStuntMessage() { }
    public void FtueLevelEnd() { }
    public void FtueLevelEnd2() { }
    public void FtueLevel4Tip(bool locked) { }
    public void FtueLevel7Tip(bool locked) { }
    public void MultiplayerUnlocked() { }
    public void TrackStarted() { }
    public void TrackFiveSeconds() { }
    public void AfterFtue4Tip() { }
    public void AfterFtue7Tip() { }
    public void SubDollarGroup(string group) { }
    public void SubDollarEligible() { }
    public void StuntChestReset(bool timedUnlock, int premiumSpent) { }
}
