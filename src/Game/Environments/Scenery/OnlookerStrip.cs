/*
 * Places one onlooker in each piece of the strip, at a spot drawn from the piece's place in the
 * landscape, and hides it where there is no room. Make builds a body with the head as its first
 * child, which MoveHead relies on. Fill moves the piece and puts the head back to rest; from then
 * on Onlooker compares its place with the camera's in each frame, and raises the head while the
 * vehicle is near.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Animals and people beside the track, in open places between the woods.</summary>
public sealed class OnlookerStrip(SceneObject parent, Country country, Landmarks[] landmarks, OnlookerData data, int seed)
    : SceneryStrip(data.Far, data.Spacing)
{
    private const float k_woods = 0.45f, k_mostTurn = 40;
    private const float k_roadside = 9;         // who stands further back doesn't draw the eye from the road

    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f };

    private readonly SeededRandom m_random = new();

    protected override SceneObject Make() => parent.World.Create(data.Model, piece =>
    {
        AddView(piece, data.Model);
        AddView(piece.World.Create("Head", piece), data.Head);
        piece.Add<Onlooker>().m_data = data;
        piece.LocalScale = new Vector3(data.Scale);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_random.Begin((ulong)((long)(left + country.Landscape) * 1000 + 900 + seed));
        float x = left + m_random.Between(0.1f, 0.9f) * data.Spacing, depth = m_random.Between(data.Near, data.Far);
        piece.SetActive(HasRoom(x, depth));
        piece.Position = new Vector3(x, country.HeightAt(x, depth), depth);
        piece.LocalRotation = Pose.Turn(0, m_random.Between(-k_mostTurn, k_mostTurn));
        // The piece may have been in use elsewhere, and the interest left over from there would
        // show as a raised head here.
        piece.Require<Onlooker>().Rest();
        piece.Jump();
    }

    private bool HasRoom(float x, float depth)
    {
        if (country.IsWooded(x, k_woods) || country.IsTaken(x, depth) || !country.IsFirm(x, depth)) return false;
        if (depth < k_roadside && !country.HasRoomBeside(x)) return false;
        foreach (var sights in landmarks)
            if (sights.Cover(x, depth)) return false;
        return true;
    }

    private static void AddView(SceneObject owner, string model)
    {
        var view = owner.Add<ModelView>();
        view.Model = $"models/{model}";
        view.Look = s_look;
    }

    private sealed class Onlooker : Component
    {
        private const float k_eye = 5.6f;           // the distance from the vehicle to the middle of the camera's view
        private const float k_from = -6, k_to = 12, k_moving = 0.5f, k_hops = 2.2f;

        internal OnlookerData m_data = null!;
        private float m_interest, m_speed;

        public void Rest()
        {
            m_interest = 0;
            m_speed = 0;
            MoveHead();
        }

        protected override void OnFrame()
        {
            if (Camera.Main is not { } camera) return;
            // With the camera at 110 the vehicle counts as being at 104.4, so onlookers between
            // 98.4 and 116.4 take an interest.
            float ahead = Owner.Position.X - camera.Owner.Position.X + k_eye;
            m_interest = Damping.Step(m_interest, ahead is > k_from and < k_to ? 1 : 0, ref m_speed, k_moving, Time.Delta);
            MoveHead();
        }

        private void MoveHead()
        {
            // The absolute sine gives 2.2 hops per unit of time. The remainder keeps the float
            // precise, and since 100 holds exactly 220 hops, nothing jumps when it starts again.
            // Another k_hops should also give a whole number here.
            float hop = m_data.Hop * m_interest * MathF.Abs(MathF.Sin((float)(Time.Now % 100) * MathF.PI * k_hops));
            var head = Owner.Children[0];
            // Without interest the head is lowered by Sunk and bowed; at full interest it sits at
            // the neck, with the whole hop added.
            head.LocalPosition = m_data.Neck + new Vector3(0, hop - m_data.Sunk * (1 - m_interest), 0);
            head.LocalRotation = Pose.Turn(-m_data.Bow * (1 - m_interest));
        }
    }
}
