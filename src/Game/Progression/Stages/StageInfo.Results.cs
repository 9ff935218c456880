/*
 * Keeps the player's results on a stage in BraskPlayerPrefs and reads them from there at each
 * call, with no copy in a field. There are three views of a result: over all vehicles, for the
 * vehicle and prestige level now selected, and for a named vehicle. A setter writes only its own
 * key and compares nothing, so the caller decides what is a record and stores it in each view.
 * Whether a stage is finished isn't saved as such but follows from the best time, to which the
 * vehicle now selected adds the distance.
 */
namespace BobbleRally;

// Saved under the stage's name, and again with the vehicle's name and prestige level behind it.
public sealed partial class StageInfo
{
    /// <summary>
    /// Means "never finished". The tests for completion use a strict less-than, so a saved time of
    /// exactly this value is unfinished too.
    /// </summary>
    public const float k_noBestTimeValue = 99999;

    /// <summary>
    /// Any value below k_noBestTimeValue would mark the stage as finished.
    /// </summary>
    private const float k_givenTime = 120;      // seconds

    /// <summary>
    /// Parts of the saved keys, spelling included: after a change, the getters would no longer find
    /// what players have saved and would give their defaults.
    /// </summary>
    private const string k_bestDistanceString = "BestDistace", k_bestTimeString = "BestTime", k_trackRuns = "TrackCompletions";
    private const string k_vehicleUsedForBestScore = "BestVehicle", k_prestigeUsedForBestScore = "BestVehiclePrestige";
    private const string k_lastVehicle = "LastVehicle", k_lastLevels = "LastVehicleLevels";
    private const string k_playerLBRank = "PlayerRank";

    public float BestTime
    {
        get => GetBestTime(Name);
        set => BraskPlayerPrefs.SetFloat(Name + k_bestTimeString, value);
    }

    public int BestDistance
    {
        get => GetBestDistance(Name);
        set => BraskPlayerPrefs.SetInt(Name + k_bestDistanceString, value);
    }

    /// <summary>Runs begun.</summary>
    public int Runs
    {
        get => BraskPlayerPrefs.GetInt(Name + k_trackRuns, 0);
        set => BraskPlayerPrefs.SetInt(Name + k_trackRuns, value);
    }

    public string BestVehicle
    {
        // Until a best is saved, this follows the truck the player has selected, so the answer can
        // change without a race.
        get => BraskPlayerPrefs.GetString(Name + k_vehicleUsedForBestScore, Game.Player.TruckName);
        set => BraskPlayerPrefs.SetString(Name + k_vehicleUsedForBestScore, value);
    }

    public int BestVehiclePresitge
    {
        get => BraskPlayerPrefs.GetInt(Name + k_prestigeUsedForBestScore, Game.Player.Truck?.SelectedPrestigeLevel ?? 0);
        set => BraskPlayerPrefs.SetInt(Name + k_prestigeUsedForBestScore, value);
    }

    /// <summary>With which the player has finished here last, record or not.</summary>
    public string LastVehicle
    {
        get => BraskPlayerPrefs.GetString(Name + k_lastVehicle, BestVehicle);
        set => BraskPlayerPrefs.SetString(Name + k_lastVehicle, value);
    }

    /// <summary>The levels of all parts of <see cref="LastVehicle"/> together, as they were then.</summary>
    public int LastLevels
    {
        // With nothing saved, the parts are counted as they are now, and 0 if the vehicle isn't
        // found.
        get => BraskPlayerPrefs.GetInt(Name + k_lastLevels, Game.SetLibrary.GetTruck(LastVehicle)?.NumUpgrades ?? 0);
        set => BraskPlayerPrefs.SetInt(Name + k_lastLevels, value);
    }

    /// <summary>The player's place on the online leaderboard.</summary>
    public int PlayerLBRank
    {
        // Here the constant stands before the stage's name, unlike in the other keys. 0 means that
        // no rank is saved.
        get => BraskPlayerPrefs.GetInt(k_playerLBRank + Name, 0);
        set => BraskPlayerPrefs.SetInt(k_playerLBRank + Name, value);
    }

    /// <summary>It stays so when its track gets longer. Developers can set it without a race, and then the result is easy to beat.</summary>
    public bool IsCompleted
    {
        get => BestTime < k_noBestTimeValue;
        set
        {
            if (value)
            {
                BestDistance = Data.Distance;
                BestTime = k_givenTime;
            }
            else
            {
                // Must come before BestTime is reset, since IsCompleted is read from it. On a
                // stage of 1000, a finished run leaves 999, just short of the end; an unfinished
                // 600 stays 600.
                BestDistance = IsCompleted ? Data.Distance - 1 : BestDistance;
                BestTime = k_noBestTimeValue;
            }
        }
    }

    /// <summary>
    /// The key is built from the selected truck at the moment of the call, so a result must be
    /// written before the selection changes.
    /// </summary>
    public float CurrentVehicleBestTime
    {
        get => GetBestTime(Name + PlayerTruckTypeAndPrestigeString);
        set => BraskPlayerPrefs.SetFloat(Name + PlayerTruckTypeAndPrestigeString + k_bestTimeString, value);
    }

    public int CurrentVehicleBestDistance
    {
        get => GetBestDistance(Name + PlayerTruckTypeAndPrestigeString);
        set => BraskPlayerPrefs.SetInt(Name + PlayerTruckTypeAndPrestigeString + k_bestDistanceString, value);
    }

    public int CurrentVehicleRuns
    {
        get => BraskPlayerPrefs.GetInt(Name + PlayerTruckTypeAndPrestigeString + k_trackRuns, 0);
        set => BraskPlayerPrefs.SetInt(Name + PlayerTruckTypeAndPrestigeString + k_trackRuns, value);
    }

    /// <summary>
    /// Stricter than IsCompleted: if the track grows from 900 to 1000, a saved 900 no longer counts
    /// here.
    /// </summary>
    public bool IsCompletedCurrentVehicle =>
        CurrentVehicleBestDistance >= Data.Distance && CurrentVehicleBestTime < k_noBestTimeValue;

    public string PlayerTruckTypeAndPrestigeString =>
        TruckTypeAndPrestige(Game.Player.TruckName, Game.Player.Truck?.SelectedPrestigeLevel ?? 0);

    /// <summary>
    /// Level 0 adds no number: "Vossik" stays "Vossik", and at level 2 becomes "Vossik2".
    /// </summary>
    public static string TruckTypeAndPrestige(string truckType, int prestigeLevel) =>
        prestigeLevel == 0 ? truckType : $"{truckType}{prestigeLevel}";

    public float GetVehicleBestTime(string truckType, int prestigeLevel) =>
        GetBestTime(Name + TruckTypeAndPrestige(truckType, prestigeLevel));

    public void SetVehicleBestTime(string truckType, int prestigeLevel, float time) =>
        BraskPlayerPrefs.SetFloat(Name + TruckTypeAndPrestige(truckType, prestigeLevel) + k_bestTimeString, time);

    public int GetVehicleBestDistance(string truckType, int prestigeLevel) =>
        GetBestDistance(Name + TruckTypeAndPrestige(truckType, prestigeLevel));

    public void SetVehicleBestDistance(string truckType, int prestigeLevel, int distance) =>
        BraskPlayerPrefs.SetInt(Name + TruckTypeAndPrestige(truckType, prestigeLevel) + k_bestDistanceString, distance);

    /// <summary>Every prestige level of the vehicle counts.</summary>
    public float GetVehicleBestTime(string truckType) => PrestigeLevels(truckType).Min(level => GetVehicleBestTime(truckType, level));

    /// <summary>
    /// May come from another prestige level than the best time does.
    /// </summary>
    public int GetVehicleBestDistance(string truckType) => PrestigeLevels(truckType).Max(level => GetVehicleBestDistance(truckType, level));

    [ForPhones] public bool IsCompletedInVehicle(string truckType, int prestigeLevel) =>
        GetVehicleBestTime(truckType, prestigeLevel) < k_noBestTimeValue;

    public bool IsCompletedInVehicle(string truckType) => GetVehicleBestTime(truckType) < k_noBestTimeValue;

    /// <summary>
    /// Level 0 counts too, hence the + 1: a maximum of 3 gives 0, 1, 2, 3. Min and Max throw on an
    /// empty sequence, so the maximum mustn't be negative.
    /// </summary>
    private static IEnumerable<int> PrestigeLevels(string truckType) =>
        Enumerable.Range(0, Game.UpgradeLibrary.GetMaxPrestigeLevel(truckType) + 1);

    /// <summary>
    /// An unsaved time is the worst there is, so Min over the prestige levels passes it by.
    /// </summary>
    private static float GetBestTime(string owner) => BraskPlayerPrefs.GetFloat(owner + k_bestTimeString, k_noBestTimeValue);

    private static int GetBestDistance(string owner) => BraskPlayerPrefs.GetInt(owner + k_bestDistanceString, 0);
}
