/*
 * Fills pieces of roadside, each 24 units long, with the props and spectators that the track data
 * places there. Make builds a piece with one child per model, and Fill poses those children for
 * the piece's position. From then on the piece's Spectators component calls Show again for the
 * hopping models while its Cheer says that they move.
 */
using Engine;

namespace BobbleRally;

/// <summary>Shows what belongs to the race behind the far lane. Spectators hop for joy when a vehicle comes.</summary>
public sealed class TracksideStrip(SceneObject parent, Trackside trackside, TracksideData[] kinds)
    : SceneryStrip(kinds.Max(static kind => kind.Depth), k_width)
{
    private const float k_width = 24;
    private const int k_mostAlike = 8;          // on one piece

    /// <summary>Those who watch are toys like the vehicles, and as bright under trees and at night.</summary>
    private static readonly Look s_toy = Look.Toy with { Lift = 0.35f }, s_thing = Look.Terrain with { Grain = 0.3f };

    /// <summary>Those that hop come first.</summary>
    private readonly string[] m_models =
        [.. kinds.OrderByDescending(static kind => kind.Hop).SelectMany(static kind => (string?[])[.. kind.Models, kind.Rope]).OfType<string>().Distinct()];

    /// <summary>
    /// The end of the range that OnFrame poses again, which is why m_models is sorted by Hop.
    /// </summary>
    private readonly int m_spectators = kinds.Where(static kind => kind.Hop > 0).SelectMany(static kind => kind.Models).Distinct().Count();
    private readonly HashSet<string?> m_ropes = [.. kinds.Select(static kind => kind.Rope)];
    private readonly HashSet<string> m_toys =
        [.. kinds.Where(static kind => kind.Hop > 0 || kind.HasGuests || kind.Stands == TracksidePlace.Crest).SelectMany(static kind => kind.Models)];
    private readonly List<Pose> m_poses = new(k_mostAlike);

    protected override SceneObject Make() => parent.World.Create("Trackside", piece =>
    {
        // Children are created in the order of m_models, and Show finds them by that same index.
        for (int i = 0; i < m_models.Length; i++)
        {
            var field = piece.World.Create(m_models[i], piece).Add<PropField>();
            field.Model = $"models/{m_models[i]}";
            field.Look = m_toys.Contains(m_models[i]) ? s_toy : s_thing;
            field.CastsShadow = !m_ropes.Contains(m_models[i]);        // on the road it would be a row of dots
            field.MakeRoom(k_mostAlike);
        }
        piece.Add<Spectators>().m_strip = this;
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        var spectators = piece.Require<Spectators>();
        // The position and the rested cheer have to be set before Show, which takes the hopping
        // poses from the cheer.
        spectators.m_left = left;
        spectators.m_cheer.Rest();
        for (int i = 0; i < m_models.Length; i++) Show(piece, i, left, spectators.m_cheer);
    }

    private void Show(SceneObject piece, int model, float left, Cheer cheer)
    {
        m_poses.Clear();
        int number = 0;
        foreach (ref readonly var thing in trackside.Between(left, left + k_width))
        {
            // Counts things of other models too, so a thing keeps its number whichever model is
            // being shown. The third from the left is 3 even if it is the first of its model.
            number++;
            if (thing.Model == m_models[model]) m_poses.Add(thing.Hop > 0 ? cheer.Move(thing.Place, number, thing.Hop) : thing.Place);
        }
        piece.Children[model].SetActive(m_poses.Count > 0);
        if (m_poses.Count > 0) piece.Children[model].Require<PropField>().Place(m_poses);
    }

    private sealed class Spectators : Component
    {
        private const float k_near = 30;        // units from the middle of the picture

        internal readonly Cheer m_cheer = new();
        internal TracksideStrip m_strip = null!;
        internal float m_left;

        protected override void OnFrame()
        {
            if (Camera.Main is not { } camera) return;
            // Measured from the middle of the piece: with m_left at 100, that is 112, so a camera
            // between 82 and 142 is near.
            bool isNear = MathF.Abs(m_left + k_width / 2 - camera.Owner.Position.X) < k_near;
            if (!m_cheer.GoOn(isNear, Time)) return;
            for (int i = 0; i < m_strip.m_spectators; i++)
                if (Owner.Children[i].IsActive) m_strip.Show(Owner, i, m_left, m_cheer);
        }
    }
}
