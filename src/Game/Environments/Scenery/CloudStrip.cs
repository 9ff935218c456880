/*
 * Puts one cloud over each stretch of data.Spacing along the track: Make builds the object, and
 * Fill draws place and size from a random sequence seeded by the stretch, so refilling it gives
 * the same cloud.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The clouds in the sky. There is one in each stretch, so there are never two side by side, nor a long gap.</summary>
public sealed class CloudStrip(SceneObject parent, Country country, CloudData data) : SceneryStrip(data.Far, data.Spacing)
{
    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f, Lift = 1, Haze = 0.35f };

    private readonly Pose[] m_pose = new Pose[1];
    private readonly SeededRandom m_random = new();

    internal static SceneObject MakeCloud(SceneObject parent, Look look) => parent.World.Create("Cloud", cloud =>
    {
        var field = cloud.Add<PropField>();
        field.Model = "models/cloud";
        field.Look = look;
        field.CastsShadow = false;
    }, parent);

    protected override SceneObject Make() => MakeCloud(parent, s_look);

    protected override void Fill(SceneObject piece, float left)
    {
        // Going through long lets a negative sum wrap to a valid seed. Reordering the draws below
        // would change the clouds.
        m_random.Begin((ulong)(long)(left + country.Landscape));
        // Neighbours stay 0.4 to 1.6 spacings apart in x (0.8 to 1.2, or 0.2 to 1.8).
        float x = left + m_random.Between(0.2f, 0.8f) * data.Spacing, depth = m_random.Between(data.Near, data.Far);
        // Measured from the smoothed track height, so hills below don't lift the cloud.
        float height = country.PlainAt(x, depth) + m_random.Between(data.Lowest, data.Highest);
        m_pose[0] = new Pose(new Vector3(x, height, depth), Quaternion.Identity, new Vector3(m_random.Between(data.Smallest, data.Largest)));
        piece.Require<PropField>().Place(m_pose);
    }
}
