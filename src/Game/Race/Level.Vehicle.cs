using Engine;

namespace BobbleRally;

// What the track's machines do to the player's vehicle depends on the vehicle.
public sealed partial class Level
{
    public override void Welcome(Truck truck)
    {
        TuneTrack();
        UpdateLauncherForceScale();
        SetupCoinsForPlayerTruck();
    }

    public void SetupCoinsForPlayerTruck()
    {
        if (PlayerTruck is { } truck) m_pickups.MintFor(truck);
    }

    public override bool IsSupercharged(Truck truck, bool isPlayer) =>
        isPlayer && !Game.RaceMode.MatchesOpponent ? truck.IsSupercharged : OpponentRaceRecorder.IsSupercharged;

    public void UpdateLauncherForceScale()
    {
        if (PlayerTruck is { } truck)
            m_launcher.ForceScale = MathF.Min(truck.LauncherForceScale + truck.SuperchargedBuff, truck.LauncherForceScaleSupercharged);
    }

    // The props of both sides know the player's vehicle, all other machines the one that drives on their side.
    public void UpdatePerTruckPropValues()
    {
        if (PlayerTruck is { } truck) Track.TuneProps(truck);
    }

    public void UpdatePerTruckDrawbridgeValues() => Tune<DrawbridgeKind>();

    public void UpdatePerTruckCrumbleValues() => Tune<CrumbleBridgeKind>();

    public void UpdatePerTruckBoosterValues() => Tune<BoosterKind>();

    public void UpdatePerTruckSeeSawSmashValues() => Tune<SeeSawSmashKind>();

    public void UpdatePerTruckDoorDropValues() => Tune<DoorDropKind>();

    private void TuneTrack()
    {
        if (PlayerTruck is { } truck) Track.PlayerSpeed = truck.Handling.TopSpeed;
        UpdatePerTruckPropValues();
        UpdatePerTruckDrawbridgeValues();
        UpdatePerTruckCrumbleValues();
        UpdatePerTruckBoosterValues();
        UpdatePerTruckSeeSawSmashValues();
        UpdatePerTruckDoorDropValues();
    }

    /// <summary>Both vehicles grip as its ground does, and throw up its dust.</summary>
    private void NameWorld()
    {
        if (m_truckController.IsAlive()) m_truckController.EnvironmentType = m_environmentType.Name;
        if (m_opponentTruckController.IsAlive()) m_opponentTruckController.EnvironmentType = m_environmentType.Name;
    }

    private void Tune<T>() where T : SectionKind
    {
        if (PlayerTruck is { } truck) Track.Tune<T>(truck, OpponentTruck);
    }
}
