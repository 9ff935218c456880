using Engine;

namespace BobbleRally;

public sealed partial class Truck
{
    /// <summary>The level shown in the garage; at first the one that the vehicle is on.</summary>
    public int SelectedPrestigeLevel { get; set; }

    /// <summary>Kept with the saved game.</summary>
    public int LastLoadedPrestigeLevel
    {
        get => BraskPlayerPrefs.GetInt(Name + "LastLoadedTruckPrestigeLevel", 0);
        set => BraskPlayerPrefs.SetInt(Name + "LastLoadedTruckPrestigeLevel", value);
    }

    public bool IsCurrentPrestigeLevel => Game.UpgradeLibrary.GetPrestigeLevel(Name) == SelectedPrestigeLevel;

    public Honours Honours => HonoursAt(SelectedPrestigeLevel);

    /// <summary>The vehicle has all the coins that it can use, and earns no more.</summary>
    public bool IsAtMaxCurrency =>
        !IsCurrentPrestigeLevel || Game.UpgradeLibrary.CanPrestige(Name, checkCanAfford: true, checkCanAffordWithRainbow: false);

    /// <summary>Adds coins of the vehicle, unless it needs no more.</summary>
    public void AddCurrency(int quantity)
    {
        if (!IsAtMaxCurrency) Game.Currency.AddToBalance(new(CurrencyName, quantity), logAnalytics: false, isPurchase: false);
    }

    /// <summary>What the player's vehicle would wear on another prestige level.</summary>
    public Honours HonoursAt(int prestigeLevel) => new(IsSupercharged, MetalAt(prestigeLevel)) { Growth = Growth };

    /// <summary>The metal of a prestige level.</summary>
    public Color? MetalAt(int prestigeLevel) => Game.UpgradeLibrary.GetPrestige(Name, prestigeLevel)?.TruckColour;

    /// <summary>Pays with all of its coins; its parts start again from the first level.</summary>
    public bool Prestige()
    {
        if (!Game.UpgradeLibrary.Prestige(Name)) return false;
        SelectedPrestigeLevel = Game.UpgradeLibrary.GetPrestigeLevel(Name);
        foreach (var component in UpgradeComponents)
        {
            component.SetLevel(0, doEvent: false);
            component.IsUntried = false;        // the next race has no new part to tell of
        }
        return true;
    }
}
