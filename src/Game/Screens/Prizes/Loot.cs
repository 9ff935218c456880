using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Coins, gems and tokens that burst out of a box like a fountain. Then time almost stands still for them until they are collected: they rise and fall
/// slowly, large before the box and small behind it, and what has fallen comes out again.
/// </summary>
public sealed class Loot : Component
{
    private const float k_in = 0.35f, k_inGap = 0.008f, k_spin = 1.5f;

    // A flight is the time from the box to the ground. The first ones take place at once.
    private const float k_flights = 0.2f, k_atOnce = 1.15f, k_burst = 0.3f, k_late = 0.07f;

    private const float k_topAt = 0.42f, k_vanishing = 0.12f, k_glintsApart = 0.05f, k_young = 0.3f;

    private static readonly (string, Color)[] s_clearGem = [("water", Color.Rgb(0x5cdcff)), ("blue", Color.Rgb(0x1466ff))];
    private static readonly Vector3 s_mouth = new(0, 1.9f, 0), s_before = new(0, 0.1f, -0.7f);

    /// <summary>Treasure and its boxes are bright in the shade, too, and in warm light: that of the sky would make gold green.</summary>
    public static readonly Look Bright = new() { Lift = 0.5f, Glow = 0.35f };
    public static readonly Color Warm = Color.Rgb(0xffe0a4);

    private readonly List<Piece> m_pieces = [];
    private SeededRandom m_random = null!;       // separate from the game's, as it affects only the picture
    private ParticleSystem m_glints = null!;
    private float m_elapsed, m_collecting = float.NegativeInfinity, m_nextGlint = 0.3f, m_apart = 1;
    private Func<Vector3> m_coinsGoal = static () => default, m_gemsGoal = static () => default;

    /// <summary>How far they fly to the sides. Smaller if there is something else in the way.</summary>
    public float Spread { get; set; } = 1;

    private readonly record struct Piece(SceneObject Thing, Vector3 Way, float Size, float Turn, bool IsCoin);

    /// <summary>Throws coins in the colours of a vehicle.</summary>
    public void ThrowCoins(int count, CoinColours colours) => Throw("prizecoin", count, 1.2f, colours);

    public void ThrowGems(int count) => Throw("gem", count, 0.52f, null);

    /// <summary>Throws tokens, which are for supercharged vehicles.</summary>
    public void ThrowTokens(int count) => Throw("token", count, 0.9f, null);

    /// <summary>Lets coins fly to the first place and everything else to the second. Both are in world space and may be moving.</summary>
    /// <param name="after">So many seconds. Then all of them come out of the box at once.</param>
    public void Collect(Func<Vector3> coins, Func<Vector3> gems, float after = 0)
    {
        if (m_collecting > float.NegativeInfinity) return;
        m_collecting = -after;
        if (after > 0) m_apart = 0.5f;
        m_coinsGoal = coins;
        m_gemsGoal = gems;
    }

    /// <summary>Coins are in the colours of their vehicle, and gems as clear as in the interface.</summary>
    public static void Paint(ModelView treasure, CoinColours? colours)
    {
        treasure.Look = Bright with { Glow = 0.7f };
        if (colours != null)
        {
            treasure.Tint = Warm;
            colours.Paint(treasure);
        }
        else
            foreach (var (paletteColor, colour) in s_clearGem) treasure.Repaint(paletteColor, colour);
    }

    protected override void OnCreated()
    {
        m_random = new SeededRandom((ulong)Owner.Id);
        m_glints = PrizeStage.AddGlints(Owner, default);
        m_glints.Data.Width = 0;
    }

    protected override void OnFrame()
    {
        m_collecting += Time.RealDelta;
        if (m_collecting < 0) m_elapsed += Time.RealDelta;
        for (int i = 0; i < m_pieces.Count; i++) Place(m_pieces[i], i);
        if (m_collecting > k_in + m_pieces.Count * k_inGap) Owner.Destroy();
        if (m_pieces.Count == 0 || m_elapsed < m_nextGlint || m_collecting >= 0) return;
        m_nextGlint = m_elapsed + k_glintsApart;
        m_glints.Owner.LocalPosition = m_pieces[(int)m_random.Between(0, m_pieces.Count - 0.01f)].Thing.LocalPosition + s_before;
        m_glints.Emit(1);
    }

    // To both sides and towards the viewer: nothing falls right before the box, where it would cover it, nor rises before the amount above it.
    private void Throw(string model, int count, float size, CoinColours? colours)
    {
        const float Step = 0.618f;
        for (int i = 0; i < count; i++)
        {
            float side = (i / 2 * Step + Either(0.5f, 0.2f)) % 1;
            var way = new Vector3((i % 2 == 0 ? 1 : -1) * (2.2f + 5 * side) * Spread, 1.6f + 1.5f * side + Either(0, 0.2f), Either(-1.4f, 1.4f));
            var thing = VehicleModel.AddPart(Owner, model, model, s_mouth, 0);
            var view = thing.Require<ModelView>();
            view.KeepsDetail = view.CastsShadow = false;
            Paint(view, colours);
            m_pieces.Add(new Piece(thing, way, size * Either(1, 0.12f), Either(0, 3), colours != null));
        }
    }

    private void Place(in Piece piece, int number)
    {
        float thrown = m_elapsed - k_late, flights = k_flights * thrown + k_atOnce * (1 - MathF.Exp(-thrown / k_burst)) - m_apart * number / m_pieces.Count;
        float share = flights < 0 ? 0 : flights % 1, rise = share / k_topAt;
        var place = s_mouth + piece.Way with { Y = 0 } * share + new Vector3(0, piece.Way.Y * rise * (2 - rise), 0);
        // Small at the box and large where it comes towards the viewer.
        float size = piece.Size * Math.Clamp(MathF.Min(k_young + share, (1 - share) / k_vanishing), 0, 1.2f);
        if (m_collecting >= 0)
        {
            float gone = Math.Clamp((m_collecting - number * k_inGap) / k_in, 0, 1);
            place = Vector3.Lerp(place, Owner.Pose.ToLocal((piece.IsCoin ? m_coinsGoal : m_gemsGoal)()), Ease.QuadIn(gone));
            size *= 1 - gone * gone;
        }
        // It turns quickly past its edge, and slowly while its face is seen.
        float turn = piece.Turn + k_spin * m_elapsed;
        turn -= 0.4f * MathF.Sin(2 * turn);
        piece.Thing.LocalPose = new Pose(place, Pose.Turn(18 * MathF.Sin(piece.Turn), float.RadiansToDegrees(turn), 14 * MathF.Cos(piece.Turn)), new Vector3(size));
    }

    private float Either(float middle, float most) => middle + m_random.Between(-most, most);
}
