/*
 * Each piece shows the sight that Landmarks finds for its stretch, or is switched off if there is
 * none. Fill settles the final height, then hands place and kind to Moving, which animates the
 * piece and its sails child each frame from the clock.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows the sights along the track. They move a little: sails turn, and flying things sway.</summary>
public sealed class LandmarkStrip(SceneObject parent, Country country, Landmarks landmarks) : SceneryStrip(landmarks.Far, landmarks.Stretch)
{
    private const float k_rooted = 0.42f;       // how deep a distant sight stands in the land, which covers the floor of its model

    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f };

    private readonly LandSurface m_land = new(country, country.BandsAt(parent.World.Quality));

    // Wide sights reach into the picture although their middle is outside.
    protected override float Margin => landmarks.Widest;

    protected override SceneObject Make() => parent.World.Create("Landmark", sight =>
    {
        sight.Add<ModelView>().Look = s_look;
        sight.World.Create("Sails", sight).Add<ModelView>().Look = s_look;
        sight.Add<Moving>();
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        // Rounding absorbs float error in the left edge: 55.99 / 28 gives stretch 2, where
        // truncation would give 1.
        var kind = landmarks.Find((int)MathF.Round(left / landmarks.Stretch), out var place);
        piece.SetActive(kind != null);
        if (kind == null) return;
        var view = piece.Require<ModelView>();
        view.Model = $"models/{kind.Model}";
        // Lowers a flying sight until its scaled top fits under the ceiling: with a ceiling of 20,
        // a model top of 4 and scale 2, Y is at most 12.
        if (kind.Height > 0 && view.FindMesh() is { } mesh)
            place.Y = MathF.Min(place.Y, landmarks.CeilingAt(place.X, place.Z) - mesh.Bounds.Max.Y * kind.Scale);
        if (SightGround.IsFor(kind))
        {
            m_land.Begin();
            // Replaces the found height with that of the drawn mesh, which differs from the true
            // land. At scale 2 the sight sinks by 0.84.
            place.Y = m_land.FootAt(place.X, place.Z, reach: 0) - k_rooted * kind.Scale;
        }
        piece.Require<Moving>().Begin(place, kind);
        piece.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(kind.Turn));
        piece.LocalScale = new Vector3(kind.Scale);
        var sails = piece.Children[0];
        sails.SetActive(kind.Sails != null);
        sails.LocalPosition = kind.Hub;
        if (kind.Sails != null) sails.Require<ModelView>().Model = $"models/{kind.Sails}";
    }

    private sealed class Moving : Component
    {
        private const float k_swaying = 0.4f, k_pace = 0.5f;

        private Vector3 m_place;
        /// <summary>
        /// Null until Begin, which must therefore run before the first OnFrame.
        /// </summary>
        private LandmarkData m_kind = null!;

        public void Begin(Vector3 place, LandmarkData kind)
        {
            m_place = place;
            m_kind = kind;
            Owner.Position = place;
            Owner.Jump();
        }

        protected override void OnFrame()
        {
            // Swaying is added to the stored place, not to the current position, so it can't
            // drift.
            if (m_kind.Height > 0 || m_kind.IsAfloat) Owner.Position = m_place + new Vector3(0, k_swaying * MathF.Sin((float)Time.Now * k_pace), 0);
            if (m_kind.Sails == null) return;
            float turned = (float)(Time.Now * m_kind.Pace % 360);
            // The angle becomes the phase of a swing: with Swing 30, a phase of 90 gives 30
            // degrees and 270 gives -30.
            if (m_kind.Swing > 0) turned = m_kind.Swing * MathF.Sin(float.DegreesToRadians(turned));
            Owner.Children[0].LocalRotation = m_kind.IsCarousel ? Pose.Turn(0, turned) : Pose.Turn(turned);
        }
    }
}
