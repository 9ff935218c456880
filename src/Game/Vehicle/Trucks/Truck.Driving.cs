using Engine;

namespace BobbleRally;

public sealed partial class Truck
{
    /// <summary>None while the vehicle isn't on the track.</summary>
    public TruckController? TruckController { get; private set; }

    /// <summary>As of the last time that its upgrades were applied.</summary>
    public Handling Handling { get; private set; }

    /// <summary>The furthest that it has come in this run.</summary>
    public float CourseDistance => TruckController!.CourseDistance;

    /// <summary>Puts a vehicle before the start line. When this one is there already, it stays where it is and is only tuned again.</summary>
    public void LoadController(string truckType, bool isPlayer)
    {
        if (TruckController.IsAlive() && truckType == Name)
        {
            Tune(TruckController, isPlayer);
            Game.Course?.Welcome(this);
            return;
        }
        DestroyController();
        TruckController = CreateController(truckType, isPlayer);
        Tune(TruckController, isPlayer);
        UpdatePerTruckValues();
    }

    /// <summary>For when the saved values of the vehicle have changed.</summary>
    public void Reload() => LoadController(Name, isPlayer: true);

    public void DestroyController()
    {
        if (TruckController.IsAlive()) TruckController.Owner.Destroy();
        TruckController = null;
    }

    public void ApplyUpgrades()
    {
        Handling = WithAttributes(Data.Handling);
        foreach (var component in UpgradeComponents)
        {
            component.FinishWaiting();
            if (component.GetItem() is { } item) ApplyUpgrade(item);
        }
        if (!TruckController.IsAlive()) return;
        TruckController.Apply(Handling);
        if (!TruckController.IsPlayer) return;
        TruckController.Growth = Growth;
        TruckController.Metal = Honours.Metal;
    }

    public void ApplyUpgrade(UpgradeItem upgrade) => Handling += upgrade.Gain;

    /// <summary>What depends on both the vehicle and the level.</summary>
    public void UpdatePerTruckValues()
    {
        if (Game.Course is not { } course || !TruckController.IsAlive()) return;
        TruckController.EnvironmentType = course.Environment.ToString();
        course.Welcome(this);
    }

    private void Tune(TruckController controller, bool isPlayer)
    {
        SetUpgradeComponents();
        ApplyUpgrades();
        controller.Supercharged = Game.Course?.IsSupercharged(this, isPlayer) ?? isPlayer && IsSupercharged;
    }

    private TruckController CreateController(string truckType, bool isPlayer)
    {
        var template = m_world.Templates.Find(truckType + "Truck") ?? throw new InvalidOperationException($"There is no template {truckType}Truck.");
        string name = isPlayer ? TruckController.k_playerName : TruckController.k_opponentName;
        var controller = m_world.Create(name, template.Build, localPose: Pose.At(0, 0, isPlayer ? -Course.k_lane : Course.k_lane)).Require<TruckController>();
        controller.Owner.IsKept = isPlayer;
        controller.ResetPosition(Course.k_startX, controller.m_spawnHeight, isReplay: !isPlayer);
        if (!isPlayer) controller.SetCollisionLayers(PlayerType.Opponent);
        return controller;
    }

    // "Vossik.TopSpeed" and the like.
    private Handling WithAttributes(in Handling authored) => BraskAnalytics.ABTestData == null ? authored : authored with
    {
        CentreOfMassOffset = new(Offset("ComX", authored.CentreOfMassOffset.X), Offset("ComY", authored.CentreOfMassOffset.Y)),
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

    // Beyond a tenth and ten times of what it was made with, no vehicle drives any more.
    private float Attribute(string name, float authored) => BraskAnalytics.GetABTestAttributeFloat($"{Name}.{name}", authored, authored / 10, authored * 10);

    /// <summary>In metres, so not even beside the vehicle.</summary>
    private float Offset(string name, float authored) => BraskAnalytics.GetABTestAttributeFloat($"{Name}.{name}", authored, authored - 1, authored + 1);
}
