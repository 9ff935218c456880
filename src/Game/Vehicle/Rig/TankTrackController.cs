using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A track around five road wheels: it bends over them, and its links run as fast as a wheel turns.</summary>
[Order(ExhaustFlameController.k_order)]
public sealed class TankTrackController : Component
{
    private const int k_wheels = 5;
    private const float k_mostScroll = 0.5f;        // more would look like running the other way
    private const float k_frontEnd = 0.9f;

    /// <summary>From front to rear.</summary>
    internal SceneObject?[] m_wheels = new SceneObject?[k_wheels];
    internal Body? m_wheelRigidbody;
    internal float m_scrollSpeedAdjust = 0.03f;

    private readonly float[] m_wheelStartY = new float[k_wheels], m_blendShapeWeights = new float[2];
    private BentMesh? m_material;
    private int m_frontIndices;

    /// <summary>The wheels hide the track; only its front end looks out.</summary>
    internal bool IsCovered { get; set; }

    /// <summary>How far the links have run towards the next one's place, 0 to 1.</summary>
    public float BlendShapeScroll { get; private set; }

    /// <summary>How much each of the mesh's two other shapes shows, 0 to 100: halfway to the next link, and all the way.</summary>
    internal ReadOnlySpan<float> BlendShapeWeights => m_blendShapeWeights;

    public void SetBlendShapes(float blendShapeScroll)
    {
        if (m_material?.Model.Shapes.Count != m_blendShapeWeights.Length) return;
        m_blendShapeWeights[0] = Math.Clamp(1 - MathF.Abs(2 * blendShapeScroll - 1), 0, 1) * 100;
        m_blendShapeWeights[1] = Math.Clamp((blendShapeScroll - 0.5f) * 2, 0, 1) * 100;
    }

    protected override void OnStarted()
    {
        m_material = BentMesh.Of(Owner.Get<ModelView>());
        if (m_material == null || Array.IndexOf(m_wheels, null) >= 0)
        {
            World.Log(LogKind.Plain, "TankTrackController disabled due to missing components.");
            IsEnabled = false;
            return;
        }
        m_frontIndices = m_material.PutFirst(k_frontEnd);
        for (int i = 0; i < k_wheels; i++) m_wheelStartY[i] = m_wheels[i]!.LocalPosition.Y;
    }

    protected override void OnAfterFrame()
    {
        if (m_wheelRigidbody.IsAlive()) Scroll(m_wheelRigidbody.AngularVelocity * m_scrollSpeedAdjust * Time.Delta);
        Bend(m_material!);
    }

    private void Scroll(float step)
    {
        BlendShapeScroll -= MathF.Abs(step) > k_mostScroll ? k_mostScroll : step;
        BlendShapeScroll -= MathF.Floor(BlendShapeScroll);
        SetBlendShapes(BlendShapeScroll);
    }

    private void Bend(BentMesh mesh)
    {
        Span<Vector2> lifts = stackalloc Vector2[k_wheels];
        for (int i = 0; i < k_wheels; i++) lifts[i] = new Vector2(m_wheels[i]!.LocalPosition.X, m_wheels[i]!.LocalPosition.Y - m_wheelStartY[i]);
        var rest = mesh.Rest;
        var positions = mesh.Positions;
        var shapes = mesh.Model.Shapes;
        bool runs = shapes.Count == m_blendShapeWeights.Length;
        for (int i = 0; i < rest.Length; i++)
        {
            var point = rest[i] + new Vector3(0, SuspensionAt(rest[i].X, lifts), 0);
            if (runs) point += (shapes[0][i] * m_blendShapeWeights[0] + shapes[1][i] * m_blendShapeWeights[1]) / 100;
            positions[i] = point;
        }
        mesh.Show(IsCovered ? m_frontIndices : mesh.Model.IndexCount);
    }

    /// <summary>How far the wheels lift the track at a place along it.</summary>
    /// <param name="lifts">Where each wheel stands, and how far it lifts the track there.</param>
    private static float SuspensionAt(float x, ReadOnlySpan<Vector2> lifts)
    {
        int next = 0;
        while (next < lifts.Length && lifts[next].X > x) next++;
        if (next == 0 || next == lifts.Length) return lifts[Math.Min(next, lifts.Length - 1)].Y;
        var before = lifts[next - 1];
        var after = lifts[next];
        return float.Lerp(before.Y, after.Y, (before.X - x) / (before.X - after.X));
    }
}
