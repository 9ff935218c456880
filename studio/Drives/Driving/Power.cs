using Engine;

namespace BobbleRally.Studio;

/// <summary>How a vehicle's speed changes on level ground, by speed and pedal: felt out once, before the race.</summary>
internal sealed class Power
{
    private const int k_fastest = 30, k_start = 5;

    private readonly float[,] m_gains = new float[3, k_fastest + 1];
    private readonly int[,] m_counts = new int[3, k_fastest + 1];
    private readonly float m_fall, m_awning;

    /// <param name="handling">None: as it is without upgrades.</param>
    public Power(string vehicle, Handling? handling = null)
    {
        using var world = new World(Drive.Setup);
        using var visit = world.Enter();
        VehicleTemplate.AddTo(world);
        world.Create("Ground").Add<EdgeCollider>().SetPoints(new(-100, 0), new(-7, 0), new(3000, 0));
        var truck = world.Create(world.Templates.Find($"{vehicle}Truck")!).Require<TruckController>();
        truck.Apply(handling ?? VehicleData.Find(world, vehicle)!.Handling);
        truck.ResetPosition(k_start, truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        Feel(truck, Pedal.None, 1);
        Feel(truck, Pedal.Gas, 15);
        Feel(truck, Pedal.None, 25);
        Feel(truck, Pedal.Gas, 15);
        Feel(truck, Pedal.Brake, 4);
        foreach (var pedal in Enum.GetValues<Pedal>()) Complete((int)pedal);
        (Turn, m_fall) = FeelAir(truck);
        var shell = VehicleData.Find(world, vehicle)!.Shell;
        m_awning = -world.Physics.Gravity.Y * shell.AwningShare * 2 * shell.Mass / truck.AllRigidbodies.Sum(body => body.Mass);
    }

    /// <summary>How quickly a pedal that is pressed in the air begins to turn it, in degrees a second, each second.</summary>
    public float Turn { get; }

    /// <summary>What it weighs on the ground and on the way up, as metres a second, each second.</summary>
    public float Weight => m_fall + m_awning;

    /// <summary>How quickly a flying one falls, by its speed upwards: slower under a wing, and an awning fills only on the way down.</summary>
    public float Fall(float rise) => rise < 0 ? m_fall : Weight;

    /// <summary>In metres a second, each second.</summary>
    public float Gain(Pedal pedal, float speed)
    {
        float place = Math.Clamp(speed, 0, k_fastest - 0.01f);
        int below = (int)place;
        return Exact.Lerp(m_gains[(int)pedal, below], m_gains[(int)pedal, below + 1], place - below);
    }

    private void Feel(TruckController truck, Pedal pedal, float seconds)
    {
        for (float time = 0; time < seconds; time += World.FrameSeconds)
        {
            truck.Press(pedal);
            float before = truck.RigidBodyNear.Velocity.X;
            truck.World.Frame();
            int place = Math.Clamp((int)MathF.Round(before), 0, k_fastest);
            m_gains[(int)pedal, place] += (truck.RigidBodyNear.Velocity.X - before) / World.FrameSeconds;
            m_counts[(int)pedal, place]++;
        }
    }

    private static (float Turn, float Fall) FeelAir(TruckController truck)
    {
        const float High = 100, Short = 0.2f;
        const int UntilItHangsStill = 30;       // frames
        truck.RightInput = false;
        truck.LeftInput = false;
        truck.ResetPosition(k_start, High, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        for (int i = 0; i < UntilItHangsStill; i++) truck.World.Frame();
        var body = truck.RigidBodyNear;
        float spin = body.AngularVelocity, speed = body.Velocity.Y;
        truck.RightInput = true;
        float time = 0;
        for (; time < Short; time += World.FrameSeconds) truck.World.Frame();
        return ((body.AngularVelocity - spin) / time, (speed - body.Velocity.Y) / time);
    }

    /// <summary>What it never reached goes on as at the fastest speed that it did.</summary>
    private void Complete(int pedal)
    {
        for (int i = 0; i <= k_fastest; i++)
            m_gains[pedal, i] = m_counts[pedal, i] > 0 ? m_gains[pedal, i] / m_counts[pedal, i] : i > 0 ? m_gains[pedal, i - 1] : 0;
    }
}
