namespace BobbleRally;

/// <summary>The vehicles of a set, and which of them stands on the turntable.</summary>
internal sealed class VehicleChoice
{
    public SetLibrary.Set Set { get; private set; } = null!;
    public Truck Truck { get; private set; } = null!;
    public int Index { get; private set; }

    /// <summary>None after the last vehicle.</summary>
    public Truck? Next => Set.Trucks.ElementAtOrDefault(Index + 1);

    /// <summary>None before the first vehicle.</summary>
    public Truck? Previous => Set.Trucks.ElementAtOrDefault(Index - 1);

    /// <summary>The chosen vehicle is the player's, and the one after it isn't.</summary>
    public bool IsNextLocked => Truck.IsUnlocked && Next is { IsUnlocked: false };

    public void Enter(SetLibrary.Set set) => Set = set;

    public void Choose(int index)
    {
        Index = Set.LastSelectedTruckIndex = index;
        Truck = Game.Player.SelectedTruck = Set.Trucks[index];
    }

    /// <summary>The next race is driven with the chosen vehicle.</summary>
    public void Take()
    {
        Set.LastSelectedTruckIndex = Set.LastLoadedTruckIndex = Index;
        Game.Player.LoadTruck(Truck.Name, saveAsLastLoadedTruck: true);
    }

    /// <summary>The same, but in the place of a locked vehicle the player takes the one that was driven last.</summary>
    public void TakeUnlocked()
    {
        if (!Truck.IsUnlocked) Index = Set.LastLoadedTruck is { IsUnlocked: true } ? Set.LastLoadedTruckIndex : 0;
        Truck = Set.Trucks[Index];
        Take();
    }
}
