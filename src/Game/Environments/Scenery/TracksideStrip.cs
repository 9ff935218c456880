using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows what belongs to the race behind the far lane.</summary>
public sealed class TracksideStrip(SceneObject parent, Country country, Trackside trackside, TracksideData[] kinds)
    : SceneryStrip(kinds.Max(static kind => kind.Depth), Trackside.k_stretch)
{
    private const float k_rope = 4;             // the length of its model

    private readonly string[] m_models = [.. kinds.SelectMany(static kind => kind.Models.Append(kind.Rope)).OfType<string>().Distinct()];
    private readonly List<Pose> m_poses = [];

    protected override SceneObject Make() => parent.World.Create("Trackside", piece =>
    {
        foreach (string model in m_models)
        {
            var field = piece.World.Create(model, piece).Add<PropField>();
            field.Model = $"models/{model}";
            field.Look = Look.Terrain with { Grain = 0.3f };
        }
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        var (kind, places) = trackside.Find((int)MathF.Round(left / Trackside.k_stretch));
        for (int i = 0; i < m_models.Length; i++)
        {
            m_poses.Clear();
            if (kind != null) Stand(kind, places, m_models[i]);
            piece.Children[i].SetActive(m_poses.Count > 0);
            if (m_poses.Count > 0) piece.Children[i].Require<PropField>().Place(m_poses);
        }
    }

    private void Stand(TracksideData kind, Vector3[] places, string model)
    {
        for (int i = 0; i < places.Length; i++)
            if (kind.Models[i % kind.Models.Length] == model) m_poses.Add(new Pose(places[i], kind.Leans ? SlopeAt(places[i]) : Quaternion.Identity, new Vector3(kind.Scale)));
        if (kind.Rope != model) return;
        for (int i = 1; i < places.Length; i++) m_poses.Add(Tie(places[i - 1], places[i], kind.Top * kind.Scale));
    }

    private Quaternion SlopeAt(Vector3 place)
    {
        const float Reach = 0.8f;
        return Along(new Vector3(2 * Reach, country.HeightOfTrack(place.X + Reach) - country.HeightOfTrack(place.X - Reach), 0));
    }

    private static Pose Tie(Vector3 from, Vector3 to, float top) =>
        new(from + new Vector3(0, top, 0), Along(to - from), new Vector3(Vector3.Distance(from, to) / k_rope, 1, 1));

    private static Quaternion Along(Vector3 way) => Pose.Turn(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
}
