using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets the mascot of a vehicle on show sway on its antenna to all sides, with every move of the vehicle and a little by
/// itself. It looks at the viewer.
/// </summary>
[Order(1)]
internal sealed class SwayingMascot : Component
{
    private const float k_leanAtFoot = 0.6f, k_leanAtTop = 1.4f;
    private const float k_frequency = 9.4f, k_damping = 1.1f, k_mostPush = 60, k_mostLean = 0.75f;     // radians and seconds
    private const float k_idleLean = 0.035f, k_glanceSeconds = 0.35f;
    private const int k_steps = 4;

    private Vector3 m_lean, m_speed, m_foot, m_footSpeed;
    private float m_glance, m_glanceSpeed, m_poleLength;
    private bool m_hasMoved;

    /// <summary>In world space: how high the floor is below a vehicle that may turn over.</summary>
    public float Floor { get; set; }

    /// <summary>For a picture: it looks into this at once. None: at whoever sees the world.</summary>
    public Camera? Viewer { get; set; }

    /// <summary>In the owner's space.</summary>
    public Vector3 Foot { get; set; }

    public SceneObject[] Poles { get; set; } = [];
    public SceneObject Mascot { get; set; } = null!;

    /// <summary>From the foot to the mascot's feet.</summary>
    public float Height { get; set; }

    protected override void OnCreated() => m_poleLength = Height / Poles.Length;

    protected override void OnDisabled() => m_hasMoved = false;

    protected override void OnAfterFrame()
    {
        var foot = Owner.Pose.ToWorld(Foot);
        Sway(FindPush(foot));
        Bend(foot);
    }

    /// <summary>What the mascot feels when the foot below it speeds up or stops.</summary>
    private Vector3 FindPush(Vector3 foot)
    {
        if (!m_hasMoved)
        {
            m_foot = foot;
            m_footSpeed = Vector3.Zero;
            m_hasMoved = true;
        }
        var speed = (foot - m_foot) / Time.RealDelta;
        var push = (m_footSpeed - speed) / Time.RealDelta;
        m_foot = foot;
        m_footSpeed = speed;
        float strength = push.Length();
        return strength > k_mostPush ? push * (k_mostPush / strength) : push;
    }

    private void Sway(Vector3 push)
    {
        float seconds = Time.RealDelta / k_steps, time = (float)(Time.RealNow % 1000);
        var rest = new Vector3(MathF.Sin(time * 1.9f), 0, MathF.Sin(time * 1.3f)) * k_idleLean;
        for (int i = 0; i < k_steps; i++)
        {
            m_speed += ((rest - m_lean) * (k_frequency * k_frequency) - m_speed * k_damping + push / Height) * seconds;
            m_lean += m_speed * seconds;
        }
        m_lean.Y = 0;
        float lean = m_lean.Length();
        if (lean > k_mostLean)
        {
            m_lean *= (k_mostLean / lean);
            m_speed *= 0.5f;
        }
    }

    private void Bend(Vector3 place)
    {
        var upright = Owner.Pose.Rotation;
        float over = MathF.Max(-Vector3.Transform(Vector3.UnitY, upright).Y, 0);
        if (over > 0) upright = Quaternion.Slerp(upright, LieDown(place), over);
        for (int i = 0; i < Poles.Length; i++)
        {
            float share = Poles.Length == 1 ? 1 : float.Lerp(k_leanAtFoot, k_leanAtTop, i / (Poles.Length - 1f));
            Poles[i].Pose = Poles[i].Pose with { Position = place, Rotation = Leaning(share * (1 - over)) * upright };
            place = Poles[i].Pose.ToWorld(new Vector3(0, m_poleLength, 0));
        }
        var glance = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Glance(place));
        Mascot.Pose = Mascot.Pose with { Position = place, Rotation = Leaning(k_leanAtTop * (1 - over)) * glance };
    }

    /// <summary>Below a vehicle on its roof, the antenna bends towards the viewer, and lets the mascot stand on the floor there.</summary>
    private Quaternion LieDown(Vector3 foot)
    {
        float length = Height * Owner.Pose.Scale.Y, drop = MathF.Asin(Math.Clamp((foot.Y - Floor) / length, 0, 1));
        return Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.PI / 2 - drop);
    }

    private Quaternion Leaning(float share)
    {
        float lean = m_lean.Length();
        return lean < 0.0001f ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Cross(Vector3.UnitY, m_lean) / lean, lean * share);
    }

    private float Glance(Vector3 place)
    {
        var way = ((Viewer ?? Camera.Main)?.Owner.Position ?? place - Vector3.UnitZ) - place;
        float wanted = MathF.Atan2(-way.Z, way.X);
        if (Viewer != null) return wanted;
        m_glance = wanted + MathF.IEEERemainder(m_glance - wanted, MathF.Tau);
        return m_glance = Damping.Step(m_glance, wanted, ref m_glanceSpeed, k_glanceSeconds, Time.RealDelta);
    }
}
