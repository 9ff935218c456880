using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows what belongs to the race behind the far lane. Spectators hop for joy when a vehicle comes.</summary>
public sealed class TracksideStrip(SceneObject parent, Country country, Trackside trackside, TracksideData[] kinds)
    : SceneryStrip(kinds.Max(static kind => kind.Depth), Trackside.k_stretch)
{
    private const float k_rope = 4;             // the length of its model

    private readonly string[] m_models = [.. kinds.SelectMany(static kind => (string?[])[.. kind.Models, kind.Rope]).OfType<string>().Distinct()];
    private readonly List<Pose> m_poses = [];

    protected override SceneObject Make() => parent.World.Create("Trackside", piece =>
    {
        foreach (string model in m_models)
        {
            var field = piece.World.Create(model, piece).Add<PropField>();
            field.Model = $"models/{model}";
            field.Look = Look.Terrain with { Grain = 0.3f };
        }
        piece.Add<Cheering>().m_strip = this;
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        var group = trackside.Find((int)MathF.Round(left / Trackside.k_stretch));
        piece.Require<Cheering>().m_group = group;
        Show(piece, group, joy: 0);
    }

    /// <param name="joy">From 0 to 1: how high spectators hop.</param>
    private void Show(SceneObject piece, Trackside.Group group, float joy)
    {
        for (int i = 0; i < m_models.Length; i++)
        {
            m_poses.Clear();
            if (group.Kind != null) Stand(group.Kind, group.Places, m_models[i], joy);
            piece.Children[i].SetActive(m_poses.Count > 0);
            if (m_poses.Count > 0) piece.Children[i].Require<PropField>().Place(m_poses);
        }
    }

    private void Stand(TracksideData kind, Vector3[] places, string model, float joy)
    {
        for (int i = 0; i < places.Length; i++)
        {
            if (kind.Models[i % kind.Models.Length] != model) continue;
            var place = places[i] + new Vector3(0, joy > 0 ? joy * kind.Hop * HopOf(i) : 0, 0);
            m_poses.Add(new Pose(place, kind.Leans ? SlopeAt(place.X) : Quaternion.Identity, new Vector3(kind.Scale)));
        }
        if (kind.Rope != model) return;
        for (int i = 1; i < places.Length; i++) m_poses.Add(Tie(places[i - 1], places[i], kind.Top * kind.Scale));
    }

    /// <summary>Each hops at its own pace.</summary>
    private float HopOf(int number)
    {
        float own = number * 0.618f % 1;
        return MathF.Abs(MathF.Sin(((float)(parent.World.Time.Now % 100) * (1.5f + 0.4f * own) + own) * MathF.PI));
    }

    private Quaternion SlopeAt(float x)
    {
        const float Reach = 0.8f;
        return Along(new Vector3(2 * Reach, country.HeightOfTrack(x + Reach) - country.HeightOfTrack(x - Reach), 0));
    }

    private static Pose Tie(Vector3 from, Vector3 to, float top) =>
        new(from + new Vector3(0, top, 0), Along(to - from), new Vector3(Vector3.Distance(from, to) / k_rope, 1, 1));

    private static Quaternion Along(Vector3 way) => Pose.Turn(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));

    private sealed class Cheering : Component
    {
        private const float k_near = 30, k_waking = 1.2f;       // units from the middle of the picture; seconds until all hop, or none

        internal TracksideStrip m_strip = null!;
        internal Trackside.Group m_group = null!;
        private float m_joy;

        protected override void OnFrame()
        {
            if (m_group.Kind is not { Hop: > 0 } || Camera.Main is not { } camera) return;
            bool isNear = MathF.Abs(m_group.Places[m_group.Places.Length / 2].X - camera.Owner.Position.X) < k_near;
            float before = m_joy;
            m_joy = Math.Clamp(m_joy + (isNear ? 1 : -1) * Time.Delta / k_waking, 0, 1);
            if (m_joy > 0 || before > 0) m_strip.Show(Owner, m_group, m_joy);
        }
    }
}
