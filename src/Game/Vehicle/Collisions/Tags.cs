namespace BobbleRally;

/// <summary>Tags of scene objects that vehicles and the track tell each other apart by.</summary>
public static class Tags
{
    /// <summary>Shells and ordinary wheels: what pickups, buttons and props react to.</summary>
    public const string k_truckCollider = "TruckCollider";

    /// <summary>The wide circle round a vehicle in which a magnet draws coins.</summary>
    public const string k_truckShell = "TruckShell";

    public const string k_ravineDeathTrigger = "RavineDeathTrigger";
    public const string k_explosionDeathTrigger = "ExplosionDeathTrigger";

    /// <summary>Wheels without a spring.</summary>
    public const string k_noSuspension = "NoSuspension";
    public const string k_runner = "Runner";

    /// <summary>Little wheels behind a vehicle that rears up.</summary>
    public const string k_wheelieBar = "WheelieBar";

    /// <summary>Effects that belong to a vehicle and outlive a scene.</summary>
    public const string k_truckAsset = "TruckAsset";
}
