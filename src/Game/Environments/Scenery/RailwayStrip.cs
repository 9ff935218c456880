using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The bridge that trains run on. Where the land lies deeper, its legs are longer.</summary>
internal sealed class RailwayStrip(SceneObject parent, Country country, Railway railway) : SceneryStrip(railway.Data.Depth, railway.Data.Length * k_pieces)
{
    private const int k_pieces = 4;
    private const float k_rooted = 0.5f;        // so deep they stand in the ground

    private readonly Pose[] m_poses = new Pose[k_pieces];

    protected override SceneObject Make() => parent.World.Create("Railway", bridge =>
    {
        var field = bridge.Add<PropField>();
        (field.Model, field.Look, field.CastsShadow) = ($"models/{railway.Data.Piece}", Look.Terrain with { Grain = 0.5f }, false);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        for (int i = 0; i < k_pieces; i++) m_poses[i] = Span(left + i * railway.Data.Length);
        piece.Require<PropField>().Place(m_poses);
    }

    private Pose Span(float left)
    {
        var data = railway.Data;
        float from = railway.HeightAt(left), to = railway.HeightAt(left + data.Length), middle = left + data.Length / 2;
        float depth = (from + to) / 2 - country.HeightAt(middle, data.Depth) + k_rooted;
        return Pose.At(new Vector3(middle, (from + to) / 2, data.Depth), float.RadiansToDegrees(MathF.Atan2(to - from, data.Length)))
            with { Scale = new Vector3(1, MathF.Max(depth / data.Legs, 1), 1) };
    }
}
