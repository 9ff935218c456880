using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    /// <summary>Two wheels: the right one hangs on the near shell, the left one on the far shell.</summary>
    public sealed class Axle
    {
        /// <summary>The visible bar between the wheels.</summary>
        internal SceneObject? m_axleTransform;
        internal readonly AxleWheel m_left = new(), m_right = new();

        /// <summary>Both, the left one first.</summary>
        internal readonly AxleWheel[] m_sides;

        /// <summary>Its wheels get no drive and hardly move. Set in a template; a reset mends it.</summary>
        internal bool m_broken;
        internal float m_wheelRadius = 0.5f;

        public Axle() => m_sides = [m_left, m_right];

        public bool IsGrounded => m_left.IsGrounded || m_right.IsGrounded;

        /// <summary>How far ahead of the shells' middle it is.</summary>
        internal float Mount => m_right.m_wheelJoint?.Anchor.X ?? 0;

        /// <summary>When the joint holds one of its wheels, that wheel knows it from now on.</summary>
        internal void Take(WheelJoint joint)
        {
            foreach (var side in m_sides)
            {
                if (side.m_wheelCollider != joint.Connected!.Owner) continue;
                side.m_wheelJoint = joint;
                side.m_groundDetector = side.m_wheelCollider.GetOrAdd<GroundDetector>();
                side.m_groundDetector.IsWheel = true;
                side.m_circle = side.m_wheelCollider.Get<CircleCollider>();
                if (side.m_circle != null) m_wheelRadius = side.m_circle.Radius;
            }
        }

        internal void Mend()
        {
            m_broken = false;
            foreach (var side in m_sides)
                if (side.m_circle != null) side.m_circle.Radius = m_wheelRadius;
        }
    }

    public sealed class AxleWheel
    {
        /// <summary>What the player sees of the wheel.</summary>
        internal SceneObject? m_wheel;
        internal WheelHubController? m_hub;
        internal Vector3 m_wheelStartPos;
        internal Quaternion m_wheelStartRotation = Quaternion.Identity;

        /// <summary>How far the visible wheel has turned, and the wheel's body when it did.</summary>
        internal float m_shownAngle, m_lastAngle;

        /// <summary>The wheel's body.</summary>
        internal SceneObject m_wheelCollider = null!;
        internal WheelJoint? m_wheelJoint;

        /// <summary>Taut where the spring ends.</summary>
        internal RopeJoint? m_stop;
        internal CircleCollider? m_circle;
        internal GroundDetector? m_groundDetector;

        /// <summary>Seconds since it last touched the ground.</summary>
        internal float m_airTime;

        /// <summary>0 shows no slip, 1 the plain effect, 2 the full one.</summary>
        internal int m_wheelParticleQuality = 2;

        public bool IsGrounded => m_groundDetector is { IsGrounded: true };
    }
}
