/*
 * Draws the railway's bridge in pieces of four spans. Fill poses the spans along the heights that
 * Railway has worked out, then sets the ripples for each span at its left end. Neighbouring spans
 * ask for the height at the same joint, so their ends meet without a step.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The bridge of the railway. Its legs reach down to the land.</summary>
internal sealed class RailwayStrip(SceneObject parent, Country country, Railway railway) : SceneryStrip(railway.Data.Depth, railway.Data.Length * k_pieces)
{
    private const int k_pieces = 4;
    private const float k_rooted = 0.5f;        // how deep its legs stand in the ground
    private const float k_legLength = 1.9f, k_legWidth = 2.8f;

    private readonly Pose[] m_poses = new Pose[k_pieces];

    protected override SceneObject Make() => parent.World.Create("Railway", bridge =>
    {
        var field = bridge.Add<PropField>();
        field.Model = $"models/{railway.Data.Piece}";
        field.Look = railway.Data.IsInStreet ? Look.Terrain with { Rooms = Rooms.House } : Look.Terrain with { Grain = 0.5f };
        field.CastsShadow = false;
        for (int i = 0; i < k_pieces; i++)
        {
            var rings = bridge.World.Create("Leg", bridge).Add<Ripples>();
            rings.Length = k_legLength;
            rings.Width = k_legWidth;
        }
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        for (int i = 0; i < k_pieces; i++) m_poses[i] = Span(left + i * railway.Data.Length);
        piece.Require<PropField>().Place(m_poses);
        for (int i = 0; i < k_pieces; i++) SetLeg(piece.Children[i].Require<Ripples>(), left + i * railway.Data.Length);
    }

    private void SetLeg(Ripples rings, float x)
    {
        float depth = railway.Data.Depth, water = country.WaterAt(x, depth);
        rings.Owner.Position = new Vector3(x, water, depth);
        // Ripples belong only where the land lies below the water. Elsewhere they must be calmed,
        // as the piece may have stood in water before.
        if (country.HeightAt(x, depth) < water) rings.Stir(water, float.PositiveInfinity);
        else rings.Calm();
    }

    private Pose Span(float left)
    {
        var data = railway.Data;
        float from = railway.HeightAt(left), to = railway.HeightAt(left + data.Length), middle = left + data.Length / 2;
        float depth = (from + to) / 2 - country.HeightAt(middle, data.Depth) + k_rooted;
        // The span tilts by the rise between its ends: 0.8 over a length of 8 is about 5.7
        // degrees. With Legs at 5, a depth of 9.5 stretches the model to 1.9 times its height. A
        // depth of 4 would give 0.8, but the scale stays at 1, so the legs go deeper into the
        // ground instead of being squashed.
        return Pose.At(new Vector3(middle, (from + to) / 2, data.Depth), float.RadiansToDegrees(MathF.Atan2(to - from, data.Length)))
            with { Scale = new Vector3(1, MathF.Max(depth / data.Legs, 1), 1) };
    }
}
