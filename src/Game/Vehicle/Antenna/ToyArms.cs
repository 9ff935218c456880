using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The arms of a mascot on a stage. They bend like rubber, so only the places of its hands matter.</summary>
internal sealed class ToyArms : Component
{
    /// <summary>Places of a right hand. The left one is where a mirror shows it.</summary>
    public static readonly Vector3 Down = new(0.58f, 0.14f, -0.16f), Up = new(0.6f, 1, -0.2f), BeforeEyes = new(0.16f, 1.09f, -0.5f), OnCheeks = new(0.42f, 0.84f, -0.26f);

    private const float k_length = 0.5f;

    private static readonly Vector3 s_holding = new(0.42f, 1.14f, -0.2f), s_shoulder = new(0.22f, 0.49f, -0.02f), s_elbow = new(0.8f, -0.5f, -0.3f);

    private readonly SceneObject[] m_arms = new SceneObject[2];     // the left one first
    private int m_holding = -1;

    public static ToyArms AddTo(SceneObject toy, string model)
    {
        var arms = toy.Add<ToyArms>();
        for (int i = 0; i < 2; i++) arms.m_arms[i] = VehicleModel.AddPart(toy, "Arm", model, default, 1);
        return arms;
    }

    /// <summary>From now on, this hand holds something up, whatever the other one does.</summary>
    public void Give(string thing, bool toLeft)
    {
        m_holding = toLeft ? 0 : 1;
        VehicleModel.AddPart(m_arms[m_holding], "Held", thing, new Vector3(0, 0, k_length), 0.85f, isInside: true);
    }

    public void Reach(Vector3 left, Vector3 right)
    {
        for (int i = 0; i < 2; i++)
        {
            Vector3 side = new(2 * i - 1, 1, 1), way = (i == m_holding ? s_holding : i == 0 ? left : right) - s_shoulder;
            m_arms[i].LocalPose = new Pose(side * s_shoulder, Pose.Facing(side * way, -side * s_elbow), new Vector3(way.Length() / k_length));
        }
    }
}
