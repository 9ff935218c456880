// Everything there is to collect and to drive: sets of vehicles and stages, in their order.
//   SetLibrary.Set          one set
//   SetLibrary.Stages       finding stages, and which comes next
//   SetLibrary.Attributes   star requirements changed from outside
using Engine;

namespace BobbleRally;

public sealed partial class SetLibrary : Component
{
    public const string k_setNumberTextKey = "SET_NUMBER";
    [ForPhones] public const string k_levelNumberTextKey = "LEVEL_NUMBER";

    private readonly List<StageInfo> m_stages = [];

    /// <summary>How many sets, from the first, are in play.</summary>
    public int NumberActiveSets { get; private set; }

    public List<Set> Sets { get; } = [];
    public IReadOnlyList<StageInfo> Stages => m_stages;
    public IReadOnlyList<Truck> Trucks => Game.Fleet.Trucks;

    public int NumItemsOwned => Game.Fleet.NumOwned;

    /// <summary>Called by the root, before this wakes: what is saved depends on the order of all that is here.</summary>
    public void Init()
    {
        ReadSets();
        foreach (var truck in Trucks) truck.SetUpgradeComponents();
        for (int i = 0; i < Sets.Count; i++) InitSet(Sets[i], i);
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
        EventRouter.Global.Subscribe(ForgetLeaderboards, GameEventCode.Service_Changed);        // the player has other friends there
    }

    public Truck? GetTruck(string name) => Game.Fleet.Find(name);

    public Truck? GetTruckById(int id) => Game.Fleet.Find(id);

    /// <summary>None for the first.</summary>
    [ForPhones] public Truck? GetPreviousTruck(Truck truck) => Game.Fleet.FindBefore(truck);

    /// <summary>-1 when there is no such vehicle.</summary>
    [ForPhones] public int GetVehicleIndex(string truckName)
    {
        int place = Game.Fleet.IndexOf(truckName);
        if (place < 0) BraskCore.LogError($"Truck name mapping not found for: {truckName}");
        return place;
    }

    /// <summary>Those that still earn coins, or all of them. A player who owns nothing such gets every vehicle there is.</summary>
    public List<Truck> GetOwnedTrucks(bool includeMaxCurrencyTrucks)
    {
        var owned = Trucks.Where(truck => truck.IsUnlocked && (includeMaxCurrencyTrucks || !truck.IsAtMaxCurrency)).ToList();
        return owned.Count > 0 ? owned : [.. Trucks];
    }

    /// <summary>The next to save for, in the sets that are open; none when the player owns them all.</summary>
    [ForPhones] public Truck? GetCheapestLockedVehicle() =>
        Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).Where(truck => !truck.IsUnlocked).MinBy(truck => truck.FullPrice);

    public Set? GetSetForTruck(Truck truck)
    {
        var set = Sets.Find(set => set.Trucks.Contains(truck));
        if (set == null) BraskCore.LogError($"Truck {truck.Name} not found in set library.");
        return set;
    }

    public Set? GetSetByIndex(int index) => index >= 0 && index < Sets.Count ? Sets[index] : null;

    private void ReadSets()
    {
        var data = World.Resources.Find<SetLibraryData>("sets") ?? SetLibraryData.Empty;
        NumberActiveSets = data.ActiveSets;
        World.Own<TrackRules>().OfSets = [.. data.Sets.Select(set => ((EnvironmentType, Obstacle[])?)(set.Environment, set.Without))];
        foreach (var set in data.Sets)
        {
            var trucks = set.Vehicles.Select(vehicle => new Truck(World, vehicle)).ToList();
            var stages = set.Stages.Select(name => StageInfo.Read(World, name)).ToList();
            trucks.ForEach(Game.Fleet.Add);
            m_stages.AddRange(stages);
            Sets.Add(new Set(set, trucks, stages));
        }
    }

    private void InitSet(Set set, int index)
    {
        set.Init(index);
        for (int i = 0; i < set.Stages.Count; i++) set.Stages[i].Init(index, i, m_stages.IndexOf(set.Stages[i]) + 1);
    }

    private void ForgetLeaderboards()
    {
        Leaderboard.DeleteAllSaves();
        foreach (var stage in m_stages) stage.ForgetLeaderboard();
    }

    private void OnPrefsUpdated()
    {
        ForgetLeaderboards();
        ForgetStars();
        foreach (var truck in Trucks) truck.SetUpgradeComponents();
    }
}
