using Engine;

namespace BobbleRally;

public sealed partial class Truck
{
    private const float k_startX = -5, k_lane = 3.9f;

    /// <summary>None while nobody drives it.</summary>
    public TruckController? TruckController { get; private set; }

    /// <summary>As of the last time that its upgrades were applied.</summary>
    public Handling Handling { get; private set; }

    /// <summary>What a supercharged engine adds to the forces of launchers and boosters.</summary>
    public float SuperchargedBuff
    {
        get
        {
            int levels = GetUpgradeComponent(UpgradeLibrary.UpgradePart.Engine).Level - NumOfUpgradesBeforeSC;
            return Math.Max(0, levels * Data.Obstacles.SuperchargedBuffRate);
        }
    }

    /// <summary>Puts it before the start line. One that is there already stays where it is and is only tuned again.</summary>
    public void LoadController(bool isPlayer)
    {
        bool isNew = !TruckController.IsAlive();
        if (isNew) TruckController = CreateController(isPlayer);
        SetUpgradeComponents();
        ApplyUpgrades();
        // The daily race, like the ghost, is driven as the ghost's recording was.
        TruckController!.Supercharged = isPlayer && !Game.DailyChallengeManager.IsInChallenge
            ? IsSupercharged
            : Game.Level is { OpponentRaceRecorder.IsSupercharged: true };
        if (isNew) UpdatePerTruckValues();
    }

    public void DestroyController()
    {
        if (TruckController.IsAlive()) TruckController.Owner.Destroy();
        TruckController = null;
    }

    public void ApplyUpgrades()
    {
        Handling = WithAttributes(Data.Handling);
        foreach (var component in UpgradeComponents)
            if (component.GetItem() is { } item) Handling += item.Gain;
        if (TruckController.IsAlive()) TruckController.Apply(Handling);
    }

    /// <summary>What depends on both the vehicle and the level.</summary>
    public void UpdatePerTruckValues()
    {
        if (Game.Level is not { } level || !TruckController.IsAlive()) return;
        TruckController.EnvironmentType = level.m_environmentType.ToString();
        level.UpdatePerTruckBoosterValues();
        level.UpdateLauncherForceScale();
        level.SetupCoinsForPlayerTruck();
    }

    private TruckController CreateController(bool isPlayer)
    {
        var template = m_world.Templates.Find(Name + "Truck") ?? throw new InvalidOperationException($"There is no template {Name}Truck.");
        var place = Pose.At(k_startX, Data.SpawnHeight, isPlayer ? -k_lane : k_lane);
        string name = isPlayer ? TruckController.k_playerName : TruckController.k_opponentName;
        var controller = m_world.Create(name, template.Build, localPose: place).Require<TruckController>();
        controller.Owner.IsKept = isPlayer;
        controller.ResetPosition(k_startX, Data.SpawnHeight, isReplay: !isPlayer);
        if (!isPlayer)
        {
            controller.SetCollisionLayers(PlayerType.Opponent);
            GhostLook.Apply(controller.Owner);
        }
        return controller;
    }

    // "Vossik.TopSpeed" and the like.
    private Handling WithAttributes(in Handling authored) => BraskAnalytics.ABTestData == null ? authored : new()
    {
        CentreOfMassOffset = new(Attribute("ComX", authored.CentreOfMassOffset.X), Attribute("ComY", authored.CentreOfMassOffset.Y)),
        ForwardSpeed = Attribute("TopSpeed", authored.ForwardSpeed),
        MaxTorque = Attribute("MaxTorque", authored.MaxTorque),
        WheelFriction = Attribute("Friction", authored.WheelFriction),
        ThrottleTime = Attribute("ThrottleTime", authored.ThrottleTime),
        SuspensionStiffness = Attribute("SuspensionStiffness", authored.SuspensionStiffness),
        SuspensionDamping = Attribute("SuspensionDamping", authored.SuspensionDamping),
        MidAirTorque = Attribute("MidAirTorque", authored.MidAirTorque),
        MidAirMaxRotate = Attribute("MaxRotateSpeed", authored.MidAirMaxRotate),
        WheelMass = Attribute("WheelMass", authored.WheelMass),
    };

    private float Attribute(string name, float authored) => BraskAnalytics.GetABTestAttributeFloat($"{Name}.{name}", authored);
}
