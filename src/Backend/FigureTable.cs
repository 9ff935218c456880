/*
 * Builds, from the game's content files and fixed lists of names, a table of the values that each
 * figure may take, and checks single figures against it. Read fills it in a set order: vehicles,
 * then sets, then the figures that need no file. Add puts each name into the table and, if it is
 * to be printed, into the list. FindFault looks a name up and lets its FigureValues judge the
 * text; for an unknown name it answers with the whole printed list.
 */
using System.Text.Json;

namespace BobbleRally.Backend;

/// <summary>All figures that games take from the service, and what each may be. A wrong name or value would change nothing, without a word.</summary>
public sealed class FigureTable
{
    private const int k_giftCodes = 10, k_starsOfStage = 3, k_mostCost = 100_000, k_mostScale = 10;
    private const double k_mostTimes = 10, k_furthest = 1;      // of what a vehicle was made with, and in metres from there

    private static readonly string[] s_counts =
    [
        "OldestVersion", "StuntLockTimeHours", "StuntUnlockCost", "StuntUnlockCostMin", "StuntUnlockCostDeclinePerHour",
        "StuntCurrencyAwarded", "StuntPremiumAward",
        "StuntCommonMultiplier", "StuntRareMultiplier", "StuntEpicMultiplier", "StuntNumOfDefinedStuntChests",
        "DailyChallengeRetryCost1", "DailyChallengeRetryCost2", "DailyChallengeRetryCost3", "DCNormalCurrencyRewardQuantity", "DailyRaceCohort",
        "PVPRetryCost1", "PVPRetryCost2", "PVPRetryCost3", "MPPrizeQuantity",
        "SessionsBeforeFirstAd", "RacesBeforeFirstAd", "AdsPerPurchaseMessage", "RacesBetweenTimedPopups", "RewardPopupsPerTime",
        "RewardPopupsTimeBeforeRefresh",
        "MaxUpgradeForW2E", "W2EUpgradeCoolDownTimeMinutes", "NumRacesToFirstUpsell", "NumRacesBetweenUpsells", "NumRacesBetweenUpgradePrompts",
    ];

    /// <summary>
    /// Zero is refused for these, while the counts above may be 0.
    /// </summary>
    private static readonly string[] s_countsFromOne = ["StuntXpNeededForStuntChest", "StuntXpNeededForFirstStuntChest", "SuperchargedTokens"];

    /// <summary>
    /// Unlike the counts, these may have a fraction, such as 1.5.
    /// </summary>
    private static readonly string[] s_numbers =
    [
        "GiftTimeMultiplier", "StuntAirtimeThreshold", "StuntAirtimeXpMultiplier", "StuntWheelieEndoXpMultiplier", "StuntFlipXpMultiplier",
        "DCSuperchargedRewardMultiplier", "UpsellTimerInDays", "SubDollarEligibilityTime",
    ];

    private static readonly string[] s_switches =
    [
        "EnableFriendCodes", "StoreEnabled", "RewardPopupEnabled", "RewardPopupEnabledSpenders", "ShowUpsell", "UpsellTimerActive", "StarterUpsellActive",
        "AllowSubDollarExp", "XPromoEnabled", "XPromoOnStartup", "UseAltLevel1",
    ];

    private static readonly string[] s_texts = ["PlayerCohort", "PlayerCohort2", "PlayerCohort3", "SubDollarExp"];

    // What they are called in the files of vehicles.
    private static readonly (string Name, string Field)[] s_handling =
    [
        ("TopSpeed", "forwardSpeed"), ("MaxTorque", "maxTorque"), ("Friction", "wheelFriction"), ("ThrottleTime", "throttleTime"),
        ("SuspensionStiffness", "suspensionStiffness"),
        ("SuspensionDamping", "suspensionDamping"), ("MidAirTorque", "midAirTorque"), ("MaxRotateSpeed", "midAirMaxRotate"), ("WheelMass", "wheelMass"),
    ];

    /// <summary>
    /// Filled only while Read runs; Figures hands out this same dictionary under a read-only type.
    /// </summary>
    private readonly Dictionary<string, FigureValues> m_figures = [];

    // Of vehicles, sets and the like only the first one stands in the list.
    private readonly List<string> m_listed = [];

    private FigureTable() { }

    public IReadOnlyDictionary<string, FigureValues> Figures => m_figures;

    /// <param name="contentFolder">The game's own files: they say which vehicles there are, and how they drive.</param>
    public static FigureTable Read(string contentFolder)
    {
        var table = new FigureTable();
        using var library = Catalogue.Parse(Path.Combine(contentFolder, "sets.json"));
        using var upgrades = Catalogue.Parse(Path.Combine(contentFolder, "upgrades.json"));
        // These elements read from the library document and fail once it is disposed, so they
        // mustn't be kept after this method ends.
        var sets = library.RootElement.GetProperty("sets").EnumerateArray().ToList();
        int levels = upgrades.RootElement.GetProperty("levels").GetArrayLength();
        foreach (var vehicle in sets.SelectMany(set => set.GetProperty("vehicles").EnumerateArray()))
            table.AddVehicle(contentFolder, vehicle.GetProperty("name").GetString()!, levels);
        // The vehicles have to be in the table before this, because AddVehicle knows the first one
        // by the table being empty.
        table.AddSets(sets);
        table.AddPlainOnes();
        return table;
    }

    /// <returns>What is wrong; null when games can use it.</returns>
    public string? FindFault(string name, string value)
    {
        // Names have to match exactly, including case: "storeenabled" isn't found, though
        // "StoreEnabled" is.
        if (!m_figures.TryGetValue(name, out var values)) return $"{this}\nNo game knows \"{name}\", only those above.";
        return values.Have(value) ? null : $"{name} has to be {values}, not \"{value}\".";
    }

    public override string ToString()
    {
        // Each vehicle has exactly one figure that ends in ".TopSpeed", so this yields each
        // vehicle once. The name is what stands before the first dot; a vehicle with a dot in its
        // own name would be cut short.
        var vehicles = m_figures.Keys.Where(static name => name.EndsWith(".TopSpeed", StringComparison.Ordinal)).Select(static name => name.Split('.')[0]);
        string figures = string.Join('\n', m_listed.Select(name => $"  {name,-42} {m_figures[name]}"));
        return $"{figures}\nOther vehicles have the same: {string.Join(", ", vehicles)}.";
    }

    private void AddVehicle(string contentFolder, string vehicle, int levels)
    {
        // Has to be read before the first Add below, which ends the emptiness it tests.
        bool isFirst = m_figures.Count == 0;
        using var file = Catalogue.Parse(Path.Combine(contentFolder, "vehicles", vehicle + ".json"));
        var handling = file.RootElement.GetProperty("handling");
        foreach (var (name, field) in s_handling)
        {
            double made = handling.GetProperty(field).GetDouble();
            // The range follows the vehicle's own value: one made with 20 may have 2 to 200.
            Add($"{vehicle}.{name}", FigureValues.Number(made / k_mostTimes, made * k_mostTimes), isFirst);
        }
        for (int axis = 0; axis < 2; axis++)
        {
            // An offset gets a fixed margin instead of a factor, since a factor would leave an
            // offset of 0 no room: 0 may become -1 to 1, and 0.2 may become -0.8 to 1.2.
            double made = handling.GetProperty("centreOfMassOffset")[axis].GetDouble();
            Add($"{vehicle}.Com{"XY"[axis]}", FigureValues.Number(made - k_furthest, made + k_furthest), isFirst);
        }
        // Costs start at level 1; level 0 gets no figure. With 5 levels each part has the names
        // [1] to [4], and only [1] of the first vehicle is listed.
        foreach (string part in (string[])["Engine", "Tyres", "Suspension", "Tilt"])
            for (int level = 1; level < levels; level++)
                Add($"UpgradeLibrary.{vehicle}.{part}[{level}].Cost", FigureValues.Count(0, k_mostCost), isFirst && level == 1);
    }

    // The first set is open from the start.
    private void AddSets(List<JsonElement> sets)
    {
        // The bound is the sum over all sets, not only the ones before: 4 sets of 10 stages give
        // 120 stars as the most that any set may ask.
        int stars = k_starsOfStage * sets.Sum(static set => set.GetProperty("stages").GetArrayLength());
        // Names count sets from 1, so the loop starts with the second set; a library with a single
        // set adds nothing here.
        for (int set = 2; set <= sets.Count; set++) Add($"SetLibrary.Set{set}.Stars", FigureValues.Count(0, stars), isListed: set == 2);
    }

    private void AddPlainOnes()
    {
        foreach (string name in (string[])["UpgradeCostScale", "PrestigeCostScale"]) Add(name, FigureValues.Number(0, k_mostScale));
        foreach (string name in s_countsFromOne) Add(name, FigureValues.Count(1));
        foreach (string name in s_counts) Add(name, FigureValues.Count(0));
        foreach (string name in s_numbers) Add(name, FigureValues.Number(0));
        foreach (string name in s_switches) Add(name, FigureValues.Switch);
        foreach (string name in s_texts) Add(name, FigureValues.Text);
        // Codes run from 0 to 9 with three figures each, and those of code 0 stand for the rest in
        // the list.
        for (int code = 0; code < k_giftCodes; code++)
        {
            foreach (string part in (string[])["Code", "Gift"]) Add($"GiftCode{code}_{part}", FigureValues.Text, isListed: code == 0);
            Add($"GiftCode{code}_Active", FigureValues.Switch, isListed: code == 0);
        }
    }

    private void Add(string name, FigureValues values, bool isListed = true)
    {
        // Throws when a name is there already, so a name in two of the lists above, or a vehicle
        // that stands in two sets, makes Read fail rather than replace the earlier values.
        m_figures.Add(name, values);
        if (isListed) m_listed.Add(name);
    }
}
