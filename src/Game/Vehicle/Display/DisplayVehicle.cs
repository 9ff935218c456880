using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A vehicle to look at: it stands on its wheels wherever its object is put, the origin on the floor, and gives way on its springs to
/// whatever happens to it. During a pause too.
/// </summary>
public sealed class DisplayVehicle : Component
{
    private const float k_gravity = 24, k_springLoss = 5.5f, k_rockFrequency = 11, k_rockLoss = 3.2f;
    private const float k_squat = 0.008f, k_mostSquat = 0.35f;                     // radians for each unit of acceleration
    private const float k_deepest = 0.55f;              // share of the springs' travel
    private const int k_steps = 8;

    private SceneObject m_shell = null!;
    private VehicleData m_data = null!;
    private VehicleModel m_model = null!;
    private Vector3? m_place;
    private float m_height, m_speed, m_droop;
    private float m_rock, m_rockSpeed, m_lean, m_leanSpeed;
    private float m_ahead, m_aheadSpeed;

    public Honours Honours
    {
        get;
        set
        {
            field = value;
            value.PutOn(Owner);
        }
    }

    /// <summary>Another coat, for a vehicle that isn't supercharged.</summary>
    public Color Paint
    {
        set => VehiclePaint.Renew(Owner, value);
    }

    internal VehicleModel Model => m_model;

    /// <summary>The mascot's feet while nothing moves, in this vehicle's space.</summary>
    internal Vector3 MascotAtRest => AntennaFoot + m_data.Antenna.Height * Vector3.UnitY;

    internal Vector3 AntennaFoot => new(m_data.Antenna.Foot.X, m_data.SpawnHeight + m_data.Antenna.Foot.Y, m_data.Art.AntennaDepth);

    /// <summary>To be called by the builder of its object.</summary>
    public static DisplayVehicle AddTo(SceneObject owner, VehicleData data, bool hasMascot = true)
    {
        var vehicle = owner.Add<DisplayVehicle>();
        vehicle.m_data = data;
        vehicle.m_shell = owner.World.Create("Shell", owner);
        vehicle.m_shell.LocalPosition = new Vector3(0, data.SpawnHeight, 0);
        vehicle.m_model = new VehicleModel(vehicle.m_shell, data);
        foreach (var axle in data.Axles) vehicle.m_model.AddAxle(axle);
        vehicle.m_model.AddChassis();
        if (hasMascot) AddMascot(vehicle.m_shell, vehicle.m_model, data);
        return vehicle;
    }

    /// <summary>Lets it fall from up here.</summary>
    public void Drop(float height)
    {
        m_height = height;
        m_speed = 0;
        PlaceParts();       // the next picture shows it up there already
    }

    /// <summary>A push from below, as if the player had stamped on the floor.</summary>
    public void Kick(float speed) => m_speed += speed;

    /// <summary>Lifts the nose, or lowers it: radians a second.</summary>
    public void Rock(float speed) => m_rockSpeed += speed;

    /// <summary>Pushes it to the side of the viewer or away: radians a second.</summary>
    public void Sway(float speed) => m_leanSpeed += speed;

    protected override void OnCreated()
    {
        // How far the wheels hang down when the vehicle is in the air.
        m_droop = m_data.SpawnHeight - m_data.Axles[0].WheelRadius + m_data.Axles[0].Mount.Y;
        m_droop = MathF.Max(-m_droop, 0.06f);
        VehicleModel.AddShadow(m_shell, m_data).Floor = Owner.Position.Y;
    }

    protected override void OnFrame()
    {
        float push = FindPush();
        for (int i = 0; i < k_steps; i++) Bounce(Time.RealDelta / k_steps, push);
        PlaceParts();
    }

    private static void AddMascot(SceneObject shell, VehicleModel model, VehicleData data)
    {
        var mascot = shell.Add<SwayingMascot>();
        mascot.Foot = new Vector3(data.Antenna.Foot, data.Art.AntennaDepth);
        mascot.Height = data.Antenna.Height;
        mascot.Poles = model.AddPoles(shell, Pose.At(mascot.Foot));
        mascot.Mascot = MascotToy.AddTo(shell, mascot.Foot);
    }

    /// <summary>It may be moved by hand: speeding up presses it on its rear wheels, braking on its front ones.</summary>
    private float FindPush()
    {
        var place = Owner.Position;
        float ahead = Vector3.Dot(place - (m_place ?? place), Vector3.Transform(Vector3.UnitX, Owner.Pose.Rotation));
        float speed = ahead / Time.RealDelta, push = (speed - m_aheadSpeed) / Time.RealDelta;
        m_place = place;
        m_aheadSpeed = speed;
        m_ahead += ahead;
        return Math.Clamp(push * k_squat, -k_mostSquat, k_mostSquat);
    }

    // In the air it falls. On the floor its springs carry it, the harder the more they are pressed.
    private void Bounce(float seconds, float push)
    {
        if (m_height > m_droop) m_speed -= k_gravity * seconds;
        else
        {
            float pressed = m_height / m_data.SuspensionTravel;
            m_speed -= (m_height * k_gravity / m_droop * (1 + 2 * pressed * pressed) + m_speed * k_springLoss) * seconds;
        }
        m_height += m_speed * seconds;
        // The bump stops swallow the rest of a hard landing, or it would be thrown up again as high as it fell from.
        float deepest = -k_deepest * m_data.SuspensionTravel;
        if (m_height < deepest)
        {
            m_height = deepest;
            m_speed = MathF.Max(m_speed, 0);
        }
        m_rockSpeed += ((push - m_rock) * k_rockFrequency * k_rockFrequency - m_rockSpeed * k_rockLoss) * seconds;
        m_rock += m_rockSpeed * seconds;
        m_leanSpeed -= (m_lean * k_rockFrequency * k_rockFrequency + m_leanSpeed * k_rockLoss) * seconds;
        m_lean += m_leanSpeed * seconds;
    }

    // The wheels stay on the floor whatever the body does, until it lifts them.
    private void PlaceParts()
    {
        m_shell.LocalPose = new Pose(new Vector3(0, m_data.SpawnHeight + m_height, 0),
            Pose.Turn(float.RadiansToDegrees(m_lean), 0, float.RadiansToDegrees(m_rock)), Vector3.One);
        for (int i = 0; i < m_model.Axles.Count; i++)
        {
            var axle = m_model.Axles[i];
            var data = m_data.Axles[i];
            float height = MathF.Max(data.WheelRadius, m_data.SpawnHeight + m_height + data.Mount.Y);
            axle.Bar.Pose = Pose.At(data.Mount.X, height).From(Owner.Pose);
            axle.Right.LocalRotation = axle.Left.LocalRotation = Pose.Turn(-float.RadiansToDegrees(m_ahead / data.WheelRadius));
        }
    }
}
