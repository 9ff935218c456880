using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The bridge that trains run on. It rises and falls only with the track's longer slopes.</summary>
public sealed class RailwayStrip(SceneObject parent, Country country, RailwayData data) : SceneryStrip(data.Depth, data.Length * k_pieces)
{
    private const int k_pieces = 4;

    private readonly Pose[] m_poses = new Pose[k_pieces];

    protected override SceneObject Make() => parent.World.Create("Railway", railway =>
    {
        var field = railway.Add<PropField>();
        (field.Model, field.Look, field.CastsShadow) = ($"models/{data.Piece}", Look.Terrain with { Grain = 0.5f }, false);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        for (int i = 0; i < k_pieces; i++) m_poses[i] = Span(left + i * data.Length);
        piece.Require<PropField>().Place(m_poses);
    }

    private Pose Span(float left)
    {
        float from = country.PlainAt(left, data.Depth), to = country.PlainAt(left + data.Length, data.Depth);
        return Pose.At(
            new Vector3(left + data.Length / 2, (from + to) / 2 + data.Height, data.Depth), float.RadiansToDegrees(MathF.Atan2(to - from, data.Length)));
    }
}
