using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Signs that belong to one of several ramps. One stands there while the player's vehicle is on its ramp, until the vehicle goes the right way or a hint
/// says the same: all of them together would point to both sides.
/// </summary>
internal sealed class RampSigns : Component
{
    private const float k_growing = 0.2f;       // seconds
    private const float k_onTheWay = 0.65f;     // of the ramp: who is so far has understood

    private readonly List<Sign> m_signs = [];
    private (Vector2 From, Vector2 To)[] m_ramps = [];

    /// <param name="ramps">One below the other, each with its upper end first. Vehicles leave it at the lower one.</param>
    public static RampSigns AddTo(SceneObject obstacle, params (Vector2 From, Vector2 To)[] ramps)
    {
        var signs = obstacle.Add<RampSigns>();
        signs.m_ramps = ramps;
        return signs;
    }

    public void Add(int ramp, ModelView sign)
    {
        sign.Look = Look.Reflecting;
        m_signs.Add(new Sign(ramp, sign));
    }

    protected override void OnEnabled() => Show(growth: 1);

    protected override void OnFrame() => Show(Time.Delta / k_growing);

    private void Show(float growth)
    {
        if (Game.Course is not { } course) return;
        var vehicle = new Vector2(course.PlayerPosition, course.PlayerHeight) - new Vector2(Owner.Position.X, Owner.Position.Y);
        int here = 0;
        while (here < m_ramps.Length - 1 && !IsOn(m_ramps[here], vehicle)) here++;
        var (from, to) = m_ramps[here];
        bool isNeeded = !course.IsPlayerAdvised && (vehicle.X - from.X) / (to.X - from.X) < k_onTheWay;
        foreach (var sign in m_signs) sign.Grow(isNeeded && sign.Ramp == here ? growth : -growth);
    }

    private static bool IsOn((Vector2 From, Vector2 To) ramp, Vector2 vehicle) =>
        vehicle.Y > ramp.To.Y && (ramp.To.X - vehicle.X) * (ramp.To.X - ramp.From.X) > 0;

    private sealed class Sign(int ramp, ModelView view)
    {
        private float m_size = 1;

        public int Ramp => ramp;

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
