using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What a designer says about how a vehicle is built and drives, in content/vehicles. Places are in the space of its shells, whose
/// x points forwards. "studio/Drives" measures what comes of it.
/// </summary>
public sealed record VehicleData(string Name, string GoodAt, string BadAt, Handling Handling, ShellData Shell, AxleData[] Axles,
    AntennaData Antenna, VehicleArt Art)
{
    /// <summary>Its two loops in content/sounds are "pickup-engine" and "pickup-idle".</summary>
    public string EngineSound { get; set; } = "pickup";

    /// <summary>How much of the torque is there at a share of the full speed. Against a wheel that turns the other way, it is what is there at 0.</summary>
    public Curve? TorqueCurve { get; init; }

    /// <summary>Pressed so far, a spring has four times its strength.</summary>
    public float SuspensionTravel { get; set; } = 0.5f;

    /// <summary>No landing presses a spring further: there, a wheel would come through the bodywork.</summary>
    public float SuspensionStop { get; set; } = 0.6f;

    /// <summary>How strongly a pedal that is still held from the ground is kept from turning it in the air: the higher, the more level it flies.</summary>
    public float Calm { get; set; } = 0.8f;

    /// <summary>The torque that turns it back onto its wheels in the air as soon as the pedals are let go.</summary>
    public float Settling { get; set; } = 32;

    public float ReverseSpeedScalar { get; set; } = 0.85f;

    /// <summary>How high the shells stand on their wheels.</summary>
    public float SpawnHeight { get; set; } = 1;

    /// <summary>From the ground to the tips of the mascot's ears.</summary>
    public float Height => SpawnHeight + Antenna.Foot.Y + Antenna.Height + MascotToy.k_tallest;

    /// <summary>In seconds.</summary>
    public float MaxFuel { get; set; } = 50;
    public float CoinColliderRadius { get; set; } = 8;
    public float CityFrictionScale { get; set; } = 1;
    public float CanyonFrictionScale { get; set; } = 0.95f;
    public float ForestFrictionScale { get; set; } = 0.9f;

    public CoinColours Coin { get; set; } = CoinColours.Default;
    public ObstacleForces Obstacles { get; set; } = new();

    /// <summary>The bars of each part. One that is missing is reckoned from the handling.</summary>
    public Dictionary<UpgradeLibrary.UpgradePart, BarRange> Bars { get; set; } = [];

    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("vehicles").Select(path => path["vehicles/".Length..]);

    public static VehicleData? Find(World world, string name) => world.Resources.Find<VehicleData>($"vehicles/{name}");
}

/// <summary>One of the two shells; the other is the same.</summary>
public sealed record ShellData(Vector2[] Outline)
{
    public float Mass { get; set; } = 1;
    public float Friction { get; set; } = 0.3f;

    /// <summary>Without it a vehicle coasts for ever.</summary>
    public float Damping { get; set; } = 0.05f;

    /// <summary>Lets a tumble come to an end.</summary>
    public float AngularDamping { get; set; } = 0.4f;

    /// <summary>How far one half can stand above the other, which leans the body.</summary>
    public float Lean { get; set; } = 0.3f;

    /// <summary>The force that it takes. Without any, a tumble would throw the halves apart.</summary>
    public float LeanFriction { get; set; } = 2;

    /// <summary>How heavily it falls. Below 1 it floats. The faster a vehicle is, the heavier, or it flies beyond every landing.</summary>
    public float GravityShare { get; set; } = 1;

    /// <summary>
    /// Little wheels behind one that rears up, which keep it from falling on its back and don't count as its body. The outline reaches far
    /// into the body: a thin one would sink into the ground in hard landings.
    /// </summary>
    public Vector2[]? WheelieBar { get; init; }

    /// <summary>How much of its weight an awning carries on the way down: it floats to the ground, and yet flies no further.</summary>
    public float AwningShare { get; init; }
}

/// <summary>The mount is where the wheel hangs in the air. On the ground, the vehicle's weight presses the spring.</summary>
public sealed record AxleData(Vector2 Mount, float WheelRadius)
{
    /// <summary>Slows its wheels when there is no gas, so the vehicle doesn't roll for ever.</summary>
    public float Drag { get; set; } = 0.5f;

    /// <summary>A model of its own; otherwise the vehicle's.</summary>
    public string? Wheel { get; init; }
}

/// <summary>A springy rod with the mascot on top.</summary>
public sealed record AntennaData(Vector2 Foot)
{
    /// <summary>From the foot to the mascot's feet.</summary>
    public float Height { get; set; } = 1.26f;

    /// <summary>With the mascot.</summary>
    public float Mass { get; set; } = 0.08f;

    /// <summary>Wobbles a second.</summary>
    public float Frequency { get; set; } = 1.15f;
    public float Damping { get; set; } = 0.03f;

    /// <summary>To either side, in degrees.</summary>
    public float MostLean { get; set; } = 45;

    /// <summary>Forwards, where the mascot would sink into the bodywork. None: as far as backwards.</summary>
    public float? MostLeanAhead { get; init; }

    /// <summary>What the foot may feel when the mascot touches something.</summary>
    public float BreakForce { get; set; } = 2;
}
