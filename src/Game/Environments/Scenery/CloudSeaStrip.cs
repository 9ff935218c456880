using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Single clouds, half sunk in the surface of clouds. There is one in each stretch without land.</summary>
internal sealed class CloudSeaStrip(SceneObject parent, Country country, CloudSeaStrip.CloudData data) : SceneryStrip(data.Far, data.Spacing)
{
    private const float k_room = 0.9f;          // the distance to the walls of a ravine, for a cloud of size 1
    private const float k_deepest = 1;          // how deep a cloud may lie in the land

    private static readonly string[] s_models = Array.ConvertAll(["billow_a", "billow_b"], static name => $"models/{name}");

    private static readonly Vector3 s_shape = new(1.25f, 1.1f, 1.15f);

    // From near to far; the first lie along the front of the ground, where the surface would end in a straight line. At quality 0 only these and
    // the next are used, as the others cost too much when the processor draws.
    private static readonly CloudData[] s_fine =
    [
        new(-6.2f, -5.2f, 3.8f, -1.2f, -0.8f, 1.3f, 1.8f), new(1, 7, 5.5f, -1, -0.5f, 1.4f, 2),
        new(8, 13, 7, -0.8f, -0.2f, 1.8f, 2.7f), new(14, 20, 8, -0.7f, 0, 2.2f, 3.3f), new(22, 32, 10, -0.8f, 0.2f, 2.8f, 4.2f),
        new(34, 48, 13, -1, 0.2f, 3.5f, 5.5f), new(50, 70, 17, -1.2f, 0.2f, 4.5f, 7), new(72, 96, 22, -1.5f, 0.2f, 5.5f, 8.5f),
    ];
    private static readonly CloudData[] s_coarse = [s_fine[0], s_fine[1] with { Spacing = 5 }];

    private readonly Pose[] m_pose = new Pose[1];
    private readonly SeededRandom m_random = new();

    public static IEnumerable<SceneryStrip> AllIn(SceneObject parent, Country country) =>
        (parent.World.Quality == 0 ? s_coarse : s_fine).Select(data => new CloudSeaStrip(parent, country, data));

    protected override SceneObject Make() => parent.World.Create("Cloud", cloud =>
    {
        var field = cloud.Add<PropField>();
        field.Look = Look.CloudSea;
        field.CastsShadow = false;
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_random.Begin((ulong)(long)(left + country.Landscape));
        float x = left + m_random.Between(0.2f, 0.8f) * data.Spacing, depth = m_random.Between(data.Near, data.Far);
        float height = country.WaterAt(x, depth) + m_random.Between(data.Lowest, data.Highest), size = m_random.Between(data.Smallest, data.Largest);
        m_pose[0] = new Pose(new Vector3(x, height, depth), Quaternion.Identity, size * s_shape);
        bool isFree = depth < Country.k_edge ? country.WallFrom(x) > size * k_room : country.HeightAt(x, depth) < height - k_deepest;
        var field = piece.Require<PropField>();
        field.Model = m_random.Pick(s_models);
        field.Place(isFree ? m_pose : []);
    }

    /// <param name="Spacing">The distance from one cloud to the next along the track.</param>
    /// <param name="Lowest">The least height above the water that would be there.</param>
    internal sealed record CloudData(float Near, float Far, float Spacing, float Lowest, float Highest, float Smallest, float Largest);
}
