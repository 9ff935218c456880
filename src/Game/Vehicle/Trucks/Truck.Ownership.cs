namespace BobbleRally;

public sealed partial class Truck
{
    public const string k_hasCoinMagnet = "HasCoinMagnet";
    public const int k_superchargeValue = 1;

    internal const string k_numCarsOwned = "NumCarsOwned";

    private readonly string m_purchasedKey, m_superchargedKey, m_arrivingKey;

    public bool IsUnlocked
    {
        get => IsOwnedIn(static key => BraskPlayerPrefs.GetInt(key, 0));
        set
        {
            BraskPlayerPrefs.SetInt(m_purchasedKey, value ? 1 : 0);
            EventRouter.Global.RouteEvent(GameEventCode.Vehicle_OwnershipChanged, this);
        }
    }

    /// <summary>The player has won or bought it, and hasn't seen it arrive yet. That may be only after the next start.</summary>
    public bool IsArriving
    {
        get => BraskPlayerPrefs.GetInt(m_arrivingKey, 0) == 1;
        set
        {
            if (value != IsArriving) BraskPlayerPrefs.SetInt(m_arrivingKey, value ? 1 : 0);
        }
    }

    /// <summary>Its parts go to level 20. Only the daily race gives that.</summary>
    public bool IsSupercharged
    {
        get => BraskPlayerPrefs.GetInt(m_superchargedKey, 0) == k_superchargeValue;
        set
        {
            bool hasChanged = IsSupercharged != value;
            BraskPlayerPrefs.SetInt(m_superchargedKey, value ? k_superchargeValue : 0);
            if (hasChanged) EventRouter.Global.RouteEvent(GameEventCode.Vehicle_Supercharged, this);
        }
    }

    /// <summary>The garage has shown it supercharged.</summary>
    public bool HasSCAnimBeenShown
    {
        get => BraskPlayerPrefs.GetInt(Name + "SCAnim", 0) == 1;
        set => BraskPlayerPrefs.SetInt(Name + "SCAnim", value ? 1 : 0);
    }

    public bool HasCoinMagnet
    {
        get => BraskPlayerPrefs.GetInt(k_hasCoinMagnet + Name, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_hasCoinMagnet + Name, value ? 1 : 0);
    }

    /// <inheritdoc cref="Fleet.OwnedIn"/>
    public bool IsOwnedIn(Func<string, int> saved) => saved(m_purchasedKey) > 0;

    public void Lock() => IsUnlocked = false;

    public void Unlock(bool sendAnalytics) => ComeHome(new VehicleUnlock(this, Price: 0, TruckPurchaseLocation.None, IsReported: sendAnalytics));

    private void ComeHome(VehicleUnlock news)
    {
        IsUnlocked = true;
        IsArriving = news.IsReported;       // what every player has from the beginning isn't
        ApplyUpgrades();
        BraskPlayerPrefs.SetInt(k_numCarsOwned, Game.Fleet.NumOwned);
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_Unlocked, news);
        BraskPlayerPrefs.CloudSync();
    }
}
