using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Coins, gems and tokens that burst out of a box like a fan, and turn in the air until they are collected.</summary>
public sealed class Loot : Component
{
    private const float k_out = 0.5f, k_gap = 0.012f, k_in = 0.35f, k_inGap = 0.008f, k_spin = 70, k_bob = 0.09f;

    /// <summary>Gems are as clear as in the interface.</summary>
    public static readonly Color ClearGem = new(0.72f, 1.12f, 1.3f);

    private static readonly Vector3 s_mouth = new(0, 1.9f, 0);

    private readonly List<Piece> m_pieces = [];
    private SeededRandom m_random = null!;       // separate from the game's, as it affects only the picture
    private float m_elapsed, m_collecting = -1;
    private Func<Vector3> m_coinsGoal = static () => default, m_gemsGoal = static () => default;

    /// <summary>How far they fly to the sides. Smaller if there is something else in the way.</summary>
    public float Spread { get; set; } = 1;

    private readonly record struct Piece(SceneObject Thing, Vector3 Place, float Size, float Turn, bool IsCoin);

    /// <summary>Throws coins in the colours of a vehicle.</summary>
    public void ThrowCoins(int count, CoinColours colours) => Throw("coin", count, 1.35f, colours);

    public void ThrowGems(int count) => Throw("gem", count, 0.5f, null);

    /// <summary>Throws tokens, which are for supercharged vehicles.</summary>
    public void ThrowTokens(int count) => Throw("token", count, 0.9f, null);

    /// <summary>Lets coins fly to the first place and everything else to the second. Both are in world space and may be moving.</summary>
    public void Collect(Func<Vector3> coins, Func<Vector3> gems)
    {
        if (m_collecting < 0)
        {
            m_collecting = 0;
            m_coinsGoal = coins;
            m_gemsGoal = gems;
        }
    }

    protected override void OnCreated() => m_random = new SeededRandom((ulong)Owner.Id);

    protected override void OnFrame()
    {
        m_elapsed += Time.RealDelta;
        if (m_collecting >= 0) m_collecting += Time.RealDelta;
        for (int i = 0; i < m_pieces.Count; i++) Place(m_pieces[i], i);
    }

    private void Throw(string model, int count, float size, CoinColours? colours)
    {
        for (int i = 0; i < count; i++)
        {
            var thing = VehicleModel.AddPart(Owner, model, model, s_mouth, 0);
            var view = thing.Require<ModelView>();
            view.Look = Look.Bright;
            view.KeepsDetail = false;
            if (model == "gem") view.Tint = ClearGem;
            colours?.Paint(view);
            m_pieces.Add(new Piece(thing, PlaceOf(m_pieces.Count), size * Either(1, 0.16f), Either(0, 180), colours != null));
        }
    }

    // A fan over the mouth in three rings, flatter in its middle, where the number is. With this step around it, even a few are spread evenly, and many
    // have room.
    private Vector3 PlaceOf(int number)
    {
        const float Step = 0.854f, Widest = 80, Least = 0.5f;
        float angle = float.DegreesToRadians(Widest * (2 * ((0.5f + number * Step) % 1) - 1)), far = 1 - (1 - Least) * (number % 3 * 2 % 3) / 2;
        var (side, up) = MathF.SinCos(angle);
        return s_mouth + new Vector3(6.5f * Spread * far * side, 0.2f + 3.3f * far * up * (0.55f + 0.45f * MathF.Abs(side)), Either(0.6f, 0.8f));
    }

    private void Place(in Piece piece, int number)
    {
        float share = Math.Clamp((m_elapsed - number * k_gap) / k_out, 0, 1), eased = Ease.CubicOut(share);
        float hanging = (float)Math.Sin(Time.RealNow * 1.7 + piece.Turn) * k_bob * share;
        var place = Vector3.Lerp(s_mouth, piece.Place, eased) + new Vector3(0, 1.6f * MathF.Sin(MathF.PI * eased) + hanging, 0);
        float size = piece.Size * MathF.Min(1, share * 3);
        if (m_collecting >= 0)
        {
            float gone = Math.Clamp((m_collecting - number * k_inGap) / k_in, 0, 1);
            place = Vector3.Lerp(place, Owner.Pose.ToLocal((piece.IsCoin ? m_coinsGoal : m_gemsGoal)()), Ease.QuadIn(gone));
            size *= 1 - gone * gone;
        }
        float turn = piece.Turn + k_spin * (float)Time.RealNow;
        piece.Thing.LocalPose = new Pose(place, Pose.Turn(18 * MathF.Sin(piece.Turn), turn, 14 * MathF.Cos(piece.Turn)), new Vector3(size));
    }

    private float Either(float middle, float most) => middle + m_random.Between(-most, most);
}
