using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The sights along the way. They move a little: sails turn, and what flies sways.</summary>
public sealed class LandmarkStrip(SceneObject parent, Landmarks landmarks) : SceneryStrip(landmarks.Far, Landmarks.k_stretch)
{
    protected override SceneObject Make() => parent.World.Create("Landmark", sight =>
    {
        sight.Add<ModelView>().Look = Look.Terrain with { Grain = 0.5f };
        sight.World.Create("Sails", sight).Add<ModelView>();
        sight.Add<Moving>();
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        var kind = landmarks.Find((int)MathF.Round(left / Landmarks.k_stretch), out var place);
        piece.SetActive(kind != null);
        if (kind == null) return;
        piece.Require<ModelView>().Model = $"models/{kind.Model}";
        piece.Require<Moving>().Begin(place, isFlying: kind.Height > 0 || kind.IsAfloat);
        piece.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(kind.Turn));
        piece.LocalScale = new Vector3(kind.Scale);
        var sails = piece.Children[0];
        sails.SetActive(kind.Sails != null);
        sails.LocalPosition = kind.Hub;
        if (kind.Sails != null) sails.Require<ModelView>().Model = $"models/{kind.Sails}";
    }

    private sealed class Moving : Component
    {
        private const float k_turning = 24;         // degrees a second
        private const float k_swaying = 0.4f, k_pace = 0.5f;

        private Vector3 m_place;
        private bool m_isFlying;

        public void Begin(Vector3 place, bool isFlying)
        {
            (m_place, m_isFlying) = (place, isFlying);
            Owner.Position = place;
            Owner.Jump();
        }

        protected override void OnFrame()
        {
            if (m_isFlying) Owner.Position = m_place + new Vector3(0, k_swaying * MathF.Sin((float)Time.Now * k_pace), 0);
            else if (Owner.Children[0].IsActive) Owner.Children[0].LocalRotation = Pose.Turn((float)(Time.Now * k_turning % 360));
        }
    }
}
