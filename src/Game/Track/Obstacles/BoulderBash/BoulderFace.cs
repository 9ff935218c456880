using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The face of a boulder. It sleeps until a vehicle touches or rolls it, and looks dizzy afterwards. However the boulder rolls, players see the whole face.
/// </summary>
internal sealed class BoulderFace : Component
{
    private const float k_rolling = 20, k_still = 4;        // degrees a second
    private const float k_fright = 0.8f;                    // seconds

    internal Faces m_faces = null!;

    private Body m_rigidBody = null!;
    private bool m_wasWoken;
    private double m_lastTouch;

    protected override void OnCreated() => m_rigidBody = Owner.Require<Body>();

    protected override void OnEnabled()
    {
        m_wasWoken = false;
        m_lastTouch = double.NegativeInfinity;
        m_faces.Show(m_faces.Asleep);
    }

    protected override void OnFrame()
    {
        float speed = MathF.Abs(m_rigidBody.AngularVelocity);
        bool isAwake = speed > k_rolling || Time.Now < m_lastTouch + k_fright;
        if (isAwake) m_faces.Show(m_faces.Awake);
        else if (m_wasWoken && speed < k_still) m_faces.Show(m_faces.Dizzy);
        m_wasWoken |= isAwake;
        m_faces.Turn(Quaternion.Inverse(Owner.Pose.Rotation));
    }

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Owner.Tag == Tags.k_truckCollider) m_lastTouch = Time.Now;
    }
}
