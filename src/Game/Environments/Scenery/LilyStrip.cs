using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Groups of leaves that lie on the rivers behind the track, near their banks.</summary>
internal sealed class LilyStrip(SceneObject parent, Country country, string model) : SceneryStrip(k_far, k_spacing)
{
    private const float k_near = 10, k_far = 36, k_spacing = 8;
    private const int k_tries = 24, k_most = 6;
    private const float k_shallowest = 0.7f, k_deepest = 3.4f;        // they root in the ground, so the middle of a river has none
    private const float k_smallest = 1.2f, k_largest = 2.2f;
    private const float k_above = 0.25f;        // the water is drawn a little higher than it is in some places

    private readonly List<Pose> m_poses = new(k_most);
    private readonly SeededRandom m_random = new();

    protected override SceneObject Make() => parent.World.Create("Lilies", lilies =>
    {
        var field = lilies.Add<PropField>();
        field.Model = $"models/{model}";
        field.Look = Look.Terrain with { Grain = 0.2f };
        field.CastsShadow = false;
        field.MakeRoom(k_most);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_random.Begin((ulong)(long)(left * 10 + country.Landscape));
        m_poses.Clear();
        for (int i = 0; i < k_tries && m_poses.Count < k_most; i++) Lay(left + m_random.Share() * k_spacing, m_random.Between(k_near, k_far));
        piece.Require<PropField>().Place(m_poses);
    }

    private void Lay(float x, float depth)
    {
        float surface = country.WaterAt(x, depth), size = m_random.Between(k_smallest, k_largest);
        if (surface - country.HeightAt(x, depth) is not (> k_shallowest and < k_deepest)) return;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_random.Between(-1, 1f));
        m_poses.Add(new Pose(new Vector3(x, surface + k_above, depth), turn, new Vector3(size)));
    }
}
