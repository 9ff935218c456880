using Engine;

namespace BobbleRally;

// What the track's machines do to the player's vehicle depends on the vehicle.
public sealed partial class Level
{
    public override void Welcome(Truck truck)
    {
        UpdatePerTruckBoosterValues();
        UpdateLauncherForceScale();
        SetupCoinsForPlayerTruck();
    }

    public void SetupCoinsForPlayerTruck()
    {
        if (Game.Player?.Truck is { } truck) m_pickups.MintFor(truck);
    }

    public override bool IsSupercharged(Truck truck, bool isPlayer) =>
        isPlayer && !Game.RaceMode.MatchesOpponent ? truck.IsSupercharged : OpponentRaceRecorder.IsSupercharged;

    public void UpdateLauncherForceScale()
    {
        if (Game.Player?.Truck is { } truck)
            m_launcher.ForceScale = MathF.Min(truck.LauncherForceScale + truck.SuperchargedBuff, truck.LauncherForceScaleSupercharged);
    }

    /// <summary>Boosters, and every other machine of the track that knows whom it moves.</summary>
    public void UpdatePerTruckBoosterValues()
    {
        if (Game.Player?.Truck is { } truck) Track.Tune(truck, OpponentTruck);
    }
}
