namespace BobbleRally;

public sealed partial class Player
{
    private string m_previousTruckType = "";

    /// <summary>Loaded for driving; none before the first.</summary>
    public Truck? Truck { get; private set; }

    /// <summary>Chosen in the garage; it is loaded next.</summary>
    public Truck? SelectedTruck { get; set; }

    public string LastLoadedTruck
    {
        get => BraskPlayerPrefs.GetString("LastLoadedTruck", BobbleRally.Truck.k_defaultTruckType);
        set => BraskPlayerPrefs.SetString("LastLoadedTruck", value);
    }

    public string TruckName => Truck?.Name ?? LastLoadedTruck;

    /// <summary>The coins that the loaded vehicle collects, or else those of the given name.</summary>
    [ForPhones] public string GetCurrencyTypeForTruck(string currencyType) => Truck?.CurrencyName ?? currencyType;

    /// <summary>The starter when that one isn't the player's any more.</summary>
    public void LoadLastLoadedTruck() => LoadTruck(
        Game.SetLibrary.GetTruck(LastLoadedTruck) is { IsUnlocked: true } last ? last.Name : BobbleRally.Truck.k_defaultTruckType, saveAsLastLoadedTruck: true);

    /// <summary>Keeps the one that is loaded, if it is the same and hasn't been supercharged since.</summary>
    public void LoadTruck(string truckName, bool saveAsLastLoadedTruck)
    {
        var truck = Game.SetLibrary.GetTruck(truckName) ?? Game.SetLibrary.Trucks[0];
        m_previousTruckType = Truck?.Name ?? truck.Name;
        SelectedTruck = truck;
        if (saveAsLastLoadedTruck) LastLoadedTruck = truck.Name;
        if (truck == Truck && Truck.TruckController is { } controller && controller.Supercharged == Truck.IsSupercharged)
        {
            Truck.UpdatePerTruckValues();
            return;
        }
        Truck?.DestroyController();
        Truck = truck;
        Truck.LoadController(truck.Name, isPlayer: true);
        StuntTracker.SetTruckController(Truck.TruckController);
    }

    [ForPhones] public void SelectPreviousTruck()
    {
        if (m_previousTruckType != "") SelectedTruck = Game.SetLibrary.GetTruck(m_previousTruckType);
    }
}
