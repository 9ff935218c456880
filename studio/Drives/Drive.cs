using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>A vehicle on a piece of ground, driven by a program.</summary>
internal sealed class Drive : IDisposable
{
    private const float k_groundFriction = 1;

    // In the repository, the content that is being edited, not the copy of the last build.
    public static WorldSetup Setup { get; } = new()
    {
        ContentFolder = Directory.Exists("content/vehicles") ? "content" : new WorldSetup().ContentFolder,
        Log = (kind, text) => { if (kind >= LogKind.Error) Console.Error.WriteLine(text); },
    };

    /// <param name="handling">None: as it is without upgrades.</param>
    /// <param name="prepare">Before anything is built from the content.</param>
    public Drive(string vehicle, Vector2[] ground, Handling? handling = null, Action<World>? prepare = null)
    {
        World = new World(Setup);
        prepare?.Invoke(World);
        VehicleTemplate.AddTo(World);
        World.Create("Ground", thing => thing.Add<EdgeCollider>().SetPoints(ground)).Require<EdgeCollider>().Friction = k_groundFriction;
        Truck = World.Create(World.Templates.Find($"{vehicle}Truck")!).Require<TruckController>();
        Truck.Owner.Name = TruckController.k_playerName;
        Truck.Apply(handling ?? VehicleData.Find(World, vehicle)!.Handling);
    }

    public static string[] Vehicles
    {
        get
        {
            using var world = new World(Setup);
            return [.. VehicleData.AllNames(world)];
        }
    }

    /// <summary>All of them, in the order in which players win them.</summary>
    public static string[] VehiclesInOrder
    {
        get
        {
            using var world = new World(Setup);
            return [.. world.Resources.Find<SetLibraryData>("sets")!.Sets.SelectMany(set => set.Vehicles).OrderBy(vehicle => vehicle.Id)
                .Select(vehicle => vehicle.Name)];
        }
    }

    /// <summary>Each stage is driven in its own set's vehicles. The first of them is the one in which players come there.</summary>
    public static string[] VehiclesOn(string stage)
    {
        using var world = new World(Setup);
        return [.. world.Resources.Find<SetLibraryData>("sets")!.Sets.First(set => set.Stages.Contains(stage)).Vehicles.Select(vehicle => vehicle.Name)];
    }

    public static string[] Stages
    {
        get
        {
            using var world = new World(Setup);
            return [.. StageInfo.AllNames(world)];
        }
    }

    /// <summary>The level that players' parts have when they come there.</summary>
    public static int PartsOn(string stage)
    {
        using var world = new World(Setup);
        return StageInfo.Read(world, stage).Data.MadeFor;
    }

    public static float LengthOf(string stage)
    {
        using var world = new World(Setup);
        return StageInfo.Read(world, stage).Data.Distance;
    }

    public static Vector2[] Flat => [new(-3000, 0), new(-7, 0), new(3000, 0)];

    public World World { get; }
    public TruckController Truck { get; }
    public float Speed => Truck.RigidBodyNear.Velocity.X;

    /// <summary>Free to drive, on its wheels when the height is that of the ground.</summary>
    public void Place(float x, float ground = 0)
    {
        Truck.ResetPosition(x, ground + Truck.m_spawnHeight, isReplay: false);
        Truck.RigidBodyNear.Motion = Truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
    }

    /// <summary>Runs until something is so; the answer is how many seconds it took, or none when it took too long.</summary>
    public float? Until(Func<bool> isSo, float atMost)
    {
        for (int frame = 0; frame < atMost / World.FrameSeconds; frame++)
        {
            if (isSo()) return frame * World.FrameSeconds;
            World.Frame();
        }
        return null;
    }

    /// <summary>The second at which it reaches this speed, between two frames if need be: vehicles differ by less than one.</summary>
    public float? UntilSpeed(float speed, float atMost, Action? watch = null)
    {
        float before = Speed;
        bool isSlower = before < speed;
        float? passed = Until(() =>
        {
            watch?.Invoke();
            if (Speed < speed != isSlower) return true;
            before = Speed;
            return false;
        }, atMost);
        return passed - World.FrameSeconds * (Speed - speed) / (Speed - before);
    }

    public void Run(float seconds) => Until(() => false, seconds);

    public void Dispose() => World.Dispose();
}
