/*
 * Scatters the plants or stones of one GrowthData over pieces of land, each drawn by a single
 * PropField. Fill seeds the random numbers from the piece's place, proposes spots, and passes the
 * resulting poses to the field. Grow turns a spot into a pose if HasRoom accepts it and the ground
 * there is not under water. The list of poses is shared: Fill empties it, Grow adds to it, and
 * HasRoom reads it to keep plants apart.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Trees, bushes or stones of one kind. The same place always has the same ones.</summary>
public sealed class GrowthStrip(SceneObject parent, Country country, Landmarks[] landmarks, GrowthData data, int seed) : SceneryStrip(data.Far, k_width)
{
    private const float k_width = 40;
    private const float k_slimmer = 0.3f;       // how much a tree can be higher than wide, or the other way round
    private const float k_plainFrom = 17, k_plainShare = 0.42f;      // at quality 0, there are fewer of them beyond this distance

    /// <summary>Crowns keep their colour in the shade: nothing black stands behind the road.</summary>
    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f, Lift = 0.25f };

    /// <summary>On one piece, before those without room are left out.</summary>
    private readonly float m_usualCount = k_width * (data.Far - data.Near) * data.Density / 100
        * (parent.World.Quality == 0 && data.Near >= k_plainFrom ? k_plainShare : 1);

    /// <summary>
    /// The plain model is used only at quality 0, and only if the data names one.
    /// </summary>
    private readonly string m_model = $"models/{(parent.World.Quality == 0 ? data.PlainModel : null) ?? data.Model}";
    private readonly List<Pose> m_poses = [];
    private readonly List<Vector2> m_tops = [];
    private readonly SeededRandom m_random = new();
    private readonly LandSurface m_land = new(country, country.BandsAt(parent.World.Quality));
    /// <summary>
    /// Stays null without shade, so Place then gets no slopes.
    /// </summary>
    private readonly Func<Vector3, Vector2>? m_slopeAt = data.Shade > 0 ? place => SlopeAt(country, place) : null;

    protected override SceneObject Make() => parent.World.Create(data.Model, piece =>
    {
        var field = piece.Add<PropField>();
        field.Model = m_model;
        field.ShadowModel = data.ShadowModel == null ? null : $"models/{data.ShadowModel}";
        field.Shade = data.Shade;
        field.Variety = data.Variety;
        field.Look = s_look;
        field.MakeRoom((int)m_usualCount + 1);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_land.Begin();
        // The place is cut to whole units before it is multiplied, so kinds with different seeds
        // below 1000 get different numbers on the same piece: at 80 with seed 7, it is 80007.
        m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + seed));
        // The fraction becomes a chance: a usual count of 3.4 gives 4 plants in about 40% of the
        // pieces and 3 in the others, which keeps the average right.
        int count = (int)(m_usualCount + m_random.Share());
        m_poses.Clear();
        if (data.IsAlone)
        {
            // These stand exactly on the tops of the knolls, and come first, so that scattered
            // ones have to make way for them.
            country.FindKnolls(m_tops, left, left + k_width);
            foreach (var top in m_tops) Grow(top.X, top.Y);
        }
        Vector2 spot = default;
        for (int i = 0; i < count; i++)
        {
            // Only the first spot of a stand is random, and the others follow from it: after (0.5,
            // 0.5) comes (0.2549, 0.0698).
            spot = i == 0 || data.Stand == null ? new Vector2(m_random.Share(), m_random.Share()) : Evenly(spot);
            Grow(left + spot.X * k_width, float.Lerp(data.Near, data.Far, spot.Y));
        }
        piece.Require<PropField>().Place(m_poses, m_slopeAt);
    }

    /// <summary>The next of places that are never close together, however many there are: woods have neither holes nor heaps.</summary>
    private static Vector2 Evenly(Vector2 last) => new((last.X + 0.7549f) % 1, (last.Y + 0.5698f) % 1);

    private void Grow(float x, float depth)
    {
        // Both numbers are drawn before the spot is tested, even if nothing grows there. Another
        // draw, or another order, would change all that follows on the piece.
        float size = m_random.Between(data.Smallest, data.Largest), turn = float.DegreesToRadians(m_random.Between(-data.Turn, data.Turn));
        float reach = data.Root * size;
        if (!HasRoom(x, depth, reach, data.IsAlone ? 0 : 2 * data.Shade * size)) return;
        float foot = m_land.FootAt(x, depth, reach);
        if (foot < country.WaterAt(x, depth)) return;
        // Height grows by this factor and both widths shrink by its root, so the volume stays the
        // same: 1.3 makes a tree 1.3 times as high and about 0.88 times as wide.
        float slender = data.Variety == 0 ? 1 : 1 + data.Variety * m_random.Between(-k_slimmer, k_slimmer);
        m_poses.Add(new Pose(new Vector3(x, foot - 0.15f, depth), Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn),
            new Vector3(size / MathF.Sqrt(slender), size * slender, size / MathF.Sqrt(slender))));
    }

    /// <summary>
    /// Draws no random numbers, so its tests may change places without moving a plant that is
    /// accepted.
    /// </summary>
    private bool HasRoom(float x, float depth, float reach, float width)
    {
        if (data.Stand is { } part && !country.IsInStand(x, depth, part)) return false;
        if (data.Grove is { } grove && !country.IsInGrove(x, depth, grove)) return false;
        // Those that stand alone may grow on knolls and in fields, where others may not.
        if (!data.IsAlone && (country.IsOnKnoll(x, depth) || country.IsTaken(x, depth))) return false;
        if (data.Woods < 1 && !country.IsWooded(x, data.Woods)) return false;
        if (Noise.Layered((x + country.Landscape) * 0.05f, depth * 0.05f + 40) < data.Clumping) return false;
        if (!country.IsFirm(x - reach, depth) || !country.IsFirm(x + reach, depth)) return false;
        foreach (var sights in landmarks)
            if (sights.Cover(x, depth, width)) return false;
        // Compares squares, not circles, with the reach of the new plant alone. The list holds
        // only this piece's plants.
        foreach (var other in m_poses)
            if (MathF.Abs(other.Position.X - x) < 2 * reach && MathF.Abs(other.Position.Z - depth) < 2 * reach) return false;
        return true;
    }

    /// <summary>
    /// The rise per unit along the track and away from it, measured over two units: heights of 2
    /// and 3 on either side give 0.5.
    /// </summary>
    private static Vector2 SlopeAt(Country country, Vector3 place) => new Vector2(
        country.HeightAt(place.X + 1, place.Z) - country.HeightAt(place.X - 1, place.Z),
        country.HeightAt(place.X, place.Z + 1) - country.HeightAt(place.X, place.Z - 1)) / 2;
}
