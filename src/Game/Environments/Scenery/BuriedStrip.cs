using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Stones and finds of one kind that look out of the front of the ground, where long climbs show how deep it is.</summary>
public sealed class BuriedStrip(SceneObject parent, Country country, BuriedData data, int seed) : SceneryStrip(k_front, k_width)
{
    private const float k_front = -6.42f, k_width = 60, k_mostTurn = 50;

    private readonly List<Pose> m_poses = [];
    private readonly SeededRandom m_random = new();

    protected override SceneObject Make() => parent.World.Create(data.Model, piece =>
    {
        var field = piece.Add<PropField>();
        (field.Model, field.Look, field.CastsShadow) = ($"models/{data.Model}", Look.Terrain with { Grain = 0.5f }, false);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + 500 + seed));
        m_poses.Clear();
        for (float x = left + m_random.Share() * data.Spacing; x < left + k_width; x += data.Spacing * m_random.Between(0.5f, 1.5f)) Bury(x);
        piece.Require<PropField>().Place(m_poses);
    }

    private void Bury(float x)
    {
        float depth = m_random.Between(data.Shallowest, data.Deepest), turn = m_random.Between(-k_mostTurn, k_mostTurn);
        float size = m_random.Between(data.Smallest, data.Largest);
        if (country.HasFront(x))
            m_poses.Add(new Pose(new Vector3(x, country.HeightOfTrack(x) - depth, k_front), Pose.Turn(turn), new Vector3(size)));
    }
}
