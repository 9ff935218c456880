using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A large arrow beside each ramp, below the wheels. Only that of the ramp on which the player's vehicle is stands there: all of them together would
/// point to both sides.
/// </summary>
internal sealed class RampArrows : Component
{
    private const float k_growing = 0.2f;       // seconds

    private readonly List<Arrow> m_arrows = [];

    /// <param name="from">The end of a ramp at which vehicles come to it. The next one begins below the other.</param>
    /// <param name="depth">Before the player's lane.</param>
    public void Add(Vector2 from, Vector2 to, float depth)
    {
        var way = to - from;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        var view = TrackTheme.AddPlainModel(Owner, "switcharrow", new Pose(new Vector3((from + to) / 2, depth), turn, Vector3.One));
        view.Look = Look.Reflecting;
        m_arrows.Add(new Arrow(view, to, MathF.Sign(way.X)));
    }

    protected override void OnEnabled() => Show(growth: 1);

    protected override void OnFrame() => Show(Time.Delta / k_growing);

    private void Show(float growth)
    {
        if (Game.Course is not { } course) return;
        var vehicle = new Vector2(course.PlayerPosition, course.PlayerHeight) - new Vector2(Owner.Position.X, Owner.Position.Y);
        bool isFound = false;
        foreach (var arrow in m_arrows)
        {
            bool isHere = !isFound && (arrow == m_arrows[^1] || arrow.IsAhead(vehicle));
            isFound |= isHere;
            arrow.Grow(isHere ? growth : -growth);
        }
    }

    /// <param name="end">Of its ramp.</param>
    /// <param name="side">1 for a ramp that leads to the right, and -1 for one that leads back.</param>
    private sealed class Arrow(ModelView view, Vector2 end, int side)
    {
        private float m_size = 1;

        /// <summary>The vehicle still has to go there.</summary>
        public bool IsAhead(Vector2 vehicle) => vehicle.Y > end.Y && (end.X - vehicle.X) * side > 0;

        public void Grow(float by)
        {
            float size = Math.Clamp(m_size + by, 0, 1);
            if (size == m_size) return;
            m_size = size;
            view.IsEnabled = size > 0;
            view.Owner.LocalScale = new Vector3(MathF.Max(size, 0.01f));
        }
    }
}
