using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Soft rays that breathe and turn slowly behind what players have longed for. They fade before the window's corners, and above the road.</summary>
internal sealed class Sunburst : Component, IMeshEffect
{
    public const int Rays = 12;

    private const float k_reach = 460, k_breath = 0.03f, k_pace = 0.075f;     // radians a second

    // From the middle outwards, and from the middle of one ray to that of the next: how far, and how bright.
    private static readonly (float Share, float Light)[] s_rings = [(0, 0.66f), (0.35f, 0.58f), (0.6f, 0.34f), (0.8f, 0.13f), (1, 0)];
    private static readonly (float Share, float Light)[] s_sides = [(0, 1), (0.15f, 0.9f), (0.5f, 0.25f), (0.85f, 0.9f), (1, 1)];

    public static Picture AddTo(Box stage)
    {
        var sun = Interface.New<Picture>("Sun").In(stage).At(Corner.BottomLeft, 0, 0, 0, 0);
        sun.IsHitTarget = false;
        sun.Box.Pivot = new(0.5f);
        sun.Owner.Add<Sunburst>();
        return sun;
    }

    // As the size is always another one, the corners are worked out anew for each picture.
    protected override void OnAnimate() =>
        Owner.Require<Box>().SizeDelta = new(2 * k_reach * (1 + k_breath * MathF.Sin((float)(Time.RealNow % 1000))));

    public void ModifyMesh(List<MeshCorner> corners)
    {
        var paint = corners[0].Texture;
        float reach = Owner.Require<Box>().Size.X / 2, turn = (float)(Time.RealNow * k_pace % MathF.Tau);
        corners.Clear();
        for (int ray = 0; ray < Rays; ray++)
            for (int side = 1; side < s_sides.Length; side++)
                for (int ring = 1; ring < s_rings.Length; ring++)
                    corners.AddRange(At(ray, side, ring - 1), At(ray, side - 1, ring - 1), At(ray, side - 1, ring), At(ray, side, ring));

        MeshCorner At(int ray, int side, int ring)
        {
            var (sine, cosine) = MathF.SinCos((ray + s_sides[side].Share) * MathF.Tau / Rays + turn);
            float light = s_rings[ring].Light * s_sides[side].Light * Math.Clamp(0.5f + 1.6f * sine, 0, 1);
            return new(reach * s_rings[ring].Share * new Vector2(cosine, sine), paint, Color.White with { A = light });
        }
    }
}
