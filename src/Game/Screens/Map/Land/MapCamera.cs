using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Looks at one world at a time, from high above its road, and glides from one to the next.</summary>
internal sealed class MapCamera : Component
{
    private const float k_fieldOfView = 36, k_glide = 0.28f, k_aside = 0.22f, k_mostAside = 8;

    private static readonly Vector3 s_eye = new(0, 26, -62), s_ahead = new(0, -MathF.Tan(float.DegreesToRadians(10.7f)), 1);

    /// <summary>What lies behind the road is out of focus, as in a photo of a toy.</summary>
    private static readonly Blur s_behind = new(Start: 42, End: 66, Size: 2.2f);

    private Camera m_lens = null!;
    private float m_place, m_speed;

    /// <summary>The camera's x, where 0 is the middle of the first world. Worlds are <see cref="MapRoad.WorldWidth"/> apart.</summary>
    public float Place => m_place;

    public float Target { get; private set; }

    public static MapCamera AddTo(SceneObject land) => land.World.Create("Camera", camera =>
    {
        var lens = camera.Add<Camera>();
        lens.Order = 1;
        lens.Near = 2;
        lens.HasSmoothEdges = lens.HasOutlines = true;
        lens.Blur = s_behind;
        camera.Add<MapCamera>();
    }, land).Require<MapCamera>();

    /// <summary>
    /// The place for looking at a world. It is moved a little towards the selected stage, so that even the longest
    /// vehicle has room beside the first stage.
    /// </summary>
    public static float PlaceFor(int world, float chosen)
    {
        float middle = world * MapRoad.WorldWidth;
        return middle + Math.Clamp((chosen - middle) * k_aside, -k_mostAside, k_mostAside);
    }

    public void LookAt(int world, float chosen, bool atOnce)
    {
        Target = PlaceFor(world, chosen);
        if (atOnce) Jump();
    }

    /// <summary>Moves the land as the player drags.</summary>
    public void Push(float way) => Target = m_place = m_place + way;

    protected override void OnCreated() => m_lens = Owner.Require<Camera>();

    protected override void OnAfterFrame()
    {
        m_place = Damping.Step(m_place, Target, ref m_speed, k_glide, Time.RealDelta);
        Look();
    }

    private void Jump()
    {
        m_place = Target;
        m_speed = 0;
        Look();
        Owner.Jump();
    }

    private void Look()
    {
        var eye = s_eye + m_place * Vector3.UnitX;
        Owner.LocalPose = Pose.Looking(eye, eye + s_ahead);
        m_lens.KeepWidth(k_fieldOfView);
    }
}
