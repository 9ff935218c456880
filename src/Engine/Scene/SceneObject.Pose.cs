// Where an object is: its place in the parent's space is kept, its place in the world is worked out when it is asked for.
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class SceneObject
{
    private Pose m_localPose = Pose.Identity;
    private Pose m_pose;
    private bool m_isPoseKnown;

    public Pose LocalPose
    {
        get => m_localPose;
        set
        {
            m_localPose = value;
            ForgetPose();
        }
    }

    public Pose Pose
    {
        get
        {
            if (m_isPoseKnown) return m_pose;
            m_isPoseKnown = true;
            return m_pose = Parent == null ? m_localPose : m_localPose.From(Parent.Pose);
        }
        set => LocalPose = Parent == null ? value : value.SeenFrom(Parent.Pose);
    }

    public Vector3 Position
    {
        get => Pose.Position;
        set => Pose = Pose with { Position = value };
    }

    public Vector3 LocalPosition
    {
        get => m_localPose.Position;
        set => LocalPose = m_localPose with { Position = value };
    }

    public Quaternion LocalRotation
    {
        get => m_localPose.Rotation;
        set => LocalPose = m_localPose with { Rotation = value };
    }

    public Vector3 LocalScale
    {
        get => m_localPose.Scale;
        set => LocalPose = m_localPose with { Scale = value };
    }

    /// <summary>The last frame in which it was put elsewhere instead of moving there.</summary>
    internal long JumpedIn { get; private set; } = -1;

    /// <summary>Grows whenever it or something above it is moved, if its pose has been asked for since the last time.</summary>
    internal int Moves { get; private set; }

    /// <summary>The view that shows this object, while it rests until the object moves.</summary>
    internal ModelView? Sleeper { get; set; }

    /// <summary>The body that moves this object, while it sleeps.</summary>
    internal Body? SleepingBody { get; set; }

    /// <summary>After a short jump (a reset, a cut of the camera): no picture shows it on the way.</summary>
    public void Jump()
    {
        JumpedIn = World.Time.Frame;
        foreach (var child in ChildList) child.Jump();
    }

    // Below an unknown pose all are unknown already.
    private void ForgetPose()
    {
        if (!m_isPoseKnown) return;
        m_isPoseKnown = false;
        Moves++;
        Sleeper?.Rouse();
        SleepingBody?.Rouse();
        foreach (var child in CollectionsMarshal.AsSpan(ChildList)) child.ForgetPose();
    }
}
